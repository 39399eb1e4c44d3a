// The whole game in the lobby, with a rich player. Frames follow one another at once, and keep to
// the clock only while a server has to act.
#pragma once

#include "game/net/login/YxLogin.h"
#include "game/screens/ServerWait.h"
#include "tests/game/scenes/WholeGame.h"

class SignedIn : public WholeGame
{
protected:
    static constexpr int32_t Fortune = 30000;

    SignedIn();
    void SetUp() override;

    testing::AssertionResult Steps(const std::string& steps);    // without the brackets
    // Taps what leads out, or else the back key, until nothing but the lobby is left.
    testing::AssertionResult FindsTheLobby();

    // --- fingers that wait for nothing; for a widget or, as in Taps, "widget:text" ---
    static std::optional<glm::vec2> PixelOf(const std::string& widget, const char* textKey = "");
    void Press(const glm::vec2& pixel, int finger = 0);
    void Tap(const glm::vec2& pixel);
    void PressBackKey();

    static bool IsShown(const std::string& widget, const char* textKey = "");
    static std::string WhatIsOpen();
    static bool IsRacing();
    static void SkipToTheGoal();    // if he is
    static game::Web& Web() { return *game::YxGlobals::login->m_LoadData; }
    static int32_t Gold();

    int m_SpareChips = 3;
    int m_GiftChest = 1;            // with 50 gold for 60; the second has 100 for 150, and a car
    int m_Coupons = 0;              // beside the game's own: COUPON1 and so on
    bool m_IsServerAwake = true;    // nobody waits for one that isn't

private:
    void RestartServerWithGifts();
    static std::chrono::milliseconds PauseForServer();
    static bool IsInPlainLobby();
};
