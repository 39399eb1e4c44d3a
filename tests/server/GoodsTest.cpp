// Buying, equipping and upgrading items, and opening chests.
#include "server/rules/Chests.h"
#include "tests/server/WebServerFixture.h"

#include <sys/syscall.h>
#include <unistd.h>

// Applies to the whole process, so a test that sets it must put it back to 0 or the tests after it
// would run with a wrong clock.
static std::atomic<int> s_SecondsSetBack;

// Replaces the system's function, to simulate changes to the machine's clock.
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept
{
    // Asks the kernel directly, because calling clock_gettime here would call this function again.
    const long outcome = syscall(SYS_clock_gettime, clock, time);
    // Only the wall clock is shifted. The monotonic clock keeps running evenly, as it does when
    // someone sets a real machine's clock.
    if (clock == CLOCK_REALTIME)
        time->tv_sec -= s_SecondsSetBack;
    return int(outcome);
}

class GoodsTest : public WebServerTest
{
};

TEST_F(GoodsTest, ShopSellsEachThingOnceAndOnlyForGold)
{
    for (const eSHOP_TYPE type : {eSHOP_TYPE::CAR_SET, eSHOP_TYPE::CHARACTER})
    {
        const S_SHOP& offer = FirstOffer(tables, type);
        // One gold too few is refused and the exact price leaves 0. The gold is then refilled, so
        // that the second purchase can fail only because the thing is already owned.
        SetGold(offer.sell_price - 1);
        ExpectRefusal(ERROR_CODE::Shop_4, [&] { return me.Buy(offer); });
        SetGold(offer.sell_price);
        EXPECT_TRUE(me.Buy(offer).data["data"].IsObject());
        EXPECT_EQ(me.Gold(), 0);
        SetGold(offer.sell_price);
        ExpectRefusal(Refusal::AlreadyOwned, [&] { return me.Buy(offer); });
    }
    // Buying a car also adds an equipment set for it, in the same order. The driver adds neither,
    // which leaves two cars: the first one and the bought one.
    EXPECT_EQ(me.Column(INVENTORY, "rca_index"), me.Column(CAR));
    EXPECT_EQ(me.Column(CAR).size(), 2u);

    // Buy chooses the address by product_type, so this sends the index of a driver to the shop for
    // cars.
    S_SHOP driverAsCar = FirstOffer(tables, eSHOP_TYPE::CHARACTER);
    driverAsCar.product_type = int32_t(eSHOP_TYPE::CAR_SET);
    ExpectRefusal(Refusal::NoSuchOffer, [&] { return me.Buy(driverAsCar); });
}

TEST_F(GoodsTest, ItemsOfOtherPlayersCannotBeUsed)
{
    const Guest other = NewGuest();
    // Compared again at the end: refusing a request isn't enough, the other account must also be
    // unchanged.
    const std::string othersAccount = other.Everything();
    const int64_t othersEquipmentSet = other.Column(INVENTORY)[0];
    const std::vector<int64_t> othersChips = other.Column(CHIP);
    ExpectRefusal(Refusal::NotOwned,
                  [&] { return me.Equip(othersEquipmentSet, TIRE, me.Column(TIRE)[0]); });
    for (const eRESOURCE_INDEX kind : {SPOILER, TIRE, CHARACTER})
        ExpectRefusal(Refusal::NotOwned,
                      [&] { return me.Equip(FirstKartSetIndex(), kind, other.Column(kind)[0]); });
    ExpectRefusal(Refusal::NotOwned,
                  [&] { return me.Equip(FirstKartSetIndex(), CHIP_1, othersChips[0]); });
    // The player owns this tire, but the server looks for the index among the spoilers, where it
    // doesn't exist.
    ExpectRefusal(Refusal::NotOwned,
                  [&] { return me.Equip(FirstKartSetIndex(), SPOILER, me.Column(TIRE)[0]); });
    const int64_t first = NewChip(101), second = NewChip(101);
    // Two of the three chips are the player's own, so every chip has to be checked, including the
    // last.
    ExpectRefusal(Refusal::NotOwned, [&] { return me.Upgrade(first, second, othersChips[0]); });
    ExpectRefusal(Refusal::NoSuchChest,
                  [&] { return me.Open(other.Column(CHEST)[0], tables.chests[0].open_cost); });
    EXPECT_EQ(other.Everything(), othersAccount);
}

TEST_F(GoodsTest, ChipFitsOnlyItsSocketAndDestroysTheOneThatWasThere)
{
    const int64_t body =
        me.Buy(FirstOffer(tables, eSHOP_TYPE::CAR_SET)).data["data"]["car"]["index"].WholeNumber();
    const int64_t set = me.Column(INVENTORY).at(1);
    const int64_t old = NewChip(201), better = NewChip(202);
    // Chip 201 belongs in the second socket, so the first one refuses it.
    ExpectRefusal(Refusal::ItemDoesNotFit, [&] { return me.Equip(set, CHIP_1, old); });
    EXPECT_TRUE(me.Equip(set, CHIP_2, old).IsGranted());
    // The chip being fitted is also the one already there. Destroying the previous chip without
    // comparing the two would destroy the chip just requested.
    EXPECT_TRUE(me.Equip(set, CHIP_2, old).IsGranted());    // the same request, arriving twice
    EXPECT_TRUE(OwnGarage().FindItem(CHIP, old));
    // A chip sits in one set at a time; it can't be fitted to a second one while it is in use.
    ExpectRefusal(Refusal::ItemDoesNotFit,
                  [&] { return me.Equip(FirstKartSetIndex(), CHIP_2, old); });

    EXPECT_TRUE(me.Equip(set, CHIP_2, better).IsGranted());
    EXPECT_EQ(me.Column(INVENTORY, "rchi_index_2"), (std::vector<int64_t>{0, better}));
    EXPECT_FALSE(OwnGarage().FindItem(CHIP, old));

    // With the kind INVENTORY the request chooses the set to drive with, and the car must be the
    // one that belongs to that set.
    ExpectRefusal(Refusal::ItemDoesNotFit,
                  [&] { return me.Equip(FirstKartSetIndex(), INVENTORY, body); });
    EXPECT_TRUE(me.Equip(set, INVENTORY, body).IsGranted());
    EXPECT_EQ(me.Table(ACCOUNT_STATS)["use_inventory"].WholeNumber(), set);
}

TEST_F(GoodsTest, ThreeIdenticalUnusedChipsUpgradeToOne)
{
    tables.chipUpgrades = {{.i_Grade = 1, .i_IsUse = 1, .i_UpgradeCostValue = 70}};
    const int64_t a = NewChip(101), b = NewChip(101), fitted = NewChip(101);
    me.Equip(FirstKartSetIndex(), CHIP_1, fitted);
    // The same chip given twice would otherwise count as two.
    ExpectRefusal(Refusal::NotOwned, [&] { return me.Upgrade(a, b, a); });
    // A fitted chip, one of another grade and one for another socket are each refused beside two
    // good ones.
    for (const int64_t unlike : {fitted, NewChip(102), NewChip(201)})
        ExpectRefusal(Refusal::ItemDoesNotFit, [&] { return me.Upgrade(a, b, unlike); });
    SetGold(69);
    // The third chip is made in the capture, so it exists before the request is tried and isn't
    // made again by running the lambda.
    ExpectRefusal(Refusal::TooPoorToUpgrade, [&, c = NewChip(101)] { return me.Upgrade(a, b, c); });

    // At a rate of 0 the player gets a chip of the same kind back, at 100 the next one. The answer
    // says is_success in both cases, so only cchi_index tells them apart.
    for (const auto& [rate, result] : {std::pair(0.0f, 201), std::pair(100.0f, 202)})
    {
        tables.chipUpgrades[0].f_UpgradeRate = rate;
        SetGold(70);
        // Read before the three chips are made. The final list must be this one plus the result,
        // which proves that all three were used up.
        std::vector<int64_t> expected = me.Column(CHIP);
        const Answer answer = me.Upgrade(NewChip(201), NewChip(201), NewChip(201));
        EXPECT_TRUE(answer.data["is_success"].Bool());
        EXPECT_EQ(answer.data["cchi_index"].WholeNumber(), result);
        expected.push_back(answer.data["rchi_index"].WholeNumber());
        EXPECT_EQ(me.Column(CHIP), expected);
        EXPECT_EQ(me.Gold(), 0);
    }
}

TEST_F(GoodsTest, ChestsNeverCostMoreThanOfferedOrTheirCurrentPrice)
{
    tables.raceChests = {{1, 1}};
    S_CHEST& data = tables.chests[0];
    // The price falls with the time left. After 180,000 of 360,000 s, half of the 30 gold is still
    // due, so 15.
    data.timer = 360'000;
    data.open_cost = 30;
    data.get_gold = "5:5";
    const auto win = [&]
    {
        RaceAlone();
        return me.Post("/api/resource/reward").data["reward_chest"]["rche_index"].WholeNumber();
    };
    const int64_t waiting = win(), ready = win(), almostReady = win();
    store.Skip(180'000s);

    SetGold(14);
    // 14 is below the current price and 31 above the full one. 20 is an acceptable offer, but the
    // player has only 14 gold and needs 15.
    ExpectRefusal(Refusal::WrongPrice, [&] { return me.Open(waiting, 14); });
    ExpectRefusal(Refusal::WrongPrice, [&] { return me.Open(waiting, 31); });
    ExpectRefusal(Refusal::TooPoorToOpen, [&] { return me.Open(waiting, 20); });
    ExpectRefusal(
        Refusal::Malformed, [&] { return me.Open(waiting, -5); }, 400);
    SetGold(15);
    // The game offers 16, perhaps worked out a little earlier, but pays the current 15. The 5 gold
    // left are those from the chest.
    EXPECT_TRUE(me.Open(waiting, 16).IsGranted());
    EXPECT_EQ(me.Gold(), 5);
    ExpectRefusal(Refusal::NoSuchChest, [&] { return me.Open(waiting, 16); });
    EXPECT_EQ(me.Table(ACCOUNT_STATS)["rche_index_2"].Text(), "0:0");

    // 1000 s remain. By proportion that is less than one gold, yet the chest isn't free.
    store.Skip(179'000s);
    ExpectRefusal(Refusal::WrongPrice, [&] { return me.Open(ready, 0); });
    // Now 3 s remain, few enough for an offer of 0 to be accepted.
    store.Skip(997s);
    EXPECT_TRUE(me.Open(almostReady, 0).IsGranted()) << "the game's clock may be slightly ahead";
    store.Skip(3s);
    // A ready chest costs nothing even if the game still offers the full price.
    EXPECT_TRUE(me.Open(ready, 30).IsGranted());
    EXPECT_EQ(me.Gold(), 5 + 5 + 5) << "both chests were free";
}

TEST_F(GoodsTest, ReadyChestOpensAlsoAfterTheMachinesClockWasSetBack)
{
    store.Skip(std::chrono::seconds(Find(tables.chests, tables.gifts.chest)->timer));
    // Going by the wall clock alone, the chest would now seem to need another hour.
    s_SecondsSetBack = 3600;
    EXPECT_TRUE(me.Open(me.Column(CHEST).at(0), 0).IsGranted());
    s_SecondsSetBack = 0;
}

TEST_F(GoodsTest, NoChestTakesLongerThanItsTimerAfterTheMachinesClockWasAhead)
{
    const int64_t chest = me.Column(CHEST).at(0);
    const std::chrono::seconds timer(Find(tables.chests, tables.gifts.chest)->timer);
    // Starting a store on the same folder with the clock five hours back is like having made the
    // chest while the clock was five hours ahead. The wait may then start again, but must not
    // exceed the timer.
    s_SecondsSetBack = 5 * 3600;
    Store restarted(folder);
    s_SecondsSetBack = 0;
    // Calls the rules directly, so that they work on the restarted store.
    const auto openFor = [&](int64_t cost) { Chests(restarted, me.uuid).Open(chest, cost); };
    restarted.Skip(timer - 60s);
    EXPECT_THROW(openFor(0), Refusal);
    restarted.Skip(60s);
    EXPECT_NO_THROW(openFor(0));
}

// The game adds the listed rewards to its own totals, which must then match the server's.
TEST_F(GoodsTest, ChestsListAllThatTheyGiveAndNothingTwice)
{
    // Raises the chances, so that 150 chests are enough to give out every car, spoiler and driver.
    for (S_CHEST_UNIT& unit : tables.chestUnits)
        unit.rate = 50;
    const std::pair<const char*, eRESOURCE_INDEX> kinds[] = {{"car_set", CAR},
                                                             {"spoiler", SPOILER},
                                                             {"tire", TIRE},
                                                             {"character", CHARACTER},
                                                             {"chip", CHIP}};
    std::map<eRESOURCE_INDEX, std::vector<int64_t>> owned;
    for (const auto& [member, kind] : kinds)
        owned[kind] = me.Column(kind);
    int64_t gold = me.Gold();

    for (int i = 0; i < 150; ++i)
    {
        // Added straight to the garage, going through the chest types in turn.
        const int64_t chest =
            OwnGarage().Add(CHEST, tables.chests[i % tables.chests.size()].index).index;
        const engine::Json list = me.Open(chest, 0).data["chest_open_data"]["list"];
        ASSERT_TRUE(list.Size() >= 1 && list.Size() <= 5) << list.Write();
        for (size_t k = 0; k < list.Size(); ++k)
        {
            gold += list.At(k)["goods"]["gold"].WholeNumber();
            for (const auto& [member, kind] : kinds)
                if (list.At(k)[member].IsObject())
                    owned[kind].push_back(list.At(k)[member]["index"].WholeNumber());
        }
    }
    EXPECT_EQ(me.Gold(), gold);
    for (const auto& [member, kind] : kinds)
        EXPECT_EQ(me.Column(kind), owned[kind]) << member;
    // Exactly as many as the tables hold: everything was won, and nothing was given a second time
    // however many chests followed.
    EXPECT_EQ(owned[CAR].size(), tables.cars.size());
    EXPECT_EQ(owned[SPOILER].size(), tables.spoilers.size());
    EXPECT_EQ(owned[CHARACTER].size(), tables.characters.size());
    EXPECT_EQ(me.Column(INVENTORY, "rca_index"), owned[CAR]);
}

TEST_F(GoodsTest, CouponGivesEachAccountOneChest)
{
    const std::string serial = tables.coupons.at(0).serial;
    ExpectRefusal(Refusal::NoSuchCoupon, [&] { return me.UseCoupon(serial + "X"); });
    const engine::Json chest = me.UseCoupon(serial).data["chest"];
    EXPECT_EQ(Find(tables.chests, chest["cche_index"].WholeNumber())->type, 9);
    // Until the chest is opened, repeating the request returns the same chest, so an answer lost
    // on the way costs the player nothing. After that the coupon counts as used, but only for this
    // account.
    EXPECT_EQ(me.UseCoupon(serial).data["chest"].Write(), chest.Write());
    EXPECT_TRUE(me.Open(chest["index"].WholeNumber(), 0).IsGranted());
    ExpectRefusal(Refusal::CouponUsed, [&] { return me.UseCoupon(serial); });
    EXPECT_TRUE(NewGuest().UseCoupon(serial).IsGranted());
}

TEST_F(GoodsTest, FailureInTheMiddleOfAPurchaseUndoesIt)
{
    // Makes one insert within the purchase fail. FAIL keeps the changes made before it and leaves
    // the transaction open, so undoing them is up to the server. A temporary trigger exists only
    // on the connection that created it, hence the use of the store's own database.
    store.database.Run("CREATE TEMP TRIGGER full_disk BEFORE INSERT ON fittings BEGIN SELECT "
                       "RAISE(FAIL, 'full'); END");
    ExpectRefusal(
        Refusal::ServerFailed, [&] { return me.Buy(FirstOffer(tables, eSHOP_TYPE::CAR_SET)); },
        500);
}
