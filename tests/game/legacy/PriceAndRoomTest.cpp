/*
 * Checks how prices convert, add and subtract across currencies, and how a room looks up its laps,
 * track modes and rank list. Both tests change state step by step, so their checks depend on
 * order: the price table relies on ratios fixed by the first lines, and the room test loads the
 * item database before asking for track modes.
 */
#include "game/legacy/HbPrice.h"
#include "game/legacy/HbRoomData.h"
#include "tests/game/legacy/SmallCatalogue.h"

using namespace game;
using LwGoodsType::CASH, LwGoodsType::COUPON, LwGoodsType::ENERGY, LwGoodsType::GAMEMONEY;

namespace
{
using LegacyPrice = SmallCatalogue;
using LegacyRoom = SmallCatalogue;

HbPrice Changed(HbPrice price, LwGoodsType type, bool isForWaitingTime)
{
    price.ChangePriceType(type, isForWaitingTime);
    return price;
}
}    // namespace

// A single test, because the ratios are global to the process.
TEST_F(LegacyPrice, ConvertsAddsAndSubtracts)
{
    // A time ratio of 0 turns the price into 0 instead of dividing by it. The other ratio has no
    // row yet and becomes 800, which then stays: the 1 set below has no effect, while the 60 does.
    SetRows(m_Tables.IfConstValueInfo, {"ExchangeGameMoneyToCashStarRateForTime\t0"});
    EXPECT_EQ(Changed(HbPrice(500), CASH, true).Value(), 0);
    EXPECT_EQ(HbPrice::GetExchangeRatio(), 800);
    ForgetTables();
    SetRows(m_Tables.IfConstValueInfo,
            {"ExchangeGameMoneyToCashStarRateForTime\t60", "ExchangeGameMoneyToCashStarRate\t1"});

    const HbPrice twoCash(CASH, 2), coupons(COUPON, 3), maxCash(CASH, INT32_MAX);
    const std::optional<HbPrice> absent;
    HbPrice kept = coupons, set = twoCash;
    kept.SetPrice(9);
    // A coupon amount doesn't turn a cash price into coupons, so the 7 set next is cash.
    set.SetPrice(COUPON, 5);
    set.SetPrice(7);
    // Mixed currencies meet in game money: 2 * 800 + 500 = 2100. Differences stop at 0 and sums at
    // INT32_MAX. Conversion drops the fraction, so 1999 / 800 gives 2 and -1999 / 60 gives -33. If
    // the left operand is absent, the right one comes back without a change of sign: 3, not -3.
    const std::tuple<HbPrice, LwGoodsType, int32_t> cases[] = {
        {twoCash + HbPrice(500), GAMEMONEY, 2100},
        {HbPrice(500) - twoCash, GAMEMONEY, 0},
        {twoCash - HbPrice(500), GAMEMONEY, 1100},
        {twoCash + twoCash, CASH, 4},
        {twoCash - maxCash, CASH, 0},
        {coupons + coupons, GAMEMONEY, 0},
        {absent - coupons, COUPON, 3},
        {twoCash - absent, CASH, 2},
        {absent + absent, GAMEMONEY, 0},
        {maxCash + twoCash, CASH, INT32_MAX},
        {maxCash + HbPrice(1), GAMEMONEY, INT32_MAX},
        {Changed(HbPrice(1999), CASH, false), CASH, 2},
        {Changed(HbPrice(-1999), CASH, true), CASH, -33},
        {Changed(twoCash, ENERGY, true), ENERGY, 120},
        {Changed(maxCash, CASH, false), CASH, INT32_MAX},
        {kept, COUPON, 3},
        {set, CASH, 7}};
    for (const auto& each : cases)
    {
        const auto& [price, type, value] = each;
        EXPECT_EQ(std::pair(price.GetPriceType(), price.Value()), std::pair(type, value))
            << &each - cases;
    }
    EXPECT_EQ(maxCash.GetExchangeGameMoneyValue(false), INT32_MAX);
}

TEST_F(LegacyRoom, KnowsItsTracksTheirModesAndItsRanks)
{
    HbItemDB::Instance().Load();
    HbRoomData room = HbRoomData::CreateDefaultRoomData();
    EXPECT_TRUE(room.GetTrackMaxLapCount() == 0 && room.GetTrackIDList().empty());
    room.m_TrackInfoArray =
        LwNetClass::ArrayOf<LwNetClass::LwTrackInfo>({{RandomTrack, 1}, {SpeedTrack, 3}, {5, 2}});
    EXPECT_EQ(room.GetTrackMaxLapCount(), 0);
    room.m_TrackID = SpeedTrack;
    EXPECT_EQ(room.GetTrackMaxLapCount(), 3);
    EXPECT_EQ(room.GetTrackIDList(), (std::vector<int32_t>{SpeedTrack, 5}));

    const std::tuple<int32_t, PLAY_MODE, eGameMode, bool> cases[] = {
        {SpeedTrack, PLAY_MODE::FRIEND, eGameMode::SPEED, true},
        {RandomTrack, PLAY_MODE::LEAGUE, eGameMode::LEAGUE_ITEM, true},
        {5, PLAY_MODE::FRIEND, eGameMode::ITEM, false},
        {SpeedTrack, PLAY_MODE::DAILY, eGameMode::DAILYTRACK_SPEED, false},
        {SpeedTrack, PLAY_MODE::EVENT, eGameMode::EVENT_GOODS_TRACK, false},
        {SpeedTrack, PLAY_MODE::TIMEATTACK, eGameMode::ITEM, false}};
    for (const auto& [track, play, mode, isSpeedMode] : cases)
    {
        EXPECT_EQ(HbRoomData::GetGameModeOfCurrentTrack(track, play), mode);
        // The flag takes no track, so it is read right after the call above. It doesn't follow
        // from the mode alone: LEAGUE_ITEM expects true, ITEM false.
        EXPECT_EQ(HbRoomData::GetIsSpeed(), isSpeedMode);
    }

    std::vector<std::string> names;
    std::vector<float> times;
    room.SetTimeAttackRecordRankList(std::vector<std::string>{"Fox"}, std::nullopt);
    // Both lists are needed; until then the output is three blank entries. An absent argument
    // keeps the stored list, so Fox survives the next call.
    EXPECT_FALSE(room.GetTimeAttackRecordRankList(names, times));
    EXPECT_TRUE(names == std::vector<std::string>(3) && times == std::vector<float>(3));
    room.SetTimeAttackRecordRankList(std::nullopt, std::vector{61.5f});
    EXPECT_TRUE(room.GetTimeAttackRecordRankList(names, times));
    EXPECT_TRUE(names.at(0) == "Fox" && times.at(0) == 61.5f);
}
