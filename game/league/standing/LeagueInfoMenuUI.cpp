/*
 * Switches between the rating overview and the track list. Initialize connects each toggle to its
 * league class and shows the overview; choosing a tab then shows one page and closes the other.
 * m_GameMode is read only at that moment, so SetGameMode also works after Initialize, for the next
 * tab chosen.
 */
#include "game/league/standing/LeagueInfoMenuUI.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/control/Toggle.h"
#include "engine/widget/picture/Sprite.h"
#include "game/league/standing/LeagueRatingOverviewUI.h"
#include "game/league/tracks/DetailTrackScrollView.h"
#include "game/player/YxDataManager.h"

namespace game
{
DESCRIBE(LeagueInfoMenuUI, leagueToggle, trackList, leagueRatingUI, disabledColor)
REQUIRED(LeagueInfoMenuUI, trackList)

void LeagueInfoMenuUI::Initialize()
{
    Super::Initialize();
    // The index is captured by value, so each handler keeps its own: toggle 2 passes
    // LeagueClass(2).
    for (size_t tab = 0; tab < leagueToggle.size(); ++tab)
        leagueToggle[tab]->m_OnChange.Set([this, tab]
                                          { OnPressButton_LeagueClass(LeagueClass(tab)); });
    InitializeToggleButtons();
    if (leagueRatingUI)
    {
        leagueRatingUI->Initialize();
        leagueRatingUI->ShowUI();
    }
}

void LeagueInfoMenuUI::InitializeToggleButtons()
{
    // Starts at 1 because tab 0 is the overview, which doesn't depend on a class being open.
    for (size_t tab = 1; tab < leagueToggle.size(); ++tab)
    {
        engine::Toggle& toggle = *leagueToggle[tab];
        const bool isOpened = YxDataManager::Get().IsLeagueOpened(LeagueClass(tab));
        toggle.SetEnabled(isOpened);
        if (auto* const button = toggle.Get<engine::Button>())
            button->SetUsable(isOpened);
        if (auto* const sprite = toggle.Get<engine::Sprite>())
            sprite->SetColour(isOpened ? engine::Colour() : disabledColor);
    }
}

void LeagueInfoMenuUI::OnPressButton_LeagueClass(LeagueClass leagueClass)
{
    // Acts only on a toggle that is now on, so one being switched off doesn't open its page.
    if (!engine::Toggle::Current()->IsOn())
        return;
    if (leagueClass == LeagueClass::None)
    {
        trackList->CloseUI();
        if (leagueRatingUI)
            leagueRatingUI->ShowUI();
        return;
    }
    trackList->ShowUI();
    if (leagueRatingUI)
        leagueRatingUI->CloseUI();
    trackList->Initialize(m_GameMode, leagueClass);
}
}    // namespace game
