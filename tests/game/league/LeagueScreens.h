// The real screens over the real web server and a scripted game server, tapped by scripts.
#pragma once

#include "engine/input/Input.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/net/RoomServerTest.h"

class LeagueScreens : public RoomServerTest
{
protected:
    // What Sent() calls the game's requests.
    static constexpr char Create[] = "15", Leave[] = "20", TimeAttack[] = "45", Queue[] = "59",
                          Cancel[] = "62", ChangeCar[] = "25/1", Ready[] = "25/3", Start[] = "25/8";

    void SetUp() override;
    void TearDown() override { m_Input.reset(); }
    void FillNewWorld() override;
    void MakeScreens();

    testing::AssertionResult Play(std::string_view steps);    // a script's, without brackets
    void Tap(const std::string& widget);                      // and lets all that follows settle
    void GoAway() { m_World->TellApplicationPause(true); }
    void ComeBack(float secondsAway) { m_World->TellApplicationPause(false, secondsAway); }

    static bool IsShown(const std::string& widget);
    static testing::AssertionResult Reads(const std::string& widget, const std::string& text);
    static bool IsUsable(const std::string& button);
    static bool Spins() { return Interface().LoadingUI()->IsRunning(); }
    static YxUIMgr& Interface() { return *YxUIMgr::Get(); }
    Texts Sent();

private:
    std::optional<engine::Input> m_Input;
};
