/*
 * Opens a menu that demonstrates widgets, popups and other overlays. WidgetsScene shows the menu
 * on start, and OnCreate connects the tabs, the tooltip button and the language list to their
 * handlers; the press handlers are exposed by name through DESCRIBE. Language changes run both
 * ways: a picked item sets the locale, and OnLanguageChange sets the item from the locale.
 */
#include "game/devtools/widgets/WidgetsMenuUI.h"

#include "engine/widget/touch/Triggers.h"
#include "game/data/YxLocalization.h"
#include "game/devtools/screens/BaseDummyData.h"
#include "game/devtools/widgets/WidgetsListMenuUI.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/overlays/NoticeMessageUI.h"
#include "game/ui/overlays/ScreenFader.h"
#include "game/ui/overlays/Toast.h"
#include "game/ui/overlays/YxToolTip.h"
#include "game/ui/popups/BasicPopupUI.h"
#include "game/ui/popups/BasicToastPopupUI.h"

namespace game
{
namespace
{
// In the order of m_Language's items.
constexpr std::array Languages{YxLocale::EN, YxLocale::CN, YxLocale::KR};

std::string TextOf(std::string_view key)
{
    return YxLocalization::Get().GetFormattedText(key);
}

// Leaves buttonResponseCallback unset: HandleBackButton adds one that quits, while OnPressPopups
// shows the popup without it.
BasicPopupUI::PopupInfo QuitPopupInfo()
{
    BasicPopupUI::PopupInfo info;
    info.buttonLayout = PopupUI::ButtonLayout::OK_Cancel;
    info.mainText = "Msg_GameQuit";
    return info;
}
}    // namespace

DESCRIBE(WidgetsScene)
DESCRIBE(WidgetsMenuUI, m_Tabs, m_Pages, m_Gold, m_ToolTipButton, m_Language, OnLanguageChange,
         OnPressBack, OnPressEarn, OnPressBuy, OnPressPopups, OnPressToast, OnPressNotice,
         OnPressFade, OnPressRanking)
REQUIRED(WidgetsMenuUI, m_Tabs, m_Pages, m_Gold, m_ToolTipButton, m_Language)

void WidgetsScene::OnStart()
{
    YxUIMgr::Get()->ShowMenu<WidgetsMenuUI>();
}

void WidgetsMenuUI::OnCreate()
{
    Super::OnCreate();
    for (const auto& tab : m_Tabs)
        tab->m_OnChange.Add({this, &WidgetsMenuUI::ShowChosenPage});
    engine::CallbackTrigger::On(*m_ToolTipButton)
        .Pressed.Add({this, &WidgetsMenuUI::OnSkillPressed});
    // Selects the current locale's item before OnLanguagePicked is connected, so this first change
    // isn't taken for a choice by the player.
    OnLanguageChange();
    m_Language->m_OnChange.Add({this, &WidgetsMenuUI::OnLanguagePicked});
}

void WidgetsMenuUI::ShowChosenPage()
{
    // Tabs and pages are paired by index. at() throws if there are fewer pages than tabs.
    for (size_t i = 0; i < m_Tabs.size(); ++i)
        m_Pages.at(i)->SetActive(m_Tabs[i]->IsOn());
}

void WidgetsMenuUI::OnLanguagePicked()
{
    const YxLocale picked = Languages.at(m_Language->Index());
    // OnLanguageChange also sets the index, which can lead back here; the locale is then already
    // the picked one, and the comparison ends the loop.
    if (picked != YxLocalization::Get().Locale())
        YxLocalization::Get().SetLocale(picked);
}

void WidgetsMenuUI::OnLanguageChange()
{
    // The index follows the order of Languages: KR, the third entry, gives 2.
    m_Language->SetIndex(
        int(std::ranges::find(Languages, YxLocalization::Get().Locale()) - Languages.begin()));
}

bool WidgetsMenuUI::HandleBackButton()
{
    BasicPopupUI::PopupInfo info = QuitPopupInfo();
    info.buttonResponseCallback = [](PopupUI::ButtonReponse response)
    {
        if (response == PopupUI::ButtonReponse::OK)
            engine::World::Get().Quit();
    };
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(info);
    return true;
}

void WidgetsMenuUI::ChangeGold(int by)
{
    // Needs the old amount, so it comes before the addition: earning 1500 at the start runs the
    // number from 12480 to 13980.
    m_Gold->Play(m_Amount, m_Amount + by);
    m_Amount += by;
    engine::RestartTweens(*Object().FindBelow("Coin"), "Punch");
}

void WidgetsMenuUI::OnSkillPressed(engine::SceneObject&, bool isPressed)
{
    if (isPressed)
        YxToolTip::ShowToolTip(TextOf("Dev_Shield"), TextOf("Dev_HoldToRead"), TextOf("Dev_Story"),
                               {-190, 112});
    else
        YxToolTip::ActiveTooltip(false);
}

// Queues three popups: each opens when the previous one has closed.
void WidgetsMenuUI::OnPressPopups()
{
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(QuitPopupInfo(), true);
    BaseDummyData::Open("BasicPopupUI", true);
    BasicToastPopupUI::ToastPopupInfo purchaseToast;
    purchaseToast.mainText = "Text_PurchaseComplete";
    YxUIMgr::Get()->ShowPopup<BasicToastPopupUI>(purchaseToast, true);
}

void WidgetsMenuUI::OnPressToast()
{
    YxToast::Show(TextOf("AssetMUpdateComplete"));
}

void WidgetsMenuUI::OnPressNotice()
{
    NoticeMessageUI::Get()->AddMsg(TextOf("Dev_Story"));
}

engine::Routine WidgetsMenuUI::OnPressFade()
{
    // FadeOut starts once FadeIn has finished, because the routine waits at each co_await.
    co_await ScreenFader::Get()->FadeIn();
    co_await ScreenFader::Get()->FadeOut();
}

void WidgetsMenuUI::OnPressRanking()
{
    YxUIMgr::Get()->ShowMenu<WidgetsListMenuUI>();
}
}    // namespace game
