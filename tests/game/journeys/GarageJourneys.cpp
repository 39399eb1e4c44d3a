/*
 * Plays the chip script with seven gifted chips and an upgrade rate of 100.
 */
#include "tests/game/journeys/Journey.h"

TEST_F(Journey, ChipsAreUpgradedFittedAndReplaced)
{
    SetColumn("Server/gifts", "chip_count", "7");
    SetColumn("Tables/cs_Equip_setting", "f_UpgradeRate", "100");
    EXPECT_TRUE(Play("chips"));
}
