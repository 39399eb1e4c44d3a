// Scenes, layouts and everything else made of components. Each template that can be read is
// instantiated and runs for one frame.
#include "engine/object/Template.h"
#include "tests/fuzz/Reader.h"

READER(Templates)
{
    engine::World world;
    if (const auto tree = engine::Template::FromText(bytes, "template"))
        engine::Instantiate(tree);
    world.RunFrame(0.1);
}
