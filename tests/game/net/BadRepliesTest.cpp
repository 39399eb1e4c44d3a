/*
 * Feeds the web client damaged, missing or wrongly typed replies and checks that requests still
 * end with a message and leave the account alone. Replies builds the set that two of the tests
 * loop over; they fake a reply for a path, send the request, let it settle, and then press OK and
 * compare. The other tests cover recovery: reading a purchase back, filling in a car's equipment,
 * and repeating requests after the server was busy.
 */
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "tests/game/net/EndedRace.h"
#include "tests/game/net/WebTest.h"

namespace
{
class BadReplies : public WebTest
{
protected:
    BadReplies()
    {
        SignIn();
        YxNetworkLoadData& web = Web();
        const auto count = [this](const auto&...) { ++m_CallbackCount; };
        web.OnEquipItemSuccess.Add(count);
        web.OnEquipItemFailed.Add(count);
        web.OnEnchantSuccess.Add(count);
        web.OnEnchantFailed.Add(count);
        web.OnPurchaseListeners.Add(count);
        web.OnResponseRequestChestOpenListeners.Add(count);
        web.OnCompleteReceiveLeagueModeGameRewards.Add(count);
        web.OnResponseGetLeagueOpenListeners.Add(count);
        web.OnResponseAIPlayerListListeners.Add(count);
        web.OnCompleteReceiveBotRating.Add(count);
        web.OnResponseLeagueInfoListeners.Add(count);
        web.OnUTimeAttackRankingInit.Add(count);
    }

    std::vector<std::pair<const char*, std::string>> Replies() const
    {
        // Undamaged, this reports success, so a failure can only come from the damage done below.
        const std::string whole = Encrypt::Encode(
            R"({"code":{"rdb":0,"logic":0},"data":{"is_success":true}})", m_Settings.CipherKey());
        const std::string reply = FakePeer::Reply(whole);
        // The first three count as no answer at all, and the first test picks them out by name.
        // The JSON has 55 bytes: 64 Base64 characters keep 48 bytes and lose its end, while 28
        // keep just 21. 9 << 20 is nine mebibytes of text.
        return {{"lost", ""},
                {"cut on the way", reply.substr(0, reply.size() - 9)},
                {"huge", FakePeer::Reply(std::string(9 << 20, 'A'))},
                {"no Base64", FakePeer::Reply("<html>*</html>")},
                {"cut", FakePeer::Reply(whole.substr(0, 28))},
                {"wrongly padded", FakePeer::Reply(whole.substr(0, 64))},
                {"empty", Encrypted("")},
                {"no JSON", Encrypted(R"({"data":)")},
                {"no object", Encrypted("[1]")},
                {"wrongly typed", Encrypted(R"({"data":7})")}};
    }

    int m_CallbackCount = 0;
};
}    // namespace

TEST_F(BadReplies, AreLoggedOnceAndChangeNothing)
{
    auto replies = Replies();
    // These are valid JSON, but the gold is no number or, at 3000000000, exceeds INT32_MAX.
    for (const char* const goods :
         {R"({"gold":"lots"})", R"({"gold":[1]})", R"({"gold":3000000000})"})
        replies.emplace_back(goods, Encrypted(R"({"data":{"value":)" + std::string(goods) + "}}"));
    const std::string before = AccountSummary();
    for (const auto& [name, reply] : replies)
    {
        SCOPED_TRACE(name);
        int complaintCount = 0;
        engine::RedirectLog([&](engine::Severity severity, std::string_view)
                            { complaintCount += severity != engine::Severity::Normal; });
        FakeReply(WebPaths::UpdateGoods, reply);
        Web().UpdateGoods();
        Settle();
        // The redirect refers to a local variable of this round, so it must be gone before the
        // round ends.
        engine::RedirectLog({});
        EXPECT_EQ(complaintCount, 1);
        EXPECT_EQ(AccountSummary(), before);
        const bool isAnswerCutOff =
            std::ranges::count(std::array{"lost", "cut on the way", "huge"}, std::string(name)) > 0;
        EXPECT_EQ(PressOk(),
                  Texts{isAnswerCutOff ? "Msg_CommonError_NoAnswer" : "Msg_CommonError"});
    }
}

TEST_F(BadReplies, EndEveryWait)
{
    YxNetworkLoadData& web = Web();
    // Coupon answers come through this callback and not a listener. It counts and shows the
    // message itself, so the loop can expect one of each here, too.
    const auto onCouponAnswer = [this](const ChestCoupon* chest, const std::string& textKey)
    {
        ++m_CallbackCount;
        m_Screens->ShowError(textKey);
    };
    YxGlobals::PlayerM->CreateGameRoom(eGameMode::SPEED);
    EndedRace& race = engine::SceneObject::Create("Race").Add<EndedRace>();
    race.Rank(0, 90);
    YxGameGlobals::m_ScriptGM = race;
    const std::string ranking = Encrypted(
        R"({"data":{"is_success":1,"rank_list":[{"uuid":1}],"track_one_times":{"map_index":1}}})");
    // Each request is paired with the path that gets the damaged reply. The last entry is
    // different: its path belongs to no request, so that purchase has to end without the faked
    // reply.
    const std::pair<const char*, std::function<void()>> requests[] = {
        {WebPaths::MyRoomInvnetorySet, [&] { web.ReqChangeParts(0, eRESOURCE_INDEX::TIRE, 0); }},
        {WebPaths::ChipUpgrade,
         [&] {
             web.RequestEnchantChipIdList({0, 0, 0});
         }},
        {WebPaths::ShopBuyCarSet, [&] { web.ReqBuyItem(eSHOP_TYPE::CAR_SET, 0); }},
        {WebPaths::ShopBuyCharacter, [&] { web.ReqBuyItem(eSHOP_TYPE::CHARACTER, 0); }},
        {WebPaths::ChestOpen, [&] { web.RequestChestOpen(0, 40); }},
        {WebPaths::GameReward, [&] { web.RequestLeagueModeGameRewards(); }},
        {WebPaths::UseCoupon, [&] { web.GetUseCoupon("none", onCouponAnswer); }},
        {WebPaths::LeagueOpen, [&] { web.GetLeagueOpen(true); }},
        {WebPaths::AIPlayerList, [&] { web.RequestAIPlayerList(eGameMode::SPEED, 5, 1); }},
        {WebPaths::LeagueRanking, [&] { web.RequestLeagueRankingList(); }},
        {WebPaths::ResourceData, [&] { web.RequestMyProfileInfo(); }},
        {WebPaths::MyLeagueInfo, [&] { web.RequestMyLeagueInfo(); }},
        {WebPaths::BotRatingInfo, [&] { web.RequestBotRatingInfo(); }},
        {WebPaths::TimeAttackRanking, [&] { web.RequestTimeAttackRankingList(1); }},
        {WebPaths::TimeAttackRankerNickName,
         [&]
         {
             // The ranking itself must succeed, so that the client goes on to ask for the
             // nicknames and meets the bad reply there.
             FakeReply(WebPaths::TimeAttackRanking, ranking);
             web.RequestTimeAttackRankingList(1);
         }},
        {"/never/sent", [&] { web.ReqBuyItem(eSHOP_TYPE::SPOILER, 1); }}};
    const std::string before = AccountSummary();
    for (const auto& [name, reply] : Replies())
        for (const auto& [path, request] : requests)
        {
            SCOPED_TRACE(path + (" " + std::string(name)));
            // Reset for each pair, because the same listeners serve all 160 combinations of ten
            // replies and sixteen requests.
            m_CallbackCount = 0;
            FakeReply(path, reply);
            request();
            Settle();
            EXPECT_EQ(PressOk().size(), 1u);
            EXPECT_EQ(m_CallbackCount, 1);
            EXPECT_EQ(AccountSummary(), before);
        }
}

TEST_F(BadReplies, LostPurchaseIsNeverSentAgainButReadFromTheServer)
{
    const int32_t gold = Gold();
    const size_t progressUpdateCount = m_Screens->progress.size();
    FakeReply(WebPaths::ShopBuyCarSet, "");
    FakeReply(WebPaths::ResourceData, "");    // makes the first reload fail, too
    Web().ReqBuyItem(eSHOP_TYPE::CAR_SET, Offer(eSHOP_TYPE::CAR_SET, 2));
    Settle();
    // With the answer lost and the reload failed, the game can't know yet that the purchase went
    // through. It must keep the old gold and must not lose the equipped car.
    EXPECT_EQ(Gold(), gold);
    EXPECT_TRUE(m_Inventory.GetEquippedItem(eRESOURCE_INDEX::CAR));

    m_World->RunSeconds(3.1);    // until the game polls the server again
    Settle();
    Settle();
    // The server did carry out the purchase, and the later poll brings the result. Sending the
    // purchase again could buy twice, hence exactly one request below.
    EXPECT_LT(Gold(), gold);
    EXPECT_TRUE(
        m_Inventory.GetEquipments(m_Inventory.GetInvenItemWithDataIndex(eRESOURCE_INDEX::CAR, 2)));
    EXPECT_EQ(RequestsTo(WebPaths::ShopBuyCarSet).size(), 1u);
    EXPECT_EQ(m_Screens->gameServerConnectCount, 1);
    EXPECT_EQ(m_Screens->progress.size(), progressUpdateCount);
}

TEST_F(BadReplies, CarFromAChestGetsItsEquipmentSet)
{
    // The chest reply holds just car 900. Its equipment row, 901, refers to the car by rca_index
    // and arrives with the resource data.
    FakeReply(
        WebPaths::ChestOpen,
        Encrypted(
            R"({"data":{"is_success":1,"chest_open_data":{"list":[{"car_set":{"index":900,"cca_index":3}}]}}})"));
    FakeReply(WebPaths::ResourceData,
              Encrypted(R"({"data":{"resource":[{"index":901,"rca_index":900}]}})"));
    Web().RequestChestOpen(0, 0);
    Settle();
    EXPECT_EQ(
        m_Inventory.GetEquipmentIndex(m_Inventory.GetInventoryItem(eRESOURCE_INDEX::CAR, 900)),
        901);
}

TEST_F(BadReplies, FailedTutorialAndLeagueRequestsAreRetriedWithTheLatestValue)
{
    const std::string busy = FakePeer::Reply("", "503 Service Unavailable");
    FakeReply(WebPaths::SetTutorial, busy);
    FakeReply(WebPaths::LeagueOpen, busy);
    Web().SetTutorialState(1);
    Web().GetLeagueOpen(false);
    Settle();
    Web().SetTutorialState(2);
    Settle();
    EXPECT_EQ(m_CallbackCount, 0);
    // Pressing OK sends the requests again. Two messages come for three calls, and the tutorial
    // retry carries the latest value, 2, instead of the 1 that failed. Only the league answer has
    // a counting listener, so the count becomes 1.
    EXPECT_EQ(PressOk(), Texts(2, "Msg_CommonError_Retry"));
    EXPECT_EQ(m_CallbackCount, 1);
    EXPECT_EQ(FakePeer::BodyOf(RequestsTo(WebPaths::SetTutorial).at(2)), R"({"is_tutorial":2})");
    EXPECT_EQ(FakePeer::BodyOf(RequestsTo(WebPaths::LeagueOpen).at(1)), R"({"is_speed":false})");
}
