// The real screens with the real web server and a scripted game server. Tests control the screens
// with script steps.
#pragma once

#include "engine/input/Input.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/net/RoomServerTest.h"

class LeagueScreens : public RoomServerTest
{
protected:
    // The game's requests, in the form that Sent() returns.
    static constexpr char Create[] = "15", Leave[] = "20", TimeAttack[] = "45", Queue[] = "59",
                          Cancel[] = "62", ChangeCar[] = "25/1", Ready[] = "25/3", Start[] = "25/8";

    void SetUp() override;
    void TearDown() override { m_Input.reset(); }
    void FillNewWorld() override;
    void MakeScreens();

    // Plays the steps of a script, which are given without the outer brackets.
    testing::AssertionResult Play(std::string_view steps);
    // Taps the widget, then waits until everything has settled.
    void Tap(const std::string& widget);
    void EnterBackground() { m_World->NotifyApplicationPause(true); }
    void ReturnFromBackground(float secondsInBackground)
    {
        m_World->NotifyApplicationPause(false, secondsInBackground);
    }

    static bool IsShown(const std::string& widget);
    static testing::AssertionResult Reads(const std::string& widget, const std::string& text);
    static bool IsUsable(const std::string& buttonName);
    static bool IsLoading() { return Interface().LoadingUI()->IsRunning(); }
    static YxUIMgr& Interface() { return *YxUIMgr::Get(); }
    Texts Sent();

private:
    std::optional<engine::Input> m_Input;
};
