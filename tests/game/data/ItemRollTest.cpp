/*
 * Covers the weighted draw of items. The fixture registers one table, Create selects the rows of a
 * game mode, and GetSkill adds up the weights of the rows for a rank until they reach the drawn
 * number. Create has to run before GetSkill, and calling it again replaces the selection.
 */
#include "game/data/tables/YxCSVRandomBoxItemList.h"

#include <gtest/gtest.h>

using namespace game;

namespace
{
// These values aren't those of the GameMode column: Standalone draws from the rows marked 2, Item
// and ItemTeam from those marked 1, and TimeAttack finds none.
constexpr eGameMode Standalone{0}, Item{1}, ItemTeam{3}, TimeAttack{6};

class ItemRoll : public testing::Test
{
protected:
    ItemRoll()
    {
        boxes.RegisterData("boxes", "GameMode\tSkillID\tRank\tRate\tDistance\tRateRevision\n"
                                    "2\t10\t1\t0\t100\t60\n"
                                    "2\t11\t1\t40\t100\t40\n"
                                    "2\t12\t2\t100\t100\t0\n"
                                    "2\t13\t1\t60\t100\t0\n"
                                    "1\t14\t1\t50\t100\t50\n"
                                    "0\t15\t1\t100\t100\t100\n");
    }

    YxCSVRandomBoxItemList boxes;
};
}    // namespace

TEST_F(ItemRoll, DrawPicksByWeight)
{
    boxes.Create(Standalone);
    // For rank 1 the weights are 0, 40 and 60, so draws up to 40 give skill 11 and 41 to 100 give
    // 13. Beyond Distance, RateRevision replaces Rate: the weights become 60, 40 and 0, and skill
    // 12 can't be drawn at all. In the leader's team Rate stays in force.
    const struct
    {
        int draw, rank;
        float distance;
        bool isInLeadersTeam;
        int skill;
    } cases[] = {
        {0, 1, 0, false, 11},    // rows without weight are never drawn
        {40, 1, 0, false, 11},  {41, 1, 0, false, 13},   {100, 1, 0, false, 13},
        {0, 1, 100, false, 11},    // at 100 m, RateRevision doesn't apply yet
        {0, 1, 101, false, 10}, {61, 1, 101, false, 11}, {0, 1, 101, true, 11},
        {50, 2, 0, false, 12},  {50, 2, 101, false, -1}, {50, 3, 0, false, -1},
    };
    for (const auto& each : cases)
        EXPECT_EQ(boxes.GetSkill(each.draw, each.rank, each.distance, each.isInLeadersTeam),
                  each.skill)
            << "draw " << each.draw << ", rank " << each.rank << ", distance " << each.distance;
}

TEST_F(ItemRoll, OnlyRowsOfTheCurrentGameModeAreDrawn)
{
    boxes.Create(Standalone);
    boxes.Create(Item);
    EXPECT_EQ(boxes.GetSkill(50, 1, 0, false), 14);
    // The only row has weight 50, so 51 lies beyond the total.
    EXPECT_EQ(boxes.GetSkill(51, 1, 0, false), YxCSVRandomBoxItemList::NoItem);
    boxes.Create(ItemTeam);
    EXPECT_EQ(boxes.GetSkill(50, 1, 0, false), 14);
    boxes.Create(TimeAttack);
    EXPECT_EQ(boxes.GetSkill(0, 1, 0, false), YxCSVRandomBoxItemList::NoItem);
}
