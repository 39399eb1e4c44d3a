/*
 * Shows a player's profile from a copied PopupInfo: name and icon, the figures of one league at a
 * time, and either the models or a portrait. Initialize stores the data and connects the controls;
 * after that the toggles decide which league goes to SetInfo. ShowModelView runs as a routine that
 * waits before it shows anything, so it has to cope with a popup that closes meanwhile. PreClose
 * ends the model view.
 */
#include "game/results/profile/ProfilePopupUI.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/control/Toggle.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxCameraMgr.h"
#include "game/results/ProfileIcon.h"
#include "game/results/classes/LeagueEmblem.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/showroom/YxDragRotator.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(ProfilePopupUI, characterIcon, userNicknameLabel, leagueClassIcon, userLeagueClassLabel,
         userRatingLabel, userRankLabel, userWinRateLabel, userPlayCountLabel, userWinCountLabel,
         userPeakRatingLabel, toggleSpeedMode, toggleItemMode, speedModeTitleLabel,
         itemModeTitleLabel, selectedLabelColor, unselectedLabelColor, targetModelTexture,
         modelDragRotator, m_Portrait, closeButton)
REQUIRED(ProfilePopupUI, characterIcon, userNicknameLabel, leagueClassIcon, userLeagueClassLabel,
         userRatingLabel, userRankLabel, userWinRateLabel, userPlayCountLabel, userWinCountLabel,
         userPeakRatingLabel, toggleSpeedMode, toggleItemMode, speedModeTitleLabel,
         itemModeTitleLabel, targetModelTexture, modelDragRotator, m_Portrait, closeButton)

void ProfilePopupUI::OnCreate()
{
    Super::OnCreate();
    // Read here, before a call to SetInfo can replace the label's text.
    m_RankFormatKey = userRankLabel->m_LocalizedKey;
}

void ProfilePopupUI::Initialize(const BasePopupInfo* settings)
{
    // Settings that can't be read as a PopupInfo give a default one, with empty names and default
    // leagues.
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    userNicknameLabel->SetUntrustedText(m_Info.nickname);
    ShowCharacterIcon(*characterIcon, m_Info.characterIconName);
    // The league figures aren't filled in here. They are set when a toggle reports that it is on.
    toggleSpeedMode->m_OnChange.Set([this] { OnToggle_GameMode(eGameMode::SPEED); });
    toggleItemMode->m_OnChange.Set([this] { OnToggle_GameMode(eGameMode::ITEMTEAM); });
    closeButton->m_OnClick.Set({this, &ProfilePopupUI::DestroyUI});
    Run(ShowModelView());
}

void ProfilePopupUI::PreClose()
{
    Super::PreClose();
    HideModelView();
}

// --- the leagues ---

void ProfilePopupUI::OnToggle_GameMode(eGameMode mode)
{
    // Both toggles call this on a change, also when they go off. Without this test, the toggle
    // being switched off could put its own league back over the new one.
    if (!engine::Toggle::Current()->IsOn())
        return;
    const bool isSpeedMode = mode == eGameMode::SPEED;
    SetInfo(isSpeedMode ? m_Info.speedModeInfo : m_Info.itemModeInfo);
    speedModeTitleLabel->SetColour(isSpeedMode ? selectedLabelColor : unselectedLabelColor);
    itemModeTitleLabel->SetColour(isSpeedMode ? unselectedLabelColor : selectedLabelColor);
}

void ProfilePopupUI::SetInfo(const LeagueInfo& league)
{
    leagueClassIcon->SetSpriteName(EmblemName(league.leagueClass));
    userLeagueClassLabel->SetText(LeagueNameKey(league.leagueClass));
    userRatingLabel->SetParameters({league.rating});
    // Ranks count from 1, so 0 shows "-". The saved key is passed on each time, because the league
    // shown before may have left a dash: going from rank 0 to rank 5 needs the format again.
    if (league.rank < 1)
        userRankLabel->SetRawText("-");
    else
        userRankLabel->SetText(m_RankFormatKey, league.rank);
    userWinRateLabel->SetParameters({league.WinRateText()});
    userPlayCountLabel->SetParameters({league.playCount});
    userWinCountLabel->SetParameters({league.winCount});
    userPeakRatingLabel->SetParameters({league.peakRating});
}

// --- the player and their car ---

engine::Routine ProfilePopupUI::ShowModelView()
{
    constexpr int CurrentModel = -1;
    // Both pictures stay hidden during the wait, since only the result of Show tells which one is
    // needed.
    targetModelTexture->Object().SetActive(false);
    m_Portrait->Object().SetActive(false);
    co_await engine::RealSeconds(PopupModel::ShowDelay);
    // The popup may start to close during the wait. Going on would show the models after
    // HideModelView has already run, and nothing here would end them.
    if (IsClosing())
        co_return;
    const bool hasModels = m_Models.Show(*targetModelTexture, *modelDragRotator);
    targetModelTexture->Object().SetActive(hasModels);
    m_Portrait->Object().SetActive(!hasModels);
    if (!hasModels)
    {
        ShowCharacterIcon(*m_Portrait, m_Info.characterIconName);
        co_return;
    }
    // From here on the models are in use. With the portrait instead, neither the display models
    // nor the LobbyModel camera are touched.
    YxGlobals::DisplayModelController->UpdateModelProfilePopup(CurrentModel, CurrentModel);
    YxCameraMgr::Get()->DisableCamera(YxCameraMgr::CameraType::LobbyModel);
}

void ProfilePopupUI::HideModelView()
{
    // End stands first so that it runs even if the controller no longer exists. The lobby's models
    // are updated only if End returns true.
    if (m_Models.End() && YxGlobals::DisplayModelController)
        YxGlobals::DisplayModelController->OnUpdateDisplayModels(YxDisplayModelInfo::Lobby);
}
}    // namespace game
