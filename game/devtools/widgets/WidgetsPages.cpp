// The three pages of the widgets menu. Their classes need no header, because only JSON files refer
// to them, by name.
#include "engine/tween/Tween.h"
#include "engine/widget/control/Button.h"
#include "engine/widget/control/TextInput.h"
#include "engine/widget/control/Toggle.h"
#include "engine/widget/touch/Triggers.h"
#include "game/ui/lists/YxUIGridAssist.h"
#include "game/ui/widgets/AutoScrollText.h"
#include "game/ui/widgets/TrackIcons.h"
#include "game/ui/widgets/UIFlipAnchor.h"
#include "game/ui/widgets/YxUISliderInfo.h"

namespace game
{
namespace
{
using engine::Handle;

// Shows controls that act on one another: toggles unlock a button and flip an anchor, the slider
// drives three gauges, and the text input fills a greeting. Nothing in the class connects the
// handlers; they are exposed by name through DESCRIBE.
class WidgetsControlsPage : public engine::Component
{
    COMPONENT(WidgetsControlsPage, engine::Component)

protected:
    // Fills the greeting once at the start, without waiting for a change of the nickname.
    void OnStart() override { OnNicknameChanged(); }

private:
    // Reads the toggle from Toggle::Current(), so this handler is meant to run from a toggle's own
    // event.
    void OnUnlockChanged() { m_Locked->SetUsable(engine::Toggle::Current()->IsOn()); }
    void OnPressPad() { engine::RestartTweens(m_Mirrored->Object(), "Punch"); }

    void OnLeftHandChanged()
    {
        m_Mirrored->Flip(engine::Toggle::Current()->IsOn() ? LayoutType::Left : LayoutType::Right);
    }

    void OnSliderChanged()
    {
        // Rounds to a whole number first, so that the two stats are whole and add up to 100: a
        // slider at 0.734 gives 73 and 27.
        const float value = std::round(m_Slider->Value() * 100);
        m_Stats[0]->SetSliderInfo("Text_MaxSpeedStat", value, 100, true);
        m_Stats[1]->SetSliderInfo("Text_PowerStat", 100 - value, 100, true);
        m_Experience->SetSliderInfo(80, 200, value);
    }

    void OnNicknameChanged()
    {
        // An empty input falls back to the name Maple, so the greeting has a name in it.
        m_Greeting->SetText("Dev_Greeting",
                            m_Nickname->Text().empty() ? "Maple" : m_Nickname->Text());
    }

    Handle<engine::Slider> m_Slider;
    std::array<Handle<YxUISliderInfo>, 2> m_Stats;
    Handle<YxDoubleUISliderInfo> m_Experience;
    Handle<engine::TextInput> m_Nickname;
    Handle<UILocalizedLabel> m_Greeting;
    Handle<engine::Button> m_Locked;
    Handle<UIFlipAnchor> m_Mirrored;
};
DESCRIBE(WidgetsControlsPage, m_Slider, m_Stats, m_Experience, m_Nickname, m_Greeting, m_Locked,
         m_Mirrored, OnUnlockChanged, OnLeftHandChanged, OnSliderChanged, OnNicknameChanged,
         OnPressPad)
REQUIRED(WidgetsControlsPage, m_Slider, m_Stats, m_Experience, m_Nickname, m_Greeting, m_Locked,
         m_Mirrored)

// Shows a league's icon and name. The grid passes it the league as a string, such as "Gold".
class WidgetsCard : public YxUIGridItemInfo<std::string>
{
    COMPONENT(WidgetsCard, YxUIGridItemInfo)

protected:
    void OnStart() override
    {
        m_Filled->SetActive(!isEmpty);
        // Without an item, GetItemInfo() is empty, and the icon and name are left as they are.
        if (const std::optional<std::string>& league = GetItemInfo())
        {
            Object().SetName(*league);
            m_Icon->SetSpriteName("Icon_League_" + *league);
            // Gold's text key is irregular: it becomes Text_GoldClass, while Silver becomes
            // Text_Silver.
            m_Name->SetText(*league == "Gold" ? "Text_GoldClass" : "Text_" + *league);
        }
    }

private:
    Handle<engine::SceneObject> m_Filled;
    Handle<engine::Sprite> m_Icon;
    Handle<UILocalizedLabel> m_Name;
};
DESCRIBE(WidgetsCard, m_Filled, m_Icon, m_Name)
REQUIRED(WidgetsCard, m_Filled, m_Icon, m_Name)

class WidgetsPicturesPage : public engine::Component
{
    COMPONENT(WidgetsPicturesPage, engine::Component)

protected:
    void OnStart() override
    {
        // WidgetsCard builds sprite names and text keys from these strings, so they must match the
        // assets' spelling: Bronze leads to Icon_League_Bronze and Text_Bronze.
        const std::vector<std::string> leagues{"Bronze",     "Silver",   "Gold",
                                               "Platinum",   "Diamond",  "Master",
                                               "Challenger", "Champion", "GrandChampion"};
        m_Cards->InitData<WidgetsCard>(leagues, 11);
        SetTrackDifficultyIcons(7, m_Stars);
        SetMinimapIcon(m_Map.Get(), "J_02_Mm");
    }

private:
    Handle<YxUIGridAssist> m_Cards;
    std::vector<Handle<engine::Sprite>> m_Stars;
    Handle<engine::Sprite> m_Map;
};
DESCRIBE(WidgetsPicturesPage, m_Cards, m_Stars, m_Map)
REQUIRED(WidgetsPicturesPage, m_Cards, m_Stars, m_Map)

class WidgetsTextsPage : public engine::Component
{
    COMPONENT(WidgetsTextsPage, engine::Component)

protected:
    // Runs in OnEnable, not OnStart, so the speech starts again when the page's tab switches it
    // back on.
    void OnEnable() override { m_Typewriter->Play("Dev_Speech", 0.02f); }

private:
    Handle<AutoScrollText> m_Typewriter;
};
DESCRIBE(WidgetsTextsPage, m_Typewriter)
REQUIRED(WidgetsTextsPage, m_Typewriter)
}    // namespace
}    // namespace game
