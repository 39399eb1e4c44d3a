#include "game/lobby/LobbyMenuUI.h"

#include "game/data/YxGlobals.h"
#include "game/lobby/LobbyButtonUI.h"
#include "game/player/YxDataManager.h"
#include "game/session/YxApplicationMgr.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/sound/YxSoundMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
DESCRIBE(LobbyMenuUI, playButton, singlePlayButton, myRoomButton, shopButton, rankingButton,
         chestMenuButton, noticeButton, couponButton)
REQUIRED(LobbyMenuUI, playButton, singlePlayButton, myRoomButton, shopButton, rankingButton,
         chestMenuButton, noticeButton, couponButton)

void LobbyMenuUI::OnCreate()
{
    Super::OnCreate();
    playButton->SetButtonEvent({this, &LobbyMenuUI::OnPressButton_Play});
    singlePlayButton->SetButtonEvent({this, &LobbyMenuUI::OnPressButton_SinglePlay});
    myRoomButton->SetButtonEvent({this, &LobbyMenuUI::OnPressButton_MyRoom});
    shopButton->SetButtonEvent({this, &LobbyMenuUI::OnPressButton_Shop});
    rankingButton->SetButtonEvent({this, &LobbyMenuUI::OnPressButton_Ranking});
    chestMenuButton->SetButtonEvent({this, &LobbyMenuUI::OnPressButton_Chest});
    noticeButton->SetButtonEvent({this, &LobbyMenuUI::OnPressButton_Notice});
    couponButton->SetButtonEvent({this, &LobbyMenuUI::OnPressButton_Coupon});
}

void LobbyMenuUI::Initialize()
{
    Super::Initialize();
    myRoomButton->Initialize();
    chestMenuButton->Initialize();
    YxUIMgr::Get()->SetBackground(YxBackground::Lobby);
    if (m_GameModeSelectPopupUI)
        ShowGameModeSelectPopupAgain();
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
        if (response == PopupUI::ButtonReponse::OK && YxApplicationMgr::Get())
            YxApplicationMgr::Get()->Exit();
    };
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(std::move(info));
    return false;
}

// --- to a race ---

void LobbyMenuUI::OnPressButton_Play() {}

// With its own music, not the lobby's.
void LobbyMenuUI::ShowGameModeSelectPopupAgain() {}

void LobbyMenuUI::OnPressButton_SinglePlay() {}

// --- the stalls ---

void LobbyMenuUI::OnPressButton_MyRoom() {}

void LobbyMenuUI::OnPressButton_Shop() {}

void LobbyMenuUI::OnPressButton_Chest() {}

void LobbyMenuUI::OnPressButton_Notice()
{
    YxUIMgr::Get()->ShowWebviewPopup(YxGlobals::noticePopupUrl);
}

void LobbyMenuUI::OnPressButton_Coupon()
{
    BasicPopupUI::PopupInfo info;
    info.buttonLayout = PopupUI::ButtonLayout::OK_Cancel;
}

// --- the ranking ---

void LobbyMenuUI::OnPressButton_Ranking()
{
    if (!YxDataManager::Get().RefreshLeagueRanking() || !ServerWait::WebClient())
        ShowRankingPopup();
    else if (Web* const web = m_Wait.ForWeb(&Web::OnResponseLeagueRankingListListeners,
                                            {this, &LobbyMenuUI::OnCompleteRefreshRankingList}))
        web->RequestLeagueRankingList();
}

void LobbyMenuUI::OnCompleteRefreshRankingList(bool hasCome)
{
    if (hasCome)
        ShowRankingPopup();
}

void LobbyMenuUI::ShowRankingPopup() {}
}    // namespace game
