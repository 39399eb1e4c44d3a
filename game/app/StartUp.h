// What stands before the first scene and outlives them all.
#pragma once

namespace engine
{
class World;
}

namespace game
{
void StartUp(engine::World& world);
}    // namespace game
