/*
 * Puts the game's screens into a test world and works them through short scripts. SetUp() signs in
 * first and then makes the screens. Play() runs frames until the script reports its outcome, and
 * Tap() builds on it. IsShown() and Reads() ask a WidgetQuery, which gives the reason why a widget
 * isn't shown, or an empty text if it is.
 */
#include "tests/game/league/LeagueScreens.h"

#include "engine/widget/control/Button.h"
#include "game/script/ScriptPlayer.h"
#include "game/session/YxApplicationMgr.h"

void LeagueScreens::SetUp()
{
    SignInWithUdp();
    MakeScreens();
}

void LeagueScreens::FillNewWorld()
{
    YxApplicationMgr::CreateStandalone();
}

void LeagueScreens::MakeScreens()
{
    engine::Screen::SetSize(1280, 720);
    m_Input.emplace(*m_World);
    YxLocalization::Get().SetLocale(YxLocale::EN);
    YxLocalization::Get().Initialize();
    YxCSVDataPool::Init().LoadAllData();
    engine::Instantiate(engine::Content::Load<engine::Template>("Prefab/UIMgr"));
    Interface().LoadSpriteAtlasConfig();
    Interface().HideLoadingUI();
}

testing::AssertionResult LeagueScreens::Play(std::string_view steps)
{
    const auto script = Script::FromText(
        R"({ "timeout": 3, "steps": [)" + std::string(steps) + "] }", "the test's script");
    if (!script)
        return testing::AssertionFailure() << "the script can't be read";
    std::optional<std::string> failure;
    engine::Stage stage;
    // The callback gets an empty text on success, so `failure` stays unset only while the script
    // is still playing. That ends the loop below in both cases.
    ScriptPlayer::Play(*script, stage, {}, [&](const std::string& why) { failure = why; });
    while (!failure)
        m_World->RunFrame(1.0 / 60);
    return testing::AssertionResult(failure->empty()) << *failure;
}

void LeagueScreens::Tap(const std::string& widget)
{
    EXPECT_TRUE(Play(R"({ "tap": ")" + widget + R"(" })"));
    Settle();
    Wait(0.5);
}

bool LeagueScreens::IsShown(const std::string& widget)
{
    WidgetQuery query;
    query.path = widget;
    return query.WhyNotShown().empty();
}

testing::AssertionResult LeagueScreens::Reads(const std::string& widget, const std::string& text)
{
    WidgetQuery query;
    query.path = widget;
    query.text = text;
    return testing::AssertionResult(query.WhyNotShown().empty()) << query.WhyNotShown();
}

bool LeagueScreens::IsUsable(const std::string& buttonName)
{
    // The button must exist, because neither the object nor its component is checked for null.
    const engine::Button& button = *engine::SceneObject::Find(buttonName)->Get<engine::Button>();
    return button.IsUsable() && button.IsEnabled();
}

// Leaves out the lobby's acknowledgements of room lists, which don't depend on the screens.
Texts LeagueScreens::Sent()
{
    Texts names = ReceivedNames();
    // Names are packet numbers written as text, so the number is converted before it is compared.
    std::erase(names, std::to_string(int(PKT_GAME_LOBBY_GAMEROOMLIST_NT_AK)));
    return names;
}
