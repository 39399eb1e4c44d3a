/*
 * Shows the player's own name, level and portrait on a button, and opens the profile popup when it
 * is pressed. OnCreate connects the button and OnStart fills in the texts and the portrait, while
 * the experience bar and the league tier wait for calls from outside. The account and inventory
 * are read anew in each setter and nothing is kept, so a setter must be called again after the
 * data changes.
 */
#include "game/results/profile/YxProfileInfo.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/control/Slider.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"
#include "game/results/ProfileIcon.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/tweens/YxWidgetTweenShortcuts.h"
#include "game/ui/widgets/AnySprite.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(YxProfileInfo, m_Button, m_NameText, m_LevelTitleText, m_LevelText, m_LevelType, m_UserExp,
         m_LeagueTier, userCharacterIcon)
REQUIRED(YxProfileInfo, m_Button, userCharacterIcon)

namespace
{
constexpr float ExpGlideSeconds = 0.5f;

std::string OwnNickname()
{
    const YxAccountInfo& account = YxUserInfo::Get().Account();
    return ShownNickname(account.Nickname(), account.AccountUID());
}

// Returns the first driver if none is equipped.
int OwnCharacterIndex()
{
    const auto driver = YxInventory::Get().GetEquippedCharacterItem();
    return driver ? driver->ItemDataIndex() : 1;
}
}    // namespace

void YxProfileInfo::OnCreate()
{
    m_Button->m_OnClick.Set({this, &YxProfileInfo::OnPressButton_Profile});
}

void YxProfileInfo::OnStart()
{
    SetButtonText();
    SetCharacterIcon();
}

void YxProfileInfo::SetButtonText()
{
    if (m_NameText)
        m_NameText->SetUntrustedText(OwnNickname());
    SetLevel();
}

void YxProfileInfo::SetLevel()
{
    const std::string level = std::to_string(YxUserInfo::Get().Account().Level());
    // Only Fit puts the number in the title alone. With level 12, Fit passes "12" to "FText_Lv"
    // and leaves m_LevelText as it is; None and Full both use "Text_Level" and also write "12" to
    // m_LevelText.
    const bool isLevelInTitle = m_LevelType == LevelUIType::Fit;
    if (m_LevelTitleText)
        m_LevelTitleText->SetText(isLevelInTitle ? "FText_Lv" : "Text_Level", level);
    if (m_LevelText && !isLevelInTitle)
        m_LevelText->SetRawText(level);
}

void YxProfileInfo::SetCharacterIcon()
{
    ShowProfileIcon(*userCharacterIcon, OwnCharacterIndex());
}

void YxProfileInfo::SetUserExp()
{
    // The experience is passed on unscaled, so the slider's range must use the same unit.
    if (m_UserExp)
        YxWidgetTweenShortcuts::Value(*m_UserExp, float(YxUserInfo::Get().Account().Exp()),
                                      ExpGlideSeconds);
}

void YxProfileInfo::ResetUI()
{
    if (!m_UserExp)
        return;
    // A glide that is still running would overwrite the 0 in its next step, so it is stopped
    // first.
    engine::KillTweens(*m_UserExp);
    m_UserExp->SetValue(0);
}

void YxProfileInfo::SetLeagurTier()
{
    if (m_LeagueTier)
        SetSpriteFromAnyAtlas(*m_LeagueTier, "Emblem_League1");
}

ProfilePopupUI::PopupInfo YxProfileInfo::OwnProfile()
{
    // Both leagues are put in the info at once, so the popup can switch between them without
    // asking for data again.
    YxUserLeagueInfo& leagues = YxUserInfo::Get().League();
    ProfilePopupUI::PopupInfo info;
    info.nickname = OwnNickname();
    info.characterIconName = CharacterIconName(OwnCharacterIndex());
    info.speedModeInfo = leagues.GetUserLeagueInfo(eGameMode::SPEED);
    info.itemModeInfo = leagues.GetUserLeagueInfo(eGameMode::ITEMTEAM);
    return info;
}

void YxProfileInfo::OnPressButton_Profile()
{
    // The info is built on each press, so the popup opens with the current name, driver and
    // leagues.
    YxUIMgr::Get()->ShowPopup<ProfilePopupUI>(OwnProfile());
}
}    // namespace game
