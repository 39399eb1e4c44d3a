// Reads the input as a template, such as a scene or a layout, and runs it for one frame.
#include "engine/object/Template.h"
#include "tests/fuzz/Reader.h"

READER(Templates)
{
    engine::World world;
    if (const auto tree = engine::Template::FromText(bytes, "template"))
        engine::Instantiate(tree);
    world.RunFrame(0.1);
}
