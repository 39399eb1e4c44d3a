// Client and server share their records and cipher, so both could have the same error. This test
// uses no server: the responses were typed by hand, and everything was encrypted with
//     openssl enc -aes-256-cbc -a -A -iv 0 -K <0123456789abcdef0123456789abcdef in hexadecimal>
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/vehicle/YxVehicleBase.h"
#include "tests/game/net/EndedRace.h"
#include "tests/game/net/WebTest.h"

namespace
{
// {"code":{"rdb":0,"logic":0},"url":"/api/auth/guestID","data":{"guest_id":"guest77"}}
constexpr char GuestReply[] =
    "I1UlrBLKX5mT0BrsJbxnU7Q0GiWJCkoIB0Qi7RQWKFGWN2cMJz+W8iat17s8ARV9PVun12kYasq5aWEMYl1KcraD"
    "J+8IloLZGCPmVH+O8SCB5CXJYZDKrxQFGbTthMff";

// {"code":{"rdb":0,"logic":0},"url":"/api/auth/signin","data":{"is_success":1,"value":{
// "session_id":"s3ss10n","sessionData":{"account":{"uuid":"4711","user_id":"guest77",
// "nick_name":"guest77","is_tutorial":3,"list_order":null},"goods":{"star":30,"gold":"1200"}}}}}
constexpr char SignInReply[] =
    "I1UlrBLKX5mT0BrsJbxnU7Q0GiWJCkoIB0Qi7RQWKFF28JPefCcifirEE90raf6Ht4S/t+3qDzOfrP4S00I0Fy2A"
    "0eS4ZjRq+5P+rCpBYY2niGzcgFMyN55vrXovTj1cvGpDkTJdx6cdnBYhHv6hhGkuyywTSJQPEmUlQxPg9R7lqAc3"
    "vKI997fA+1nfHQc4mNqoG8kXUvJSlO105FlQv21vBzaten+4DW4JzKJpiOxSyEIv3XqVKxUnhhZLlZy1rbQakS7K"
    "Kc0hy4aY4J1TpWO9L9cqW0LKK9bt7taVQDypExj2kZZo2hjAlqni0W7Yd0J8mdwmE8cvREDK2Zs4DckvnrdKJcKo"
    "uTPuR7VseBk=";

// {"code":{"rdb":0,"logic":0},"url":"/api/chest/open","data":{"is_success":true,
// "chest_open_data":{"list":[{"goods":{"star":5,"gold":100}},
// {"character":{"index":9007199254740993,"cch_index":2}}]}}}
constexpr char ChestReply[] =
    "I1UlrBLKX5mT0BrsJbxnU7Q0GiWJCkoIB0Qi7RQWKFF54KGEvCg8xWIbE4XWjuYwEreO8zadzCEfl4PS8u3ryUvi"
    "k1WU2Rapg2hdlmZxtZwMSyykn3Yx8tkst7vxxPgFtANMvWAyyBz8BSbLd8XUetv9unEkBy4Bid8AOKbHDQoc+6dw"
    "9BIgCaZb6HYejTfEHr1p7x4omHKuX6uP4yAP8VZ/PHD3COWFf0aLeUUmnZhOshIjIZVGDH7iMrK6TiEfjCarSzUa"
    "TgBo8+E03rx7kQ==";

// Every test starts after a sign-in whose two answers are the constants above, with fixed
// settings. Requests can therefore be compared with literal text.
class WebProtocol : public WebTest
{
protected:
    WebProtocol()
    {
        // The first two values reappear in the expected headers. They are set before StartGame, so
        // the game already runs with them when it signs in.
        m_Settings.publisher_private_key = "01234567-89ab-cdef-0123-456789abcdef";
        m_Settings.client_game_id = "11111111-2222-3333-4444-555555555555";
        m_Settings.password = "1234";
        StartGame();
        FakeReply(WebPaths::Guestlogin, FakePeer::Reply(GuestReply));
        FakeReply(WebPaths::WebLogin, FakePeer::Reply(SignInReply));
        Web().StartLogin();
        Settle();
    }

    // Waits first, because a request is under way only after the call that makes it has returned.
    // If none was sent, the result is a word that matches no expected body, so the comparison
    // fails with a readable message.
    std::string LastBody(const std::string& path)
    {
        Settle();
        const Texts requests = RequestsTo(path);
        return requests.empty() ? "nothing" : FakePeer::BodyOf(requests.back());
    }
};
}    // namespace

TEST_F(WebProtocol, RequestMatchesTheExpectedBytes)
{
    // The whole request is compared, including the order of its headers. An encrypted number fills
    // one 16-byte block, which is 24 characters in Base64; with the 10 characters around it that
    // makes the length of 34.
    const std::string head = "POST /maintenance/command/data HTTP/1.1\r\n"
                             "Host: " +
                             m_Login->m_front_web_server_ip +
                             "\r\n"
                             "Client-Game-Id: 11111111-2222-3333-4444-555555555555\r\n"
                             "Client-Version-Type: 1000000001\r\n"
                             "Content-Type: application/json\r\n"
                             "Publisher-Private-Key: 01234567-89ab-cdef-0123-456789abcdef\r\n"
                             "COOKIE: PHPSESSID=s3ss10n\r\n"
                             "Content-Length: 34\r\n\r\n";
    const Texts requests = RequestsTo("/maintenance/command/data");
    // There is one request for each shared table, and exactly one of them has the key below.
    EXPECT_EQ(requests.size(), 19u);
    EXPECT_EQ(std::ranges::count(requests, head + R"({"key":"6pC2mqeMyAIJ66JqN6uChg=="})"), 1);

    Web().RequestGetFrontServer(false);
    EXPECT_EQ(LastBody("/api/temp/getFrontServer"), "{}");
    // The request for the front server carries no session, even though one exists by now.
    EXPECT_EQ(RequestsTo("/api/temp/getFrontServer").at(0).find("COOKIE"), std::string::npos);
}

TEST_F(WebProtocol, RequestBodiesMatchTheExpectedText)
{
    // This is the request that the constructor's sign-in sent. Some of its values are encrypted
    // while the name, device type and platform stay readable.
    EXPECT_EQ(LastBody("/api/auth/signin"),
              R"({"user_id":"sfRgsnsgTiUWD0ZhOCcbmg==","password":"LyZu9u0Trqjupx09zgxYnA==",)"
              R"("nick_name":"guest77","grade":"3cL+jjTIKObYhpYRBcSicQ==","device_type":"1",)"
              R"("platform":"1","device_id":"iqNiQf3o3wVNwyXGxpW4ng=="})");
    // The cipher uses a fixed start value, so equal numbers give equal texts: the one for 7 here
    // returns in the next two bodies.
    Web().ReqChangeParts(5, eRESOURCE_INDEX::INVENTORY, 7);
    EXPECT_EQ(LastBody("/api/inventory/set"), R"({"inventory_index":"eaZ+SiGWucqTt4KEvYIEtg==",)"
                                              R"("e_resource_index":"6pC2mqeMyAIJ66JqN6uChg==",)"
                                              R"("target_index":"GLEG1vbpq0nUPZEYXpUhmA=="})");
    // Only the first three of the four ids are sent.
    Web().RequestEnchantChipIdList({5, 7, 12, 13});
    EXPECT_EQ(LastBody("/api/chip/upgrade"), R"({"rchi_index_1":"eaZ+SiGWucqTt4KEvYIEtg==",)"
                                             R"("rchi_index_2":"GLEG1vbpq0nUPZEYXpUhmA==",)"
                                             R"("rchi_index_3":"6pC2mqeMyAIJ66JqN6uChg=="})");
    Web().ReqBuyItem(eSHOP_TYPE::CAR_SET, 7);
    EXPECT_EQ(LastBody("/api/shop/car_set"), R"({"shop_index":"GLEG1vbpq0nUPZEYXpUhmA=="})");
    // The chest request isn't encrypted, but its numbers are sent as strings. The requests after
    // it use plain JSON numbers.
    Web().RequestChestOpen(7, 40);
    EXPECT_EQ(LastBody("/api/chest/open"), R"({"open_cost":"40","chest_index":"7"})");
    // The one mode ITEMTEAM sets both flags.
    Web().RequestAIPlayerList(eGameMode::ITEMTEAM, 3, 88);
    EXPECT_EQ(LastBody("/api/botlist/get"),
              R"({"is_item":1,"is_team":1,"bot_count":3,"matching_number":88})");
    Web().RequestTimeAttackRankingList(4);
    EXPECT_EQ(LastBody("/api/recorder/time_attack/get"), R"({"map_index":4})");
    Web().SetTutorialState(2);
    EXPECT_EQ(LastBody("/api/tutorial/set"), R"({"is_tutorial":2})");
    Web().GetLeagueOpen(true);
    EXPECT_EQ(LastBody("/api/league/is_open"), R"({"is_speed":true})");
    // Comes last because it ends the session. Its body is a single space, not an empty object.
    Web().RequestWebLogout();
    EXPECT_EQ(LastBody("/api/auth/logout"), " ");
}

TEST_F(WebProtocol, RatingRequestListsWhoRetired)
{
    YxRoomData& room = engine::SceneObject::Create("Players").Add<YxPlayerManager>().CreateGameRoom(
        eGameMode::ITEMTEAM);
    room.SetServerRoomNumber(9);
    room.SetBotPlayerCount(4);
    EndedRace& race = engine::SceneObject::Create("Race").Add<EndedRace>();
    // The request reads the result from this global race, so it has to be set before
    // RequestBotRatingInfo.
    YxGameGlobals::m_ScriptGM = race;
    race.m_TeamWin = DqTeamColor::RED;
    // The cars are ranked in the order of these calls, and an infinite time means that a car
    // didn't finish. Car 4 has a time of 99 but is still reported as retired, because car 2 of its
    // team is ranked before it without having finished. The red team won, so its cars get team
    // rank 1 and the blue ones 2.
    race.Rank(0, 90, DqTeamColor::RED);
    race.Rank(2, engine::Infinity, DqTeamColor::RED);
    race.Rank(4, 99, DqTeamColor::RED);
    race.Rank(3, engine::Infinity, DqTeamColor::BLUE);
    // This final rank keeps the next car of the team from counting as retired.
    race.GetCurrentRankList().back()->m_Progress.SetFinalRank(2);
    // Ranked only now, because back() above has to be car 3.
    race.Rank(1, 95, DqTeamColor::BLUE);

    Web().RequestBotRatingInfo();
    // The end of each entry. The cars have no player data here, so both numbers are 0.
    const std::string unknown = R"("uuid":0,"rating":0})";
    EXPECT_EQ(LastBody("/api/rating/set"),
              R"({"identifying_number":9,"is_team_play":true,"is_use_item":true,"rating_result":[)"
              R"({"index":0,"is_retire":false,"rank":0,"team_rank":1,)" +
                  unknown + R"(,{"index":2,"is_retire":true,"rank":1,"team_rank":1,)" + unknown +
                  R"(,{"index":4,"is_retire":true,"rank":2,"team_rank":1,)" + unknown +
                  R"(,{"index":3,"is_retire":true,"rank":3,"team_rank":2,)" + unknown +
                  R"(,{"index":1,"is_retire":false,"rank":4,"team_rank":2,)" + unknown + "]}");
}

TEST_F(WebProtocol, EncryptedRepliesAreDecryptedAndParsed)
{
    const YxAccountInfo& account = YxUserInfo::Get().Account();
    EXPECT_EQ(m_Login->m_uuid, 4711u);
    // The reply says 3 and the game continues with the next number.
    EXPECT_EQ(m_Login->m_TutorialGID, 4);
    // The received name is the guest's secret id, so it isn't used.
    EXPECT_EQ(account.Nickname(), "Player_4711");
    // The gold arrives as a string and the stars as a number; both forms have to be read. The
    // stars are what the account calls diamonds.
    EXPECT_EQ(account.Gold(), 1200);
    EXPECT_EQ(account.Diamond(), 30);

    FakeReply(WebPaths::ChestOpen, FakePeer::Reply(ChestReply));
    Web().RequestChestOpen(7, 40);
    Settle();
    // The reply lists only what was in the chest, so the game subtracts the price itself: 1200 +
    // 100 - 40 = 1260. The diamonds grow from 30 to 35.
    EXPECT_EQ(account.Gold(), 1260);
    EXPECT_EQ(account.Diamond(), 35);
    const InvenItem driver =
        m_Inventory.GetInventoryItem(eRESOURCE_INDEX::CHARACTER, 9007199254740993);
    ASSERT_TRUE(driver);
    EXPECT_TRUE(driver->IsState(YxInvenItem::State::New));

    EXPECT_EQ(Web().GetErrorTextKey(130000003), "Msg_Error_Chest_3");
    EXPECT_EQ(Web().GetErrorTextKey(-99999999), "Msg_Error_Common_M_9");
    // A code that belongs to no known group gets the general message.
    EXPECT_EQ(Web().GetErrorTextKey(5), "Msg_CommonError");
}
