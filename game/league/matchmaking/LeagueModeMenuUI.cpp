/*
 * Shows the menu for one league and starts the search for opponents from it. Open shows the menu
 * and passes the mode to Initialize, which stores it and hands it to the standing and track
 * panels. The Play button later passes the same mode to the OpponentSearch that OnCreate adds to
 * the menu's object.
 */
#include "game/league/matchmaking/LeagueModeMenuUI.h"

#include "engine/widget/control/Button.h"
#include "game/league/matchmaking/OpponentSearch.h"
#include "game/league/standing/UserLeagueInfoUI.h"
#include "game/league/tracks/UserLeagueTrackInfoUI.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(LeagueModeMenuUI, playButton, userLeagueInfoUI, userLeagueTrackInfoUI)
REQUIRED(LeagueModeMenuUI, playButton, userLeagueInfoUI, userLeagueTrackInfoUI)

LeagueModeMenuUI* LeagueModeMenuUI::Open(eGameMode mode)
{
    LeagueModeMenuUI* const menu = YxUIMgr::Get()->ShowMenu<LeagueModeMenuUI>();
    // Null means that the menu is already on top; it then keeps its current mode.
    if (menu)
        menu->Initialize(mode);
    return menu;
}

ManagedUI::ViewID LeagueModeMenuUI::ID() const
{
    return m_GameMode == eGameMode::SPEED      ? ViewID::SpeedModeUI
           : m_GameMode == eGameMode::ITEMTEAM ? ViewID::ItemModeUI
                                               : ViewID::None;
}

void LeagueModeMenuUI::OnCreate()
{
    Super::OnCreate();
    m_Search = Object().Add<OpponentSearch>();
    playButton->m_OnClick.Set({this, &LeagueModeMenuUI::OnPressButton_Play});
}

void LeagueModeMenuUI::Initialize()
{
    Super::Initialize();
    // Before a mode is set, ShowTitle would show the title of the item league.
    if (m_GameMode != eGameMode::NONE)
        ShowTitle();
}

void LeagueModeMenuUI::Initialize(eGameMode mode)
{
    // Stored first, because ShowTitle and ID read it.
    m_GameMode = mode;
    ShowTitle();
    userLeagueInfoUI->Initialize(mode);
    userLeagueTrackInfoUI->Initialize(mode);
    YxUIMgr::Get()->CheckBgm();    // the music depends on the mode
}

void LeagueModeMenuUI::ShowTitle() const
{
    UIServices::taskBar->SetTitleText(m_GameMode == eGameMode::SPEED ? "Text_GameModeSpeed"
                                                                     : "Text_GameModeItem");
}

void LeagueModeMenuUI::OnPressButton_Play()
{
    // Without a game server the search isn't started, and the player stays in the menu.
    if (!ServerWait::GameServer())
        return engine::Warn("Can't search for opponents, because nobody is signed in");
    m_Search->Begin(m_GameMode);
}
}    // namespace game
