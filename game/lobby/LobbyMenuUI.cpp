/*
 * Opens the menus and popups behind the home screen's buttons, all through YxUIMgr except the
 * ranking. Most presses simply show another menu, and nothing is kept about them. The popup for
 * choosing an online mode is different: its handle is stored on Play and cleared by the popup's
 * destroy callback. Initialize uses that handle to tell whether a popup is still waiting, and
 * brings it back together with its music.
 */
#include "game/lobby/LobbyMenuUI.h"

#include "game/data/YxGlobals.h"
#include "game/garage/MyRoomMenuUI.h"
#include "game/league/modes/GameModeSelectMenuUI.h"
#include "game/league/modes/GameModeSelectPopupUI.h"
#include "game/league/ranking/LeagueRankingMenuUI.h"
#include "game/lobby/LobbyButtonUI.h"
#include "game/session/YxApplicationMgr.h"
#include "game/shop/chests/UserChestMenuUI.h"
#include "game/shop/coupons/CouponPopupUI.h"
#include "game/shop/goods/ShopMenuUI.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/sound/YxSoundMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
DESCRIBE(LobbyMenuUI, myRoomButton, chestMenuButton, OnPressButton_Play, OnPressButton_SinglePlay,
         OnPressButton_MyRoom, OnPressButton_Shop, OnPressButton_Ranking, OnPressButton_Chest,
         OnPressButton_Notice, OnPressButton_Coupon)
REQUIRED(LobbyMenuUI, myRoomButton, chestMenuButton)

void LobbyMenuUI::Initialize()
{
    Super::Initialize();
    myRoomButton->Initialize();
    chestMenuButton->Initialize();
    YxUIMgr::Get()->SetBackground(YxBackground::Lobby);
    if (m_GameModeSelectPopupUI)
        ShowGameModeSelectPopupAgain();
    // The lobby also works without a showroom controller; the models are then left alone.
    if (YxGlobals::DisplayModelController)
        YxGlobals::DisplayModelController->OnUpdateDisplayModels(YxDisplayModelInfo::Lobby);
}

bool LobbyMenuUI::HandleBackButton()
{
    BasicPopupUI::PopupInfo info;
    info.mainText = "Msg_GameQuit";
    info.buttonLayout = PopupUI::ButtonLayout::OK_Cancel;
    info.buttonResponseCallback = [](PopupUI::ButtonReponse response)
    {
        // Runs when the player answers, so the application manager is looked up at that moment.
        // The lambda captures nothing and therefore doesn't depend on this menu still existing.
        if (response == PopupUI::ButtonReponse::OK && YxApplicationMgr::Get())
            YxApplicationMgr::Get()->Exit();
    };
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(std::move(info));
    return false;
}

// --- starting a race ---

void LobbyMenuUI::OnPressButton_Play()
{
    GameModeSelectPopupUI::PopupInfo info;
    // Clears the handle when the popup is destroyed, so that a later Initialize doesn't try to
    // show it again.
    info.onDestroyCallback = {this, &LobbyMenuUI::OnDestroyGameModeSelectPopupUI};
    m_GameModeSelectPopupUI = YxUIMgr::Get()->ShowPopup<GameModeSelectPopupUI>(std::move(info));
}

// Shows the hidden popup, and switches back to its music.
void LobbyMenuUI::ShowGameModeSelectPopupAgain()
{
    // Doesn't check the handle: the caller must have made sure that it is set.
    m_GameModeSelectPopupUI->RefreshAndShowUI();
    if (YxSoundMgr* const music = YxSoundMgr::Get())
    {
        music->CancelReadyBgm();
        music->OnMenuChanged(m_GameModeSelectPopupUI.Get());
    }
}

void LobbyMenuUI::OnPressButton_SinglePlay()
{
    YxUIMgr::Get()->ShowMenu<GameModeSelectMenuUI>();
}

// --- other menus ---

void LobbyMenuUI::OnPressButton_MyRoom()
{
    YxUIMgr::Get()->ShowMenu<MyRoomMenuUI>();
}

void LobbyMenuUI::OnPressButton_Shop()
{
    YxUIMgr::Get()->ShowMenu<ShopMenuUI>();
}

void LobbyMenuUI::OnPressButton_Ranking()
{
    // The ranking opens through its own class, which gets this menu's m_Wait and the mode to show.
    LeagueRankingMenuUI::RefreshAndOpen(m_Wait, eGameMode::SPEED);
}

void LobbyMenuUI::OnPressButton_Chest()
{
    YxUIMgr::Get()->ShowMenu<UserChestMenuUI>();
}

void LobbyMenuUI::OnPressButton_Notice()
{
    YxUIMgr::Get()->ShowWebviewPopup(YxGlobals::noticePopupUrl);
}

void LobbyMenuUI::OnPressButton_Coupon()
{
    BasicPopupUI::PopupInfo info;
    info.buttonLayout = PopupUI::ButtonLayout::OK_Cancel;
    YxUIMgr::Get()->ShowPopup<CouponPopupUI>(std::move(info));
}
}    // namespace game
