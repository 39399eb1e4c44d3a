// Tells the world when the window is put away, and when it is back. Lost focus is neither.
#pragma once

#include <chrono>

union SDL_Event;

namespace engine
{
class World;

class Background
{
public:
    explicit Background(World& world) : m_World(world) {}

    void Take(const SDL_Event& event);

private:
    World& m_World;
    bool m_IsAway = false;
    std::chrono::nanoseconds m_Since{};
};
}    // namespace engine
