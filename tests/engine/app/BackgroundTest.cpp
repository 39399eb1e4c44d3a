#include "engine/app/Background.h"

#include "engine/object/SceneObject.h"
#include "engine/object/World.h"

#include <SDL_events.h>
#include <gtest/gtest.h>

using namespace engine;

namespace
{
class Sleeper : public Component
{
    COMPONENT(Sleeper, Component)

public:
    std::string calls;

protected:
    void OnApplicationPause(bool paused) override { calls += paused ? "away " : "back "; }
    void OnApplicationResume(float secondsAway) override
    {
        calls += secondsAway >= 0 && secondsAway < 60 ? "soon " : "late ";
    }
};
DESCRIBE(Sleeper)
}    // namespace

TEST(Background, StartsWhenTheWindowIsMinimisedNotWhenItLosesFocus)
{
    World world;
    const Sleeper& sleeper = SceneObject::Create("Sleeper").Add<Sleeper>();
    Background background(world);
    const auto tell = [&](Uint32 type, Uint8 change = 0)
    {
        SDL_Event event{};
        event.type = type;
        event.window.event = change;
        background.HandleEvent(event);
    };
    tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
    tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);    // also sent when full-screen mode ends
    EXPECT_EQ(sleeper.calls, "");

    tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MINIMIZED);
    tell(SDL_APP_WILLENTERBACKGROUND);
    tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);
    tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MAXIMIZED);
    EXPECT_EQ(sleeper.calls, "away back soon ");
}
