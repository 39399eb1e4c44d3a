/*
 * Checks a button that is called anew in each frame, with touches fed through Input, and the
 * splitting of tagged text into lines of coloured pieces.
 */
#include "engine/input/ImmediateUi.h"

#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/render/Screen.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(ImmediateUi, AButtonIsPressedByAFingerThatGoesDownAndUpOnIt)
{
    // The button's y starts at the top, the finger's at the bottom.
    const glm::vec2 on(50, 700), off(50, 20);
    // The screen is 720 high, so a finger at y 700 is 20 below the top, inside the button's 10 to
    // 30. At y 20 it is 700 below the top.
    for (const auto& [down, up, presses] : {std::tuple(on, on, 1), {on, off, 0}, {off, on, 0}})
    {
        World world;
        Input input(world);
        Screen::SetSize(1280, 720);
        int count = 0;
        world.AddPhaseCallback(Phase::Tweens,
                               [&] {
                                   // Adds up over the frames, so a press reported twice would fail
                                   // too.
                                   count += ImmediateUi::Button({10, 10, 100, 20}, "Go");
                               });
        world.RunSeconds(0.05);
        input.BeginTouch(0, down);
        world.RunSeconds(0.05);
        input.MoveTouch(0, up);
        input.EndTouch(0);
        world.RunSeconds(0.1);
        EXPECT_EQ(count, presses);
    }
}

TEST(ImmediateUi, ColourTagsEndWithTheirLineAndLongWordsAreWrapped)
{
    const ImmediateStyle style{.wraps = true, .colour = {1, 1, 1, 1}};
    const auto lines =
        ImmediateUi::LayOut("a<color=yellow>b</color>c<color=red>d\ne<color=\n", style, 500);
    // The line break after the last tag opens no third line.
    ASSERT_EQ(lines.size(), 2u);
    ASSERT_EQ(lines[0].size(), 4u);
    EXPECT_EQ(lines[0][1].colour, (Colour{1, 1, 0, 1}));
    EXPECT_EQ(lines[0][2].colour, style.colour);
    // The red of "d" ended with its line, and the unfinished tag stays as text.
    EXPECT_EQ(lines[1][0].text, "e<color=");
    EXPECT_EQ(lines[1][0].colour, style.colour);

    // There is no space to break at, so the word itself must be split.
    EXPECT_GT(ImmediateUi::LayOut(std::string(100, 'W'), style, 200).size(), 4u);
}
