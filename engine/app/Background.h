// Notifies the world when the app goes to the background and returns. Losing focus doesn't count.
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

    void HandleEvent(const SDL_Event& event);

private:
    World& m_World;
    bool m_IsInBackground = false;
    std::chrono::nanoseconds m_InBackgroundSince{};
};
}    // namespace engine
