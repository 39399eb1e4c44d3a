// Opens every menu and popup in rounds. Each round also includes a race.
#pragma once

#include "engine/reflect/ClassInfo.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/scenes/SignedIn.h"

#include <set>

class EveryMenu : public SignedIn
{
protected:
    static constexpr int RaceTypeCount = 3;    // speed, time attack, items: one a round

    explicit EveryMenu(int roundCount);
    void SetUp() override;

    void PlayRound();
    // Fails for each screen of UI_Prefabs that isn't in m_Screens.
    void ExpectAllScreens() const;

    std::set<const engine::ClassInfo*> m_Screens;    // all that have been open

private:
    void UseCoupon(int number);
    void OpenScreensWithoutButton();
    template <class Popup, class Info>
    void Open(Info info, game::YxUILayer layer = game::YxUILayer::Default)
    {
        ASSERT_TRUE(game::YxUIMgr::Get()->ShowPopup<Popup>(info, false, layer));
        ASSERT_TRUE(ReturnsToLobby());
    }
    void PlayTimeAttack();
    void RaceInLeague(const char* button);
    void RecordScreens();

    int m_Round = 0;
    int m_Frame = 0;
};
