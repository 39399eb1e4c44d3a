// Scenes, layouts and all else that is built of components. What can be read is put into a
// world, and lives for a frame.
#include "engine/object/Template.h"
#include "tests/fuzz/Reader.h"

READER(Templates)
{
    engine::World world;
    if (const auto tree = engine::Template::FromText(bytes, "template"))
        engine::Instantiate(tree);
    world.RunFrame(0.1);
}
