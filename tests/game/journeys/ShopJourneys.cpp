/*
 * Buys and opens things in the shop by script, with gold, prices and chests fixed through the
 * server's tables. The constructor sets common values, which a test may override before it starts
 * a game.
 */
#include "tests/game/journeys/Journey.h"

class ShopJourney : public Journey
{
protected:
    ShopJourney()
    {
        SetColumn("Server/gifts", "gold", "1500");
        SetColumn("Server/gifts", "chest", "1");
        SetColumn("Server/chest", "get_gold", "500:500");
        // Has to follow the line above, which sets all rows and would overwrite this one.
        SetColumn("Server/chest", "get_gold", "100:100", "1");
        SetColumn("Server/chest", "open_cost", "60", "1");
    }
};

TEST_F(ShopJourney, BoughtKartAndDriverAreUsedInSingleAndLeagueRaces)
{
    m_Settings.race_track = OneLapTrack;
    m_Settings.retire_seconds = 3;
    SetColumn("Server/map", "lap_count", "1");
    SetColumn("Server/gifts", "gold", "2000");
    // 2000 gold covers 1102 and 602 together, at 1800, but not 1102 and 603, at 2600.
    for (const auto& [row, price] : {std::pair("1102", "1000"), {"602", "800"}, {"603", "1600"}})
        SetColumn("Server/shop", "sell_price", price, row);
    Game& game = Start("shop_purchases");
    ASSERT_TRUE(Ends(game, {"own kart:"}));

    int races = 0;
    for (const std::string& line : game.All(""))
        if (line.starts_with("own kart:"))
        {
            ++races;
            for (const char* const model : {"BodyWedge", "SpoilerWedge", "Panda"})
                EXPECT_NE(line.find(model), line.npos) << line;
        }
    // Without this count, the test would pass if no kart had been logged.
    EXPECT_EQ(races, 2);
}

TEST_F(ShopJourney, AWaitingChestIsOpenedForGold)
{
    SetColumn("Server/chest", "timer", "80000", "1");
    EXPECT_TRUE(Play("shop_waiting_chest"));
}

TEST_F(ShopJourney, AReadyChestIsOpenedForFree)
{
    SetColumn("Server/chest", "timer", "0", "1");
    EXPECT_TRUE(Play("shop_ready_chest"));
}

TEST_F(ShopJourney, ACouponFromTheNewsWorksOnlyOnce)
{
    EXPECT_TRUE(Play("shop_coupon"));
}
