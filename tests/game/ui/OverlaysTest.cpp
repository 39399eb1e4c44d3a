#include "engine/widget/InterfaceCamera.h"
#include "game/ui/overlays/NoticeMessageUI.h"
#include "game/ui/overlays/ScreenFader.h"
#include "game/ui/overlays/Toast.h"
#include "game/ui/overlays/YxToolTip.h"
#include "tests/game/ui/InterfaceTest.h"

using namespace engine;
using namespace game;

namespace
{
class OverlaysTest : public InterfaceTest
{
protected:
    static std::string TextOf(std::string_view name)
    {
        const SceneObject* const label = SceneObject::Find(name);
        return label ? label->Get<Label>()->Text() : "none";
    }
};

Routine After(Routine fade, std::string* events, std::string word)
{
    co_await std::move(fade);
    *events += word;
}
}    // namespace

TEST_F(OverlaysTest, ANewFadeReplacesTheOldOneAndCallersStillContinue)
{
    m_World.Time().SetTimeScale(0);
    ScreenFader& fader = *ScreenFader::Get();
    const Widget& cover = *Node("Fader").Get<Widget>();
    std::string events;
    m_UI.Run(After(fader.FadeIn(0, 0, [&] { events += "told "; }), &events, "covered "));
    EXPECT_EQ(events, "");
    Wait(0.1);
    EXPECT_EQ(cover.Alpha(), 1);

    m_UI.Run(After(fader.FadeIn(5, 0, [&] { events += "replaced "; }), &events, "on "));
    m_UI.Run(After(fader.FadeOut(0.5f, 0.2f), &events, "clear"));
    Wait(0.15);
    EXPECT_EQ(cover.Alpha(), 1);
    EXPECT_EQ(events, "told covered replaced on ");
    Wait(6);
    EXPECT_EQ(events, "told covered replaced on clear");
    EXPECT_FALSE(cover.IsEnabled() || fader.IsFading() || cover.Alpha() > 0);
}

TEST_F(OverlaysTest, ANewToastReplacesTheOldAndStaysItsFullTime)
{
    YxToast::Show("first");
    Wait(2.5);
    YxToast::Show("second");
    Wait(2.5);
    EXPECT_EQ(TextOf("Message"), "second");
    Wait(0.5);
    EXPECT_EQ(TextOf("Message"), "none");
    ChangeScene(SceneType::Lobby);
    YxToast::Show("again");
    Wait(1);
    EXPECT_EQ(TextOf("Message"), "again");
    EXPECT_FLOAT_EQ(Node("Plate").Get<Widget>()->Alpha(), 0.7f);
}

TEST_F(OverlaysTest, NoticesFollowOneAnotherAndGoOnInTheRace)
{
    struct Inbox : NoticeReceiver
    {
        std::string GetMessage() override { return next < texts.size() ? texts[next++] : ""; }
        std::vector<std::string> texts{"one", "two", std::string(100, 'W')};
        size_t next = 0;
    };
    const auto inbox = std::make_shared<Inbox>();
    const auto before = std::exchange(UIServices::notices, inbox);
    ChangeScene(SceneType::Lobby);
    const Handle<NoticeMessageUI> banner = NoticeMessageUI::Get();
    Wait(5);
    EXPECT_EQ(TextOf("Text"), "one");

    NoticeMessageUI::Hide();
    banner->AddMsg("dropped");
    inbox->texts.push_back("late");
    NoticeMessageUI::Get();
    Wait(2);
    EXPECT_EQ(TextOf("Text"), "none");
    ChangeScene(SceneType::Ingame);
    EXPECT_GT(m_UI.GetLayerCurrentDepth(YxUILayer::System), 700);
    Wait(4.5);    // the second message only fades out after 5 s
    EXPECT_EQ(TextOf("Text"), "two");
    EXPECT_EQ(Node("Text").Get<Label>()->Alpha(), 1);
    EXPECT_EQ(Node("Strip").Parent()->Name(), "InRace");

    Wait(3);
    const Rect window = Node("View").Get<Panel>()->LocalRect();
    const float overWidth = Node("Text").Get<Label>()->Size().x - (window.width - 10);
    EXPECT_NEAR(Node("Text").LocalPosition().x, window.x + 5, 0.1)
        << "the text's first letter must be visible";
    Wait(3 + overWidth / 60);
    EXPECT_NEAR(Node("Text").LocalPosition().x, window.x + 5 - overWidth, 0.1);
    Wait(7);
    EXPECT_EQ(TextOf("Text"), "late");
    Wait(7);
    EXPECT_TRUE(banner->CanShowMsg());
    ChangeScene(SceneType::Title);
    EXPECT_FALSE(banner->CanShowMsg());
    UIServices::notices = before;
}

TEST_F(OverlaysTest, ANoticeWaitsBehindAPopupAndComesAgainAfterIt)
{
    ChangeScene(SceneType::Lobby);
    NoticeMessageUI& banner = *NoticeMessageUI::Get();
    const SceneObject& strip = *banner.Object().FindBelow("Strip");
    banner.AddMsg("Double gold!");
    banner.AddMsg("until midnight");
    Wait(1);
    EXPECT_EQ(TextOf("Text"), "Double gold!");
    PopupUI& popup = *m_UI.ShowTestPopup("Leave?");
    Wait(10);
    EXPECT_FALSE(strip.IsActive() || banner.CanShowMsg());
    popup.DestroyUI();
    Wait(1);
    EXPECT_TRUE(strip.IsActive());
    EXPECT_EQ(strip.FindBelow("Text")->Get<Label>()->Text(), "Double gold!");
}

TEST_F(OverlaysTest, UntrustedTextsAreShownUnchanged)
{
    for (const std::string& text :
         {std::string("[ff0000]red [00"), std::string("\xE4\xB8 \xFF"), std::string(100'000, 'W')})
    {
        ChangeScene(SceneType::Lobby);
        const LogCapture log;
        YxToast::Show(text);
        NoticeMessageUI::Get()->AddMsg(text);
        const PopupUI& popup = *m_UI.ShowTestPopup(text);
        Wait(0.5);
        for (const SceneObject* const node :
             {&Node("Message"), NoticeMessageUI::Get()->Object().FindBelow("Text"),
              popup.Object().FindBelow("Text")})
            EXPECT_TRUE(node->Get<Label>()->Text() == text && !node->Get<Label>()->HasMarkup());
        EXPECT_LE(log.Lines(), 3) << log.Text();    // one line per label
    }
}

TEST_F(OverlaysTest, TheTooltipStaysOnTheScreen)
{
    for (const int scale : {1, 2})
    {
        Screen::SetSize(1280 * scale, 720 * scale);
        m_Input.BeginTouch(scale, {1270 * scale, 10});
        Frame();
        for (int twice = 0; twice < 2; ++twice)
            YxToolTip::ShowToolTip("Shield", "(Skill)", "Keeps one attack away.", {100, 0});
        const Rect plate = *ScreenRectOf(Node("Plate"));
        EXPECT_NEAR(plate.x + plate.width, 1280 * scale, scale);
        EXPECT_NEAR(plate.y, 0, scale);
    }
    EXPECT_EQ(TextOf("lab_SkillKind"), "(Skill)");
    YxToolTip::DestroyToolTip();
    EXPECT_FALSE(Tooltip::Instance());
}
