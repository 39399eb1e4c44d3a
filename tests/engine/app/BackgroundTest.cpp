/*
 * Feeds made-up SDL events to Background and compares the calls that a component in the world
 * receives with an expected text. The recorder adds one word per call, so the text shows their
 * number and order.
 */
#include "engine/app/Background.h"

#include "engine/object/SceneObject.h"
#include "engine/object/World.h"

#include <SDL_events.h>
#include <gtest/gtest.h>

using namespace engine;

namespace
{
class PauseRecorder : public Component
{
    COMPONENT(PauseRecorder, Component)

public:
    std::string calls;

protected:
    void OnApplicationPause(bool paused) override { calls += paused ? "away " : "back "; }
    void OnApplicationResume(float secondsInBackground) override
    {
        // A time from 0 up to 60 s is written as soon.
        calls += secondsInBackground >= 0 && secondsInBackground < 60 ? "soon " : "late ";
    }
};
DESCRIBE(PauseRecorder)
}    // namespace

TEST(Background, StartsWhenTheWindowIsMinimisedNotWhenItLosesFocus)
{
    World world;
    const PauseRecorder& recorder = SceneObject::Create("Sleeper").Add<PauseRecorder>();
    Background background(world);
    const auto sendEvent = [&](Uint32 type, Uint8 change = 0)
    {
        SDL_Event event{};
        event.type = type;
        event.window.event = change;
        background.HandleEvent(event);
    };
    sendEvent(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
    sendEvent(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);    // also sent when full-screen mode ends
    EXPECT_EQ(recorder.calls, "");

    // Minimising and the app's own background event together cause one pause, and restoring and
    // maximising one return. OnApplicationPause(false) comes before OnApplicationResume.
    sendEvent(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MINIMIZED);
    sendEvent(SDL_APP_WILLENTERBACKGROUND);
    sendEvent(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);
    sendEvent(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MAXIMIZED);
    EXPECT_EQ(recorder.calls, "away back soon ");
}
