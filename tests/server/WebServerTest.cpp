// The rules, asked without sockets: these tests can turn the clock and change the tables.
#include "server/web/WebServer.h"

#include "engine/base/Log.h"
#include "server/rules/Accounts.h"
#include "server/rules/Elo.h"
#include "server/rules/Garage.h"
#include "server/rules/TimeAttack.h"
#include "server/web/CentreServer.h"
#include "tests/server/Guest.h"

#include <gtest/gtest.h>
#include <set>

using namespace server;
using namespace std::chrono_literals;
using engine::Format;
using enum eRESOURCE_INDEX;

namespace
{
class WebServerTest : public testing::Test
{
protected:
    WebServerTest()
    {
        store.database.Run("PRAGMA synchronous = OFF");
        store.random.Seed(7);
        tables.chips = {};
        for (const int socket : {1, 2})
            for (const int grade : {1, 2})
                tables.chips.push_back({.index = 100 * socket + grade,
                                        .is_use = 1,
                                        .grade = grade,
                                        .slot_type = socket});
    }

    Guest NewGuest()
    {
        return {settings, [this](const HttpRequest& request) { return web.Answer(request); }};
    }
    Garage Own() { return {store, me.uuid}; }
    int64_t NewChip(int32_t dataIndex) { return Own().Add(CHIP, dataIndex).index; }
    int64_t FirstSet() { return me.Column(INVENTORY).front(); }
    void SetGold(int32_t gold) { Own().Earn(gold - Own().Balance().gold); }

    uint64_t RaceAlone(League league = League::Speed)
    {
        Leagues(store).RecordRace({++lastRace, league, {{.uuid = me.uuid}}});
        return lastRace;
    }

    void ExpectRefusal(ERROR_CODE code, const std::function<Answer()>& request, int status = 200)
    {
        const std::string before = me.Everything();
        const Answer answer = request();
        EXPECT_EQ(engine::EnumName(answer.code), engine::EnumName(code)) << answer.text;
        EXPECT_EQ(answer.status, status) << answer.text;
        EXPECT_EQ(answer.data.Write(), R"({"is_success":false})");
        EXPECT_EQ(me.Everything(), before) << answer.text;
    }

    engine::LogCapture log;
    game::ServerSettings settings = game::ServerSettings::Read().value();
    Store store{NewFolder()};
    Tables& tables = store.tables;
    WebServer web{store, settings};
    Guest me = NewGuest();
    uint64_t lastRace = 1ull << 63;
};
}    // namespace

TEST_F(WebServerTest, FrontServerNamesItselfAsTheCallerDid)
{
    const auto ask = [&](const char* host)
    {
        HttpRequest request = me.RequestTo("/api/temp/getFrontServer", "{}");
        request.headers["host"] = host;
        return me.Send(request).data["info"];
    };
    EXPECT_EQ(ask("localhost:4711")["route_front_server_ip"].Text(), "localhost:4711");
    EXPECT_EQ(ask("localhost:4711")["external_binding_ip"].Text(), "localhost");
    EXPECT_EQ(ask("[::1]:4711")["external_binding_ip"].Text(), "::1");
    EXPECT_TRUE(ask("localhost/elsewhere").IsAbsent());
    EXPECT_EQ(ask("localhost")["status"].WholeNumber(), 1);
    settings.is_open = false;
    EXPECT_EQ(ask("localhost")["status"].Write(), "0");
}

TEST_F(WebServerTest, NewAccountHasItsGiftsInUseAndGetsThemOnce)
{
    const engine::Json stats = me.Table(ACCOUNT_STATS);
    const engine::Json set = me.Table(INVENTORY).At(0);
    EXPECT_EQ(stats["use_inventory"].WholeNumber(), set["index"].WholeNumber());
    EXPECT_EQ(me.Column(CHARACTER), std::vector{stats["use_character"].WholeNumber()});
    EXPECT_EQ(me.Column(CAR), std::vector{set["rca_index"].WholeNumber()});
    EXPECT_EQ(me.Column(SPOILER), std::vector{set["rsp_index"].WholeNumber()});
    EXPECT_EQ(me.Column(TIRE), std::vector{set["rti_index"].WholeNumber()});
    EXPECT_EQ(me.Column(CHIP, "cchi_index"), std::vector<int64_t>(3, tables.gifts.chip));
    EXPECT_EQ(stats["rche_index_1"].Text(), Format("{0}:0", me.Column(CHEST).at(0)));
    EXPECT_GE(me.Gold(), FirstOffer(tables, eSHOP_TYPE::CAR_SET).sell_price);

    const std::string before = me.Everything();
    me.SignIn("");
    EXPECT_EQ(me.Everything(), before);
}

TEST_F(WebServerTest, EveryTableComesWithItsList)
{
    const std::pair<int, const char*> names[] = {
        {12, "car"},    {10, "character"}, {13, "spoiler"},    {14, "tire"},       {15, "car_set"},
        {16, "paint"},  {17, "skill"},     {18, "level"},      {19, "chip"},       {20, "map"},
        {21, "league"}, {22, "chest"},     {23, "chest_unit"}, {24, "shop"},       {26, "pet"},
        {28, "topic"},  {81, "channel"},   {82, "counrty"},    {84, "league_open"}};
    const auto ask = [&](int key) {
        return me.Post("/maintenance/command/data", me.Ciphered({{"key", key}}));
    };
    for (const auto& [key, name] : names)
        EXPECT_TRUE(ask(key).data["const_data"][name].IsList()) << name;
    EXPECT_EQ(ask(21).data["const_data"]["league"].At(8)["class"].WholeNumber(), 9);
    EXPECT_EQ(ask(80).code, Refusal::Malformed);    // the coupons
    EXPECT_TRUE(me.Table(PAINT).IsList());
}

TEST_F(WebServerTest, KeyClientIdSessionAndPasswordAreChecked)
{
    const std::string purchase =
        me.Ciphered({{"shop_index", FirstOffer(tables, eSHOP_TYPE::CAR_SET).index}});
    for (const char* header : {"publisher-private-key", "client-game-id", "cookie"})
    {
        HttpRequest request = me.RequestTo("/api/shop/car_set", purchase);
        request.headers[header] += "0";
        ExpectRefusal(
            Refusal::NotSignedIn, [&] { return me.Send(request); }, 401);
        request.headers.erase(header);
        ExpectRefusal(
            Refusal::NotSignedIn, [&] { return me.Send(request); }, 401);
    }
    for (const std::string& body :
         {me.Ciphered({{"user_id", me.userId}, {"password", "0"}}),
          me.Ciphered({{"user_id", "' OR 1 --"}, {"password", settings.password}})})
        ExpectRefusal(
            Refusal::NotSignedIn, [&] { return me.Post("/api/auth/signin", body); }, 401);

    settings.white_list = {"somebody else"};
    EXPECT_TRUE(me.SignIn("").IsGranted()) << "guests have no white list";
    settings.use_sdk = true;
    EXPECT_EQ(me.SignIn("").status, 401);
    settings.white_list.push_back(me.userId);
    EXPECT_TRUE(me.SignIn("").IsGranted());

    const Guest earlier = me;
    me.SignIn("");
    EXPECT_TRUE(me.Post("/api/auth/logout", " ").IsGranted());
    EXPECT_EQ(me.Post("/api/auth/goods").status, 401);
    EXPECT_FALSE(Accounts(store).WhoseSession(me.sessionId));
    EXPECT_EQ(Accounts(store).WhoseSession(earlier.sessionId).value().uuid, me.uuid);
}

TEST_F(WebServerTest, TokenLeadsToOneAccountAndNobodyLearnsAnothersId)
{
    const auto validate = [&](const char* token)
    {
        return me
            .Post("/yx_platform/auth/validation",
                  Format(R"({{"oid_token":"{0}","device_id":""}})", token))
            .data["value"]["data"];
    };
    EXPECT_NE(validate("one")["userid"].Text(), validate("two")["userid"].Text());
    EXPECT_EQ(validate("one").Write(), validate("one").Write());

    Guest named = me;
    named.userId = validate("one")["userid"].Text();
    named.SignIn(validate("one")["nickname"].Text());
    const Answer names =
        named.Post("/api/auth/getUserSimpleInfo",
                   Format(R"({{"uuid_array":[{0},{1},{0},999]}})", me.uuid, named.uuid));
    const engine::Json list = names.data["user_simple_info"];
    ASSERT_EQ(list.Size(), 2u);
    EXPECT_EQ(list.At(0)["nick_name"].Write(), R"("")");
    EXPECT_EQ(list.At(1)["nick_name"].Text(), validate("one")["nickname"].Text());
    EXPECT_EQ((names.text + named.Post("/api/ranking/get").text).find(me.userId.substr(0, 12)),
              std::string::npos);
}

TEST_F(WebServerTest, ShopSellsEachThingOnceAndOnlyForGold)
{
    for (const eSHOP_TYPE type : {eSHOP_TYPE::CAR_SET, eSHOP_TYPE::CHARACTER})
    {
        const S_SHOP& offer = FirstOffer(tables, type);
        SetGold(offer.sell_price - 1);
        ExpectRefusal(ERROR_CODE::Shop_4, [&] { return me.Buy(offer); });
        SetGold(offer.sell_price);
        EXPECT_TRUE(me.Buy(offer).data["data"].IsObject());
        EXPECT_EQ(me.Gold(), 0);
        SetGold(offer.sell_price);
        ExpectRefusal(Refusal::AlreadyOwned, [&] { return me.Buy(offer); });
    }
    EXPECT_EQ(me.Column(INVENTORY, "rca_index"), me.Column(CAR));
    EXPECT_EQ(me.Column(CAR).size(), 2u);

    S_SHOP driverAsCar = FirstOffer(tables, eSHOP_TYPE::CHARACTER);
    driverAsCar.product_type = int32_t(eSHOP_TYPE::CAR_SET);
    ExpectRefusal(Refusal::NoSuchOffer, [&] { return me.Buy(driverAsCar); });
}

TEST_F(WebServerTest, EveryIndexMustBeTheCallersOwn)
{
    const Guest other = NewGuest();
    const std::string his = other.Everything();
    const int64_t hisSet = other.Column(INVENTORY)[0];
    const std::vector<int64_t> hisChips = other.Column(CHIP);
    ExpectRefusal(Refusal::NotOwned, [&] { return me.Equip(hisSet, TIRE, me.Column(TIRE)[0]); });
    for (const eRESOURCE_INDEX kind : {SPOILER, TIRE, CHARACTER})
        ExpectRefusal(Refusal::NotOwned,
                      [&] { return me.Equip(FirstSet(), kind, other.Column(kind)[0]); });
    ExpectRefusal(Refusal::NotOwned, [&] { return me.Equip(FirstSet(), CHIP_1, hisChips[0]); });
    ExpectRefusal(Refusal::NotOwned,
                  [&] { return me.Equip(FirstSet(), SPOILER, me.Column(TIRE)[0]); });
    const int64_t first = NewChip(101), second = NewChip(101);
    ExpectRefusal(Refusal::NotOwned, [&] { return me.Upgrade(first, second, hisChips[0]); });
    ExpectRefusal(Refusal::NoSuchChest,
                  [&] { return me.Open(other.Column(CHEST)[0], tables.chests[0].open_cost); });
    EXPECT_EQ(other.Everything(), his);
}

TEST_F(WebServerTest, ChipFitsOnlyItsSocketAndDestroysTheOneThatWasThere)
{
    const int64_t body =
        me.Buy(FirstOffer(tables, eSHOP_TYPE::CAR_SET)).data["data"]["car"]["index"].WholeNumber();
    const int64_t set = me.Column(INVENTORY).at(1);
    const int64_t old = NewChip(201), better = NewChip(202);
    ExpectRefusal(Refusal::DoesNotFit, [&] { return me.Equip(set, CHIP_1, old); });
    EXPECT_TRUE(me.Equip(set, CHIP_2, old).IsGranted());
    EXPECT_TRUE(me.Equip(set, CHIP_2, old).IsGranted());    // the same request, arriving twice
    EXPECT_TRUE(Own().FindItem(CHIP, old));
    ExpectRefusal(Refusal::DoesNotFit, [&] { return me.Equip(FirstSet(), CHIP_2, old); });

    EXPECT_TRUE(me.Equip(set, CHIP_2, better).IsGranted());
    EXPECT_EQ(me.Column(INVENTORY, "rchi_index_2"), (std::vector<int64_t>{0, better}));
    EXPECT_FALSE(Own().FindItem(CHIP, old));

    ExpectRefusal(Refusal::DoesNotFit, [&] { return me.Equip(FirstSet(), INVENTORY, body); });
    EXPECT_TRUE(me.Equip(set, INVENTORY, body).IsGranted());
    EXPECT_EQ(me.Table(ACCOUNT_STATS)["use_inventory"].WholeNumber(), set);
}

TEST_F(WebServerTest, ThreeFreeLikeChipsBecomeOneWithOrWithoutLuck)
{
    tables.chipUpgrades = {{.i_Grade = 1, .i_IsUse = 1, .i_UpgradeCostValue = 70}};
    const int64_t a = NewChip(101), b = NewChip(101), fitted = NewChip(101);
    me.Equip(FirstSet(), CHIP_1, fitted);
    ExpectRefusal(Refusal::NotOwned, [&] { return me.Upgrade(a, b, a); });
    for (const int64_t unlike : {fitted, NewChip(102), NewChip(201)})
        ExpectRefusal(Refusal::DoesNotFit, [&] { return me.Upgrade(a, b, unlike); });
    SetGold(69);
    ExpectRefusal(Refusal::TooPoorToUpgrade, [&, c = NewChip(101)] { return me.Upgrade(a, b, c); });

    for (const auto& [rate, result] : {std::pair(0.0f, 201), std::pair(100.0f, 202)})
    {
        tables.chipUpgrades[0].f_UpgradeRate = rate;
        SetGold(70);
        std::vector<int64_t> expected = me.Column(CHIP);
        const Answer answer = me.Upgrade(NewChip(201), NewChip(201), NewChip(201));
        EXPECT_TRUE(answer.data["is_success"].Bool());
        EXPECT_EQ(answer.data["cchi_index"].WholeNumber(), result);
        expected.push_back(answer.data["rchi_index"].WholeNumber());
        EXPECT_EQ(me.Column(CHIP), expected);
        EXPECT_EQ(me.Gold(), 0);
    }
}

TEST_F(WebServerTest, ChestCostsWhatTheGameSaysWithinItsPrices)
{
    tables.raceChests = {{1, 1}};
    S_CHEST& data = tables.chests[0];
    data.timer = 360'000;
    data.open_cost = 30;
    data.get_gold = "5:5";
    const auto win = [&]
    {
        RaceAlone();
        return me.Post("/api/resource/reward").data["reward_chest"]["rche_index"].WholeNumber();
    };
    const int64_t waiting = win(), ready = win();
    store.Skip(180'000s);

    SetGold(19);
    ExpectRefusal(Refusal::WrongPrice, [&] { return me.Open(waiting, 14); });
    ExpectRefusal(Refusal::WrongPrice, [&] { return me.Open(waiting, 31); });
    ExpectRefusal(Refusal::TooPoorToOpen, [&] { return me.Open(waiting, 20); });
    ExpectRefusal(
        Refusal::Malformed, [&] { return me.Open(waiting, -5); }, 400);
    EXPECT_TRUE(me.Open(waiting, 16).IsGranted());
    EXPECT_EQ(me.Gold(), 19 - 16 + 5);
    ExpectRefusal(Refusal::NoSuchChest, [&] { return me.Open(waiting, 16); });
    EXPECT_EQ(me.Table(ACCOUNT_STATS)["rche_index_2"].Text(), "0:0");

    store.Skip(179'000s);
    ExpectRefusal(Refusal::WrongPrice, [&] { return me.Open(ready, 0); });
    store.Skip(1'000s);
    EXPECT_TRUE(me.Open(ready, 0).IsGranted());
}

// The game adds up the rewards by itself, and has to end with what the server has.
TEST_F(WebServerTest, ChestsListAllThatTheyGiveAndNothingTwice)
{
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
        const int64_t chest = Own().Add(CHEST, tables.chests[i % tables.chests.size()].index).index;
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
    EXPECT_EQ(owned[CAR].size(), tables.cars.size());
    EXPECT_EQ(owned[SPOILER].size(), tables.spoilers.size());
    EXPECT_EQ(owned[CHARACTER].size(), tables.characters.size());
    EXPECT_EQ(me.Column(INVENTORY, "rca_index"), owned[CAR]);
}

TEST_F(WebServerTest, CouponGivesEachAccountOneChest)
{
    const std::string serial = tables.coupons.at(0).serial;
    ExpectRefusal(Refusal::NoSuchCoupon, [&] { return me.UseCoupon(serial + "X"); });
    const engine::Json chest = me.UseCoupon(serial).data["chest"];
    EXPECT_EQ(Find(tables.chests, chest["cche_index"].WholeNumber())->type, 9);
    EXPECT_EQ(me.UseCoupon(serial).data["chest"].Write(), chest.Write());
    EXPECT_TRUE(me.Open(chest["index"].WholeNumber(), 0).IsGranted());
    ExpectRefusal(Refusal::CouponUsed, [&] { return me.UseCoupon(serial); });
    EXPECT_TRUE(NewGuest().UseCoupon(serial).IsGranted());
}

TEST_F(WebServerTest, LastRaceIsPaidOnceWithAChestWhileItsShelfHasRoom)
{
    const auto reward = [&] { return me.Post("/api/resource/reward"); };
    ExpectRefusal(Refusal::NothingToPay, reward);
    RaceAlone();    // never asked for
    for (int race = 0; race < 5; ++race)
    {
        const int64_t before = me.Gold();
        RaceAlone(League::Items);
        const engine::Json paid = reward().data;
        EXPECT_EQ(paid["reward_gold"].WholeNumber(), tables.rewards.finish_gold);
        EXPECT_EQ(me.Gold(), before + tables.rewards.finish_gold);
        ExpectRefusal(Refusal::NothingToPay, reward);

        const engine::Json chest = paid["reward_chest"];
        ASSERT_EQ(chest.IsObject(), race < 4);
        if (race == 4)
            break;
        EXPECT_EQ(chest["reward_slot"].WholeNumber(), race);
        EXPECT_TRUE(me.Table(ACCOUNT_STATS)[Format("rche_index_{0}", race + 1)].Text().ends_with(
            ":" + chest["rche_index"].Write()));
    }
}

TEST_F(WebServerTest, ReportRatesTheCallerOnceFromHisStoredRating)
{
    tables.rewards.elo_factor = 60;
    const int32_t start = tables.gifts.rating;
    const Guest other = NewGuest();
    const uint64_t race = RaceAlone();
    EXPECT_EQ(other.Report(race, 0).code, Refusal::NotInRace);
    ExpectRefusal(Refusal::NotInRace, [&] { return me.Report(race + 1, 0); });
    ExpectRefusal(Refusal::NotInRace, [&] { return me.Report(race, -1); });

    const Answer first = me.Report(race, 4);
    const engine::Json cars = first.data["elo_results"];
    ASSERT_EQ(cars.Size(), 6u);
    for (int rank = 0; rank < 6; ++rank)
    {
        EXPECT_EQ(cars.At(rank)["index"].WholeNumber(), 5 - rank);
        EXPECT_EQ(cars.At(rank)["before_rating"].WholeNumber(), start);
        EXPECT_EQ(cars.At(rank)["after_rating"].WholeNumber(), start + 30 - 12 * rank);
    }
    EXPECT_EQ(me.Report(race, 0).text, first.text);

    const engine::Json ranking = me.Post("/api/ranking/get").data["resource"];
    EXPECT_EQ(
        ranking["my_rank"].Write(),
        Format(
            R"({{"uuid":{0},"speed_rank":2,"speed_rating":{1},"item_rank":1,"item_rating":{2}}})",
            me.uuid, start - 18, start));
    EXPECT_EQ(ranking["top_ranker_speed"].At(0)["uuid"].WholeNumber(), other.uuid);
    EXPECT_EQ(ranking["top_ranker_speed"].At(1)["cch_index"].WholeNumber(), tables.gifts.character);
    EXPECT_EQ(me.Column(PROFILE, "play_count"), (std::vector<int64_t>{1, 0}));
    EXPECT_EQ(me.Column(PROFILE, "loss_count"), (std::vector<int64_t>{1, 0}));
}

TEST_F(WebServerTest, SixPeopleAndLeaversAreRatedWhenTheRaceIsRecorded)
{
    tables.rewards.elo_factor = 60;
    const int32_t start = tables.gifts.rating;
    Leagues leagues(store);
    LeagueRace race{1, League::Items};
    for (int i = 0; i < 6; ++i)
        race.people.push_back({.uuid = i == 0 ? me.uuid : NewGuest().uuid,
                               .slot = i,
                               .rank = i,
                               .teamRank = 1 + i % 2});
    leagues.RecordRace(race);
    leagues.RecordRace(race);
    me.Report(race.number, 5);
    for (const LeagueRace::Person& person : race.people)
        EXPECT_EQ(leagues.Rating(person.uuid, League::Items),
                  start + (person.teamRank == 1 ? 30 : -30));
    EXPECT_EQ(me.Column(PROFILE, "win_count"), (std::vector<int64_t>{0, 1}));

    race.number = 2;
    race.league = League::Speed;
    race.people[0].hasLeft = true;
    leagues.RecordRace(race);
    EXPECT_EQ(leagues.Rating(me.uuid, League::Speed), start - 30);
    EXPECT_EQ(leagues.Rating(race.people[1].uuid, League::Speed), start);    // until he reports
    EXPECT_EQ(me.Column(PROFILE, "retired_count"), (std::vector<int64_t>{1, 0}));
    ExpectRefusal(Refusal::NothingToPay, [&] { return me.Post("/api/resource/reward"); });
}

TEST(Elo, SurprisesCountMoreAndNoRatingFallsBelowZero)
{
    const auto afterDuel = [](int32_t winner, int32_t loser)
    {
        const Result_BotRequestInfo cars[] = {{.rank = 0, .rating = winner},
                                              {.rank = 1, .rating = loser}};
        const auto results = RateByElo(cars, 44);
        return std::pair(results[0].after_rating, results[1].after_rating);
    };
    EXPECT_EQ(afterDuel(1400, 1000), std::pair(1404, 996));
    EXPECT_EQ(afterDuel(1000, 1400), std::pair(1040, 1360));
    EXPECT_EQ(afterDuel(5, 5), std::pair(27, 0));
}

TEST_F(WebServerTest, RankingsEndAfterTheBestHundred)
{
    for (int i = 0; i < 100; ++i)
        me = NewGuest();
    const engine::Json ranking = me.Post("/api/ranking/get").data["resource"];
    EXPECT_EQ(ranking["top_ranker_item"].Size(), 100u);
    EXPECT_EQ(ranking["my_rank"]["item_rank"].WholeNumber(), 101);
}

TEST_F(WebServerTest, LeagueIsOpenByItsHours)
{
    store.Skip(std::chrono::seconds(86'400 - store.NowInSeconds() % 86'400) + 1h +
               30min);    // 01:30
    const auto isOpen = [&](const char* isSpeed)
    {
        return me.Post("/api/league/is_open", Format(R"({{"is_speed":{0}}})", isSpeed))
            .data["is_success"]
            .Bool();
    };
    EXPECT_TRUE(isOpen("true") && isOpen("false"));

    const std::tuple<const char*, const char*, int, bool> cases[] = {
        {"22:00:00", "02:00:00", 0, true},
        {"02:00:00", "22:00:00", 0, false},
        {"01:00:00", "05:00:00", 20, false},
        {"23:00:00", "23:30:00", 180, true}};
    for (const auto& [opens, closes, minutes, expected] : cases)
    {
        tables.openTimes = {{.type = 0,
                             .is_open = true,
                             .open_time = opens,
                             .close_time = closes,
                             .interval = minutes}};
        EXPECT_EQ(isOpen("false"), expected) << opens;
        EXPECT_FALSE(isOpen("true"));
    }
}

TEST_F(WebServerTest, PlayersOfOneMatchGetTheSameBots)
{
    const auto ask = [](const Guest& guest, int count, int match)
    {
        return guest.Post(
            "/api/botlist/get",
            Format(R"({{"is_item":0,"is_team":0,"bot_count":{0},"matching_number":{1}}})", count,
                   match));
    };
    const engine::Json bots = ask(me, 5, 17).data["list"];
    std::set<std::string> names;
    for (size_t i = 0; i < bots.Size(); ++i)
        names.insert(bots.At(i)["nick_name"].Text());
    EXPECT_EQ(names.size(), 5u);
    EXPECT_GT(bots.At(0)["ctr_index"].WholeNumber(), 0);
    EXPECT_EQ(ask(NewGuest(), 5, 17).data["list"].Write(), bots.Write());
    EXPECT_NE(ask(me, 5, 18).data["list"].Write(), bots.Write());
    EXPECT_EQ(ask(me, 2, 17).data["list"].Size(), 2u);
    EXPECT_EQ(ask(me, 6, 17).code, Refusal::Malformed);
}

TEST_F(WebServerTest, TimeAttackKeepsEachAccountsBestRun)
{
    using enum TimeAttack::Outcome;
    const int32_t map = std::ranges::find(tables.maps, 5, &S_MAP::mode)->index;
    const auto ranking = [&]
    { return me.Post("/api/recorder/time_attack/get", Format(R"({{"map_index":{0}}})", map)); };
    const auto run = [&](Uuid uuid, std::vector<int32_t> laps)
    { return TimeAttack(store).RecordRun(uuid, map, laps); };
    EXPECT_EQ(run(me.uuid, {1, 1}), Impossible);
    EXPECT_TRUE(ranking().IsGranted());
    EXPECT_FALSE(ranking().data["is_success"].Bool());

    const Uuid other = NewGuest().uuid;
    EXPECT_EQ(run(me.uuid, {50, 50, 50}), NewOwnBest);
    EXPECT_EQ(run(other, {42, 40, 38}), NewOwnBest);
    EXPECT_EQ(run(me.uuid, {40, 40, 40}), NewOwnBest);
    EXPECT_EQ(run(me.uuid, {10, 10, 101}), Slower);
    EXPECT_EQ(
        ranking().data["rank_list"].Write(),
        Format(R"([{{"uuid":{0},"lap_time":120}},{{"uuid":{1},"lap_time":120}}])", other, me.uuid));
    EXPECT_EQ(ranking().data["track_one_times"]["track_on_times"].Write(), "[42,40,38]");
}

TEST_F(WebServerTest, TutorialKeepsItsHighestGroup)
{
    me.Post("/api/tutorial/set", R"({"is_tutorial":3})");
    EXPECT_EQ(
        me.Post("/api/tutorial/set", R"({"is_tutorial":2})").data["is_tutorial"].WholeNumber(), 3);
    EXPECT_EQ(me.SignIn("").data["value"]["sessionData"]["account"]["is_tutorial"].WholeNumber(),
              3);
}

TEST_F(WebServerTest, ALonePlayerWinsWithHisTeamOfComputerDrivers)
{
    const int32_t before = Leagues(store).Standing(me.uuid).item_rating;
    std::string cars;
    for (int rank = 0; rank < 6; ++rank)    // he comes last, and a team mate first
        cars += Format(
            R"({0}{{"index":{1},"is_retire":false,"rank":{1},"team_rank":{2},"uuid":{3},"rating":{4}}})",
            rank ? "," : "", rank, rank < 2 || rank == 5 ? 1 : 2, rank == 5 ? me.uuid : 0, before);
    ASSERT_TRUE(
        me.Post("/api/rating/set",
                Format(R"({{"identifying_number":{0},"is_team_play":false,"rating_result":[{1}]}})",
                       RaceAlone(League::Items), cars))
            .IsGranted());
    EXPECT_GT(Leagues(store).Standing(me.uuid).item_rating, before);
}

TEST_F(WebServerTest, WronglyTypedMemberOfAnyRequestIsRefused)
{
    const std::string cars =
        Format(R"({{"identifying_number":{0},"is_team_play":true,"rating_result":)", RaceAlone());
    const std::string car = Format(R"([{{"index":0,"is_retire":false,"uuid":{0},)", me.uuid);
    // The wrong value stands in place of the #.
    const std::pair<const char*, std::string> requests[] = {
        {"/yx_platform/auth/validation", R"({"oid_token":#})"},
        {"/api/auth/signin", R"({"password":#})"},
        {"/maintenance/command/data", R"({"key":#})"},
        {"/api/resource/data", R"({"key":#})"},
        {"/api/shop/character", R"({"shop_index":#})"},
        {"/api/inventory/set", R"({"inventory_index":#,"e_resource_index":#,"target_index":#})"},
        {"/api/chip/upgrade", R"({"rchi_index_1":#,"rchi_index_2":#,"rchi_index_3":#})"},
        {"/api/chest/open", R"({"open_cost":#,"chest_index":"1"})"},
        {"/api/coupon/useC", R"({"serial_no":#})"},
        {"/api/tutorial/set", R"({"is_tutorial":#})"},
        {"/api/league/is_open", R"({"is_speed":#})"},
        {"/api/botlist/get", R"({"bot_count":#,"matching_number":1})"},
        {"/api/recorder/time_attack/get", R"({"map_index":#})"},
        {"/api/auth/getUserSimpleInfo", R"({"uuid_array":[1,#]})"},
        {"/api/rating/set", cars + "[#]}"},
        {"/api/rating/set", cars + car + R"("rank":#,"team_rank":1,"rating":0}]})"},
        {"/api/rating/set", cars + car + R"("rank":0,"team_rank":1,"rating":#}]})"}};
    for (const char* wrong : {"null", "-1", "0.5", "1e30", "18446744073709551616", "[[]]", "{}"})
    {
        for (auto [path, body] : requests)
        {
            for (size_t at; (at = body.find('#')) != body.npos;)
                body.replace(at, 1, wrong);
            // A rating of -1 is an unknown one, so the first wrong number lies below it.
            if (const size_t at = body.find(R"("rating":-1)"); at != body.npos)
                body[body.find('1', at)] = '2';
            SCOPED_TRACE(path + body);
            const HttpRequest request = me.RequestTo(path, body);
            ExpectRefusal(
                Refusal::Malformed, [&] { return me.Send(request); }, 400);
        }

        for (const std::string& body : {std::string(wrong), Format(R"({{"cmd":{0}}})", wrong)})
        {
            const HttpResponse response =
                AnswerAsCentre({"POST", "/client", {{"key", settings.centre_key}}, body}, settings);
            EXPECT_EQ(response.status, HttpStatus::BadRequest) << body;
            EXPECT_NE(response.body.find(R"("result":10000001)"), std::string::npos) << body;
        }
    }
}

TEST_F(WebServerTest, FailureInTheMiddleOfAPurchaseUndoesIt)
{
    store.database.Run("CREATE TEMP TRIGGER full_disk BEFORE INSERT ON fittings BEGIN SELECT "
                       "RAISE(FAIL, 'full'); END");
    ExpectRefusal(
        Refusal::ServerFailed, [&] { return me.Buy(FirstOffer(tables, eSHOP_TYPE::CAR_SET)); },
        500);
}
