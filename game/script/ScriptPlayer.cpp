/*
 * Plays a script's steps one after another by sending touches, keys and wheel turns to the
 * engine's input. Play puts the player on an object that survives scene changes, and PlayAll
 * awaits PlayStep for one step at a time. A step that has to wait sets m_Obstacle, which tells
 * what is in the way, and AwaitNoObstacle asks it until the answer is empty or time is up.
 * Failures are exceptions that PlayAll catches and hands to End. m_Fingers outlives a step, so one
 * step can press and a later one release.
 */
#include "game/script/ScriptPlayer.h"

#include "engine/input/ImmediateUi.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/InterfaceRoot.h"

namespace game
{
using engine::Input;
using engine::NextFrame;
using engine::Routine;

DESCRIBE(ScriptPlayer)

namespace
{
double Now()
{
    return engine::World::Get().Time().RealTime();
}

// With 0.5 units per pixel, 100 units are 200 pixels. Without an interface to measure by, units
// count as pixels.
glm::vec2 InPixels(const glm::vec2& units)
{
    const auto cameras = engine::InterfaceCamera::FrontToBack();
    const engine::InterfaceRoot* const root = cameras.empty() ? nullptr : cameras.front()->Root();
    return root ? units / root->UnitsPerPixel() : units;
}
}    // namespace

void ScriptPlayer::Play(Script script, engine::Stage& stage, std::filesystem::path pictureFolder,
                        EndCallback onEnd)
{
    engine::SceneObject& object = engine::SceneObject::Create("Script");
    engine::World::Get().KeepAcrossScenes(object);
    ScriptPlayer& player = object.Add<ScriptPlayer>();
    player.m_Script = std::move(script);
    player.m_Stage = &stage;
    player.m_Pictures = std::move(pictureFolder);
    player.m_OnEnd = std::move(onEnd);
    player.Run(player.PlayAll());
}

Routine ScriptPlayer::PlayAll()
{
    co_await NextFrame();
    std::string whyFailed;
    try
    {
        // m_Step is a member because Step() and End depend on it: after an exception it still
        // points to the step that failed.
        for (; m_Step < m_Script.steps.size(); ++m_Step)
            co_await PlayStep();
    }
    catch (const std::exception& failure)
    {
        whyFailed = failure.what();
    }
    // Must come before Destroy: OnDestroy calls End as well, and would otherwise report its own
    // text instead of the real reason.
    End(whyFailed);
    Object().Destroy();
}

void ScriptPlayer::OnDestroy()
{
    End("the game has ended");
}

void ScriptPlayer::End(const std::string& whyFailed)
{
    const bool isFinished = m_Step == m_Script.steps.size();
    // Clearing the handler first ensures that it is called only once. Step() may be used only if
    // the script isn't finished, since there is no step at m_Step after the last one.
    if (const EndCallback onEnd = std::exchange(m_OnEnd, nullptr))
        onEnd(isFinished ? "" : Step().location + ": " + whyFailed);
}

// Returns when the game has processed the step.
Routine ScriptPlayer::PlayStep()
{
    switch (Step().action)
    {
    case ScriptAction::Tap:
        co_await Hold();
        co_await engine::RealSeconds(Step().seconds);
        co_await Release();
        break;
    case ScriptAction::Hold:
        co_await Hold();
        break;
    case ScriptAction::Slide:
        co_await Slide(&Step().widget);
        break;
    case ScriptAction::Release:
        co_await Release();
        break;
    case ScriptAction::Drag:
        co_await Hold();
        co_await Slide(&Step().to);
        co_await Release();
        break;
    case ScriptAction::Wheel:
        co_await TurnMouseWheel();
        break;
    case ScriptAction::Type:
    case ScriptAction::Compose:
        co_await Type();
        break;
    case ScriptAction::Key:
        co_await PressKeys();
        break;
    case ScriptAction::Shown:
        m_Obstacle = [this] { return Step().widget.WhyNotShown(); };
        co_await AwaitNoObstacle();
        break;
    case ScriptAction::Gone:
        m_Obstacle = [this] { return Step().widget.WhyStillShown(); };
        co_await AwaitNoObstacle();
        break;
    case ScriptAction::Press:
        co_await Hold();
        co_await Release();
        break;
    case ScriptAction::Reads:
        m_Obstacle = [this]
        { return engine::ImmediateUi::Shows(Step().text) ? "" : "no such text is shown"; };
        co_await AwaitNoObstacle();
        break;
    case ScriptAction::Wait:
        co_await engine::RealSeconds(Step().seconds);
        break;
    case ScriptAction::Hurry:
        m_Stage->SetFastForward(Step().isOn);
        break;
    case ScriptAction::Watch:
        // Remembered because TakePicture and Film switch drawing on for themselves, and afterwards
        // return to this state.
        m_IsWatching = Step().isOn;
        m_Stage->SetDrawsOffScreen(m_IsWatching);
        break;
    case ScriptAction::Helper:
        // ScriptReader has checked that the class exists and is a component. It sits on the
        // script's object, and so goes away with it.
        Object().Add(*engine::ClassInfo::Find(Step().text));
        break;
    case ScriptAction::Size:
        co_await Resize();
        break;
    case ScriptAction::Language:
        YxLocalization::Get().SetLocale(Step().language);
        co_await NextFrame();
        break;
    case ScriptAction::Picture:
        co_await TakePicture();
        break;
    case ScriptAction::List:
        for (const std::string& line : Step().widget.List())
            engine::Log(line);
        break;
    case ScriptAction::Film:
        co_await Film();
        break;
    }
}

// Waits until m_Obstacle returns an empty string. Checks at the end of frames, when the screen is
// what a player would see.
Routine ScriptPlayer::AwaitNoObstacle()
{
    const double end = Now() + Step().timeout;
    while (true)
    {
        co_await engine::EndOfFrame();
        const std::string obstacle = m_Obstacle();
        if (obstacle.empty())
            co_return;
        // Checked after the obstacle, so a step with a timeout of 0 still succeeds if nothing is
        // in the way at the end of the frame.
        if (Now() >= end)
            throw std::runtime_error(engine::Format("after {0} s {1}", Step().timeout, obstacle));
    }
}

// --- fingers ---

Routine ScriptPlayer::AwaitTouchable(const WidgetQuery* widget)
{
    // Also determines m_Pixel, the point to touch, which the callers use after the wait. `widget`
    // must outlive the wait; it points into the current step.
    m_Obstacle = [this, widget] { return widget->WhyNotTouchable(Step().finger, m_Pixel); };
    return AwaitNoObstacle();
}

Routine ScriptPlayer::AwaitImmediateUiButton()
{
    m_Obstacle = [this]
    {
        const std::optional<engine::Rect> button = engine::ImmediateUi::FindButton(Step().text);
        if (button)
            m_Pixel = engine::PointOf(*button, {0.5f, 0.5f});
        return button ? "" : "there is no such button";
    };
    return AwaitNoObstacle();
}

// Returns a reference, so that Slide can update the stored position. Sliding or releasing a finger
// that isn't down ends the script with this error.
glm::vec2& ScriptPlayer::FingerPosition()
{
    const auto finger = m_Fingers.find(Step().finger);
    if (finger == m_Fingers.end())
        throw std::runtime_error(engine::Format("finger {0} isn't down", Step().finger));
    return finger->second;
}

Routine ScriptPlayer::Hold()
{
    if (m_Fingers.contains(Step().finger))
        throw std::runtime_error(engine::Format("finger {0} is down already", Step().finger));
    if (Step().action == ScriptAction::Press)
        co_await AwaitImmediateUiButton();
    else
        co_await AwaitTouchable(&Step().widget);
    m_Fingers[Step().finger] = m_Pixel;
    // Finger 0 is the mouse, so the pointer has to be in place before the touch begins.
    if (Step().finger == 0)
        Input::Get().MovePointer(m_Pixel);
    Input::Get().BeginTouch(Step().finger, m_Pixel);
    co_await NextFrame();
}

Routine ScriptPlayer::Slide(const WidgetQuery* to)
{
    // Read before waiting for the widget, so that a finger that isn't down fails at once and not
    // after the timeout.
    const glm::vec2 from = FingerPosition();
    if (!Step().by)
        co_await AwaitTouchable(to);
    const glm::vec2 end = Step().by ? from + InPixels(*Step().by) : m_Pixel;
    const double start = Now();
    for (double fraction = 0; fraction < 1;)
    {
        // Counts the current frame as well, so the finger moves in the first pass already. At 60
        // frames per second, a slide of 0.3 s takes 18 moves: 1/60 s gives a fraction of 0.056,
        // and 18/60 s gives 1.
        const double elapsed = Now() - start + engine::World::Get().Time().UnscaledFrameTime();
        // The last fraction is exactly 1, so the finger stops precisely at `end`. A length of 0
        // goes there in one move, without a division by zero.
        fraction = elapsed + engine::Clock::RoundingTolerance < Step().seconds
                       ? elapsed / Step().seconds
                       : 1;
        FingerPosition() = glm::mix(from, end, float(fraction));
        Input::Get().MoveTouch(Step().finger, FingerPosition());
        co_await NextFrame();
    }
}

Routine ScriptPlayer::Release()
{
    const glm::vec2 location = FingerPosition();
    // A wheel step may have moved the pointer while the finger was down, so it returns to the
    // finger before the touch ends.
    if (Step().finger == 0)
        Input::Get().MovePointer(location);
    m_Fingers.erase(Step().finger);
    Input::Get().EndTouch(Step().finger);
    co_await NextFrame();
}

Routine ScriptPlayer::TurnMouseWheel()
{
    co_await AwaitTouchable(&Step().widget);
    Input::Get().MovePointer(m_Pixel);
    // ScriptReader rejects a wheel step without "by", so there is a value here.
    Input::Get().TurnMouseWheel(*Step().by);
    co_await NextFrame();
}

// --- keys ---

Routine ScriptPlayer::Type()
{
    m_Obstacle = [] { return Input::Get().IsTakingText() ? "" : "nothing accepts text"; };
    co_await AwaitNoObstacle();
    if (Step().action == ScriptAction::Type)
        Input::Get().Type(Step().text);
    else
        Input::Get().Compose(Step().text);
    co_await NextFrame();
}

Routine ScriptPlayer::PressKeys()
{
    m_Obstacle = []
    {
        const auto cameras = engine::InterfaceCamera::FrontToBack();
        return cameras.empty() || cameras.front()->takesKeys ? "" : "the UI accepts no keys";
    };
    co_await AwaitNoObstacle();
    // The keys all go down before any is lifted, so "LeftControl+V" arrives as a combination.
    for (const engine::Key key : Step().keys)
    {
        Input::Get().SetKey(key, true);
        Input::Get().ReportKeyByLabel(key);
    }
    co_await engine::RealSeconds(Step().seconds);
    for (const engine::Key key : Step().keys)
        Input::Get().SetKey(key, false);
    co_await NextFrame();
}

// --- the window ---

Routine ScriptPlayer::Resize()
{
    m_Stage->RequestSize(Step().size.x, Step().size.y);
    // The new size may take some frames to arrive. If it never does, the error names the size that
    // the window has instead.
    m_Obstacle = [this]
    {
        const glm::ivec2 size(engine::Screen::Width(), engine::Screen::Height());
        return size == Step().size ? "" : engine::Format("the window is {0}x{1}", size.x, size.y);
    };
    co_await AwaitNoObstacle();
    co_await NextFrame();
}

Routine ScriptPlayer::TakePicture()
{
    m_Stage->SetDrawsOffScreen(true);
    for (int frame = 0; frame < engine::Stage::FramesBeforeScreenshot; ++frame)
        co_await engine::EndOfFrame();
    SaveScreenshot(Step().text);
    m_Stage->SetDrawsOffScreen(m_IsWatching);
}

void ScriptPlayer::SaveScreenshot(const std::string& name) const
{
    const std::string file = (m_Pictures / name).string();
    if (!m_Stage->SaveScreenshot(file))
        throw std::runtime_error(file + " can't be written");
}

// Scales time so that each frame of the game is one frame of the film.
Routine ScriptPlayer::Film()
{
    constexpr float FastFrameRate = 60;    // game frames per second at the fast pace
    const FilmShot& shot = Step().shot;
    // A child of the script's object, so it is destroyed along with the player if a picture can't
    // be written, and FilmCamera then enables the other cameras again.
    engine::SceneObject& object = engine::SceneObject::Create("Film", &Object());
    object.Add<FilmCamera>().Film(shot);
    // At a rate of 30 the scale is 60 / 30 = 2: a game frame of 1/60 s advances the game by 1/30
    // s, which is one frame of the film.
    engine::World::Get().Time().SetTimeScale(FastFrameRate / float(shot.rate));
    m_Stage->SetDrawsOffScreen(true);
    // Rounds instead of truncating, so a product just below 45, from 1.5 s at a rate of 30, say,
    // would still give 45 frames.
    const int frameCount = int(std::lround(shot.seconds * float(shot.rate)));
    for (int frame = 0; frame < frameCount; ++frame)
    {
        co_await engine::EndOfFrame();
        char name[16];
        // Four digits are a minimum: frame 10000 becomes "/10000.png". The buffer has room for the
        // ten digits of the largest int.
        std::snprintf(name, sizeof name, "/%04d.png", frame);
        SaveScreenshot(Step().text + name);
    }
    m_Stage->SetDrawsOffScreen(m_IsWatching);
    engine::World::Get().Time().SetTimeScale(1);
    object.Destroy();
}
}    // namespace game
