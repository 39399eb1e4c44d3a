// Scenes, layouts and all else that is built of components. What can be read is copied, as the game
// does it.
#include "engine/object/Template.h"
#include "tests/fuzz/Reader.h"

READER(Templates)
{
    const engine::World world;
    if (const auto tree = engine::Template::FromText(bytes, "template"))
        engine::Instantiate(tree);
}
