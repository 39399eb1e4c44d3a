// The whole game in the lobby, signed in and with plenty of gold. There are no pauses between
// frames, except while the game may be waiting for a server.
#pragma once

#include "game/net/login/YxLogin.h"
#include "game/screens/ServerWait.h"
#include "tests/game/scenes/WholeGame.h"

class SignedIn : public WholeGame
{
protected:
    static constexpr int32_t StartGold = 30000;

    SignedIn();
    void SetUp() override;

    // Runs steps in script syntax, without the outer brackets.
    testing::AssertionResult Steps(const std::string& steps);
    // Closes menus with their buttons or the back key, until only the lobby is left.
    testing::AssertionResult ReturnsToLobby();

    // --- touches without waiting; widgets are named as in Taps ---
    static std::optional<glm::vec2> PixelOf(const std::string& widget, const char* textKey = "");
    void Press(const glm::vec2& pixel, int finger = 0);
    void Tap(const glm::vec2& pixel);
    void PressBackKey();

    static bool IsShown(const std::string& widget, const char* textKey = "");
    static std::string WhatIsOpen();
    static bool IsRacing();
    static void SkipToFinish();    // does nothing unless the player is in a race
    static game::Web& Web() { return *game::YxGlobals::login->m_LoadData; }
    static int32_t Gold();

    int m_SpareChips = 3;
    // The new player's chest. Chest 1 costs 60 gold, and gives 50 and chips. Chest 2 costs 150, and
    // gives 100, a car and chips.
    int m_GiftChest = 1;
    int m_CouponCount = 0;          // the number of extra coupons, named COUPON1 and so on
    bool m_IsServerAwake = true;    // if false, tests don't wait for the server

private:
    void RestartServerWithGifts();
    static std::chrono::milliseconds PauseForServer();
    static bool IsOnlyLobbyOpen();
};
