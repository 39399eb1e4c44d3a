/*
 * Builds interface widgets from short JSON texts, drives them by direct calls or simulated
 * touches, and compares what they show with worked-out values. Where a widget is animated, frames
 * have to pass between the call and the check. The language is shared by all labels, so tests that
 * depend on it set it themselves or look only at text that doesn't change with it.
 */
#include "engine/widget/Panel.h"
#include "game/ui/widgets/AutoScrollText.h"
#include "game/ui/widgets/HbDragRotationInUI.h"
#include "game/ui/widgets/TrackIcons.h"
#include "game/ui/widgets/UIEdgeFollower.h"
#include "game/ui/widgets/UIFlipAnchor.h"
#include "game/ui/widgets/UILabelNumberAnimator.h"
#include "game/ui/widgets/UITexture2.h"
#include "game/ui/widgets/WidgetHelpers.h"
#include "game/ui/widgets/YxUISliderInfo.h"
#include "tests/game/ui/InterfaceTest.h"

using namespace engine;
using namespace game;

namespace
{
// Counts the clicks that reach its object. The release test puts one on each of two widgets,
// beside a MouseClickSender, to tell which of them was clicked.
class ClickCounter : public Component
{
    COMPONENT(ClickCounter, Component)

public:
    void OnMouseClick() { ++clicks; }

    int clicks = 0;
};
DESCRIBE(ClickCounter, OnMouseClick)
}    // namespace

using WidgetsTest = InterfaceTest;

TEST_F(WidgetsTest, LabelsFollowTheLanguageAlsoWhileHidden)
{
    UILocalizedLabel& label = Make<UILocalizedLabel>(R"({ "style": "Plain" })");
    label.SetText("FText_Seconds", 12);
    EXPECT_EQ(label.Text(), "12 s");
    // The label is inactive while the language changes, so the Korean text proves that it keeps
    // the key and the argument 12 and not just the finished English string.
    label.Object().SetActive(false);
    YxLocalization::Get().SetLocale(YxLocale::KR);
    EXPECT_EQ(label.Text(), "12초");

    // Text set this way is neither looked up as a key nor read as markup: the colour tag stays
    // visible, and a language change leaves the text alone.
    label.SetUntrustedText("[ff0000]Mochi");
    YxLocalization::Get().SetLocale(YxLocale::EN);
    EXPECT_EQ(label.Text(), "[ff0000]Mochi");
    EXPECT_FALSE(label.HasMarkup());
    // A key without a text yields a message that names the key and the language. SetText also
    // turns markup on again after the untrusted text.
    label.SetText("Nothing");
    EXPECT_EQ(label.Text(), "No Text for key: Nothing / Locale: EN");
    EXPECT_TRUE(label.HasMarkup());
}

TEST_F(WidgetsTest, NumberAnimationsEndAtTheLatestTarget)
{
    auto& counter = Make<UILabelNumberAnimator>(R"({ "style": "Plain", "components":
        [{ "type": "UILabelNumberAnimator", "DecreaseColor": { "Default": [1, 0, 0] } }] })");
    std::vector<int> shown;
    int ends = 0;
    counter.OnLabelValueChangeListeners.Add([&](int value) { shown.push_back(value); });
    counter.OnAnimationCompleteListeners.Add([&] { ++ends; });
    counter.Play(150, 100);
    Wait(0.5);
    // Equal neighbours are allowed here, as two frames may show the same number. The next check
    // requires the first value to be the start itself and the last to be the target.
    EXPECT_TRUE(std::ranges::is_sorted(shown, std::greater()));
    EXPECT_EQ(std::pair(shown.front(), shown.back()), std::pair(150, 100));
    // The falling number has taken DecreaseColor, which has no green.
    EXPECT_EQ(counter.label->GetColour().g, 0);

    // This animation is interrupted after one frame, and the next one must win. The numbers are
    // large on purpose: neighbouring floats are 128 apart near 2,000,000,000, so a target held in
    // a float could not end in 20.
    counter.Play(100, 2'000'000'000);
    Frame();
    counter.Play(2'000'000'000, 2'000'000'020);
    Wait(0.5);
    EXPECT_EQ(counter.label->Text(), "2000000020");
    // The listener has been called once in the whole test, although Play was called three times.
    EXPECT_EQ(ends, 1);
}

TEST_F(WidgetsTest, TheTypewriterTakesOneCharacterOrTagAtATime)
{
    YxLocalization::Get().SetLocale(YxLocale::CN);
    auto& typewriter = Make<AutoScrollText>(
        R"({ "style": "Plain", "components": [{ "type": "AutoScrollText" }] })");
    int ends = 0;
    typewriter.Play("Dev_Speech", 0, [&] { ++ends; });
    Frame();
    EXPECT_TRUE(typewriter.Label()->Text().starts_with("过"));
    // Steps frame by frame to the last character before the colour tag. The loop relies on each
    // character being shown for a frame of its own.
    while (!typewriter.Label()->Text().ends_with("住"))
        Frame();
    // The whole tag appears in one frame, since half a tag would be visible as text. The next
    // frame adds the character after it.
    for (const char* const expected : {"过弯时按住[2F7BF5]", "过弯时按住[2F7BF5]漂"})
    {
        Frame();
        EXPECT_EQ(typewriter.Label()->Text(), expected);
    }
    // Oneshot shows the rest of the text in the next frame, and the callback passed to Play still
    // runs exactly once.
    typewriter.SetState(AutoScrollText::eScrollState::Oneshot);
    Frame();
    EXPECT_EQ(typewriter.Label()->Text(), *YxLocalization::Get().GetText("Dev_Speech"));
    EXPECT_EQ(typewriter.ScrollState(), AutoScrollText::eScrollState::End);
    EXPECT_EQ(ends, 1);
}

TEST_F(WidgetsTest, BarsShowTheFilledFractionAndAreEmptyWithoutAMaximum)
{
    auto& bar = Make<YxUISliderInfo>(
        R"({ "style": "Bar", "components": [{ "type": "YxUISliderInfo", "slider": "." }] })");
    bar.SetSliderInfo("", 40, 100, true);
    Wait(0.6);
    EXPECT_FLOAT_EQ(bar.slider->Value(), 0.4f);
    // The second call comes while the bar is still moving towards 0.9. Waiting afterwards shows
    // that the older animation no longer writes to the slider, and that a maximum of 0 gives an
    // empty bar and not a division by zero.
    bar.SetSliderInfo("", 90, 100, true);
    bar.SetSliderInfo("", 0, 0, false);
    Wait(0.6);
    EXPECT_EQ(bar.slider->Value(), 0);

    auto& both = Make<YxDoubleUISliderInfo>(R"({ "type": "YxDoubleUISliderInfo",
        "sliderInfo": "A", "addsliderInfo": "B", "children": [{ "name": "A", "style": "Bar" },
        { "name": "B", "style": "Slider", "Knob": { "children": [{ "name": "Gain", "style": "Plain" }] } }] })");
    // The second slider shows the value with its gain, (40 + 2.5) / 100 = 0.425, and the label on
    // its knob shows the gain alone.
    both.SetSliderInfo(40, 100, 2.5f);
    EXPECT_FLOAT_EQ(both.addsliderInfo->Value(), 0.425f);
    EXPECT_EQ(Node("Gain").Get<Label>()->Text(), "+2.5");
}

TEST_F(WidgetsTest, FlippedWidgetsAreMirrorImagesOfTheSameWidth)
{
    for (const std::string anchors :
         {R"({ "left": [1, -200], "right": [1, -20] })", R"({ "left": 10, "right": 300 })",
          R"({ "stick": "BottomRight", "by": [20, 20] })", R"({ "stick": "Top", "by": [90, 0] })"})
    {
        auto& flip =
            Make<UIFlipAnchor>(R"({ "type": "Widget", "m_Size": [50, 50], "m_Anchors": )" +
                               anchors + R"(, "components": [{ "type": "UIFlipAnchor" }] })");
        const auto edges = [&]
        {
            // Corners 0 and 3 supply the left and the right edge.
            const auto corners = flip.Get<Widget>()->WorldCorners();
            return glm::vec2(corners[0].x, corners[3].x);
        };
        const glm::vec2 authored = edges();
        flip.Flip(LayoutType::Left);
        // Flipping to the side that is already shown must change nothing; a second mirroring would
        // bring back the authored position.
        flip.Flip(LayoutType::Left);
        // Mirroring at x = 0 swaps the edges and negates them, which keeps the width: edges at 440
        // and 620 become -620 and -440.
        EXPECT_EQ(edges(), glm::vec2(-authored.y, -authored.x)) << anchors;
        // The new edges lie 40 and 90 units from the left side of the screen at -640, so at -600
        // and -550. They replace the left layout only, as the flip to the right afterwards still
        // finds the authored edge.
        flip.Overwrite(0, 40, 0, 90, LayoutType::Left);
        EXPECT_EQ(edges(), glm::vec2(-600, -550));
        flip.Flip(LayoutType::Right);
        EXPECT_EQ(edges().y, authored.y) << anchors;
    }
}

TEST_F(WidgetsTest, TheEdgeFollowerMovesAroundTheEdgeFacingForward)
{
    const SceneObject& runner = Make<UIEdgeFollower>(R"({ "type": "Widget", "m_Size": [100, 40],
        "children": [{ "type": "UIEdgeFollower", "edgeTarget": ".", "duration": 2.64 }] })")
                                    .Object();
    Frame();
    // The path runs 2 units inside the 100 by 40 widget and starts at its top left corner. One lap
    // is 2 * (96 + 36) = 264 units, so a duration of 2.64 means 100 units per second.
    EXPECT_EQ(runner.LocalPosition(), glm::vec3(-48, 18, 0));
    Wait(0.5);    // the follower moves by 50 units
    EXPECT_NEAR(runner.LocalPosition().x, 2, 2);
    EXPECT_NEAR(runner.ForwardDirection().x, 1, 0.01);
    // One lap and 60 units later the follower is 110 units from the start: 96 along the top and 14
    // down the right side, where it faces downwards.
    Wait(2.64 + 0.6);
    EXPECT_NEAR(runner.LocalPosition().x, 48, 0.01);
    EXPECT_NEAR(runner.ForwardDirection().y, -1, 0.01);
}

TEST_F(WidgetsTest, ADraggedModelKeepsSpinningAndThenTurnsBack)
{
    SceneObject& scene = *Instantiate(Template::FromText(R"({ "children": [
        { "name": "Eye", "type": "Camera", "position": [0, 0, -5] }, { "name": "Stand" },
        { "name": "Model", "type": "HbDragRotationInUI", "m_Camera": "Eye", "m_Target": "Stand",
          "components": [{ "type": "SphereCollider" }] }] })",
                                                         "test"));
    // The remainder brings the angle into the range from -180 to 180, so whole turns don't matter.
    const auto yaw = [&] { return std::remainder(scene.FindBelow("Stand")->Euler().y, 360.0f); };
    // Moves the finger by the given distance in equal steps, one per frame. Fewer frames make a
    // faster drag, which decides how the model behaves after the release during the two seconds of
    // waiting.
    const auto drag = [&](float from, float by, int frames)
    {
        m_Input.BeginTouch(0, {from, 360});
        for (int frame = 1; frame <= frames; ++frame)
        {
            Frame();
            m_Input.MoveTouch(0, {from + by * float(frame) / float(frames), 360});
        }
        Frame();
        m_Input.EndTouch(0);
        Wait(2);
    };
    drag(100, 100, 30);    // ignored, because it begins outside the model
    EXPECT_NEAR(yaw(), 0, 0.01);
    // A slow drag turns the model by half a degree per pixel, against the direction of the finger,
    // and it stays there after the release.
    drag(640, 100, 30);
    EXPECT_NEAR(yaw(), -50, 0.01);
    // Without the reset, the 50 degrees from the last drag would be part of the next result.
    scene.GetInSubtree<HbDragRotationInUI>()->Reset();
    drag(640, -300, 5);
    // The fast drag turns the model by 300 / 2 = 150 degrees, and it spins on by 20 / 0.07, about
    // 286. The sum of 436 is 76 after taking off a full turn.
    EXPECT_NEAR(yaw(), 150 + 20 / 0.07 - 360, 0.5);
    Wait(30);
    EXPECT_NEAR(yaw(), 0, 0.1);
}

TEST_F(WidgetsTest, DifficultyStarsShowHalvesAndPanelDepthsShiftTogether)
{
    std::vector<Handle<Sprite>> stars;
    for (int i = 0; i < 4; ++i)
        stars.emplace_back(Make<Sprite>(R"({ "type": "Sprite" })"));
    // The difficulty counts half stars: 5 fills the first two, half fills the third and hides the
    // fourth.
    SetTrackDifficultyIcons(5, stars);
    EXPECT_EQ(std::pair(stars[1]->FillAmount(), stars[2]->FillAmount()), std::pair(1.0f, 0.5f));
    EXPECT_FALSE(stars[3]->Object().IsActive());
    // A name without a sprite of its own falls back to the icon of another track.
    SetMinimapIcon(stars[0].Get(), "Nowhere_Mm");
    EXPECT_EQ(stars[0]->SpriteName(), "J_01_Mm");

    const SceneObject& bar = Make<Panel>(R"({ "name": "TaskBarUI", "type": "Panel", "children":
        [{ "type": "Panel", "m_Depth": 5, "active": false }] })")
                                 .Object();
    EXPECT_EQ(AdjustPanelDepth(&bar, 900), 2);
    EXPECT_EQ(GetHighestPanelDepth(&bar), 900);
    EXPECT_EQ(GetNextUnusedPanelDepth(), 700);
}

TEST_F(WidgetsTest, DisablingAllPanelsKeepsTheRaceScreenVisible)
{
    Make<Label>(R"({ "name": "Menu", "type": "Panel",
                     "children": [{ "name": "Word", "style": "Plain", "m_Text": "menu" }] })");
    Make<Label>(R"({ "name": "@UIIngame", "type": "Panel",
                     "children": [{ "name": "Lap", "style": "Plain", "m_Text": "lap" }] })");
    // Switching panels off spares the one named @UIIngame, so the lap label stays while the menu
    // disappears.
    CheckUIPanel(false);
    EXPECT_TRUE(Play(R"([ { "shown": "Lap" }, { "gone": "Word" } ])"));
    CheckUIPanel(true);
    EXPECT_TRUE(Play(R"([ { "shown": "Lap" }, { "shown": "Word" } ])"));
}

TEST_F(WidgetsTest, AReleaseCountsAsAClickWhereTheFingerIsLifted)
{
    const auto make = [this](const std::string& name, int x) -> ClickCounter&
    {
        return Make<ClickCounter>(R"({ "name": ")" + name +
                                  R"(", "type": "Widget", "position": [)" + std::to_string(x) +
                                  R"(, 0, 0], "components":
            [{ "type": "TouchArea" }, { "type": "MouseClickSender" }, { "type": "ClickCounter" }] })");
    };
    const ClickCounter& left = make("Left", -200);
    const ClickCounter& right = make("Right", 200);
    // The tap gives Left its one click. The drag begins on Left but ends on Right, so it counts
    // for Right alone. The assertion stops the test if the steps fail, as the counts would mean
    // nothing then.
    ASSERT_TRUE(Play(R"([ { "tap": "Left" }, { "drag": "Left", "to": "Right" } ])"));
    EXPECT_EQ(std::pair(left.clicks, right.clicks), std::pair(1, 1));
}

TEST_F(WidgetsTest, OddSizedTexturesAreAlignedToWholePixels)
{
    UITexture2& picture = Make<UITexture2>(R"({ "type": "UITexture2" })");
    picture.SetTexture(std::make_shared<Texture>(101, 50, std::vector<uint8_t>(101 * 50 * 4)));
    picture.MakePixelPerfect();
    // The odd width is rounded up to 102, but the picture still covers 101 units, from -51 to 50.
    // The spare unit is on the right, and flipping moves it to the left, giving -50 to 51.
    EXPECT_EQ(picture.Size(), glm::vec2(102, 50));
    EXPECT_NEAR(picture.ImageEdges().z, 50, 0.02);
    picture.SetFlip(Flip::Horizontally);
    EXPECT_NEAR(picture.ImageEdges().x, -50, 0.02);
    EXPECT_EQ(picture.ImageEdges().z, 51);
}
