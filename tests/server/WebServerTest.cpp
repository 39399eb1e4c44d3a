/*
 * Sends requests as a guest's client would and compares the JSON answers with the tables, the
 * store and the guest's own state. The first seven tests share the fixture, and several change its
 * settings between requests to see the next answer follow them. Where a refusal must also leave
 * the player's data alone, ExpectRefusal checks both. The last two tests need no account: they
 * call the content server and the notice page directly.
 */
#include "engine/storage/Files.h"
#include "server/web/CentreServer.h"
#include "server/web/ContentServer.h"
#include "server/web/NoticePage.h"
#include "tests/server/WebServerFixture.h"

TEST_F(WebServerTest, FrontServerReturnsTheHostNameThatTheClientUsed)
{
    // Replaces the host header, because the answer must repeat the address by which the client
    // reached the server, not a configured one.
    const auto ask = [&](const char* host)
    {
        HttpRequest request = me.RequestTo("/api/temp/getFrontServer", "{}");
        request.headers["host"] = host;
        return me.Send(request).data["info"];
    };
    EXPECT_EQ(ask("localhost:4711")["route_front_server_ip"].Text(), "localhost:4711");
    EXPECT_EQ(ask("localhost:4711")["external_binding_ip"].Text(), "localhost");
    EXPECT_EQ(ask("[::1]:4711")["external_binding_ip"].Text(), "::1");
    // A host with a path in it is not a host name, so the answer has no info at all.
    EXPECT_TRUE(ask("localhost/elsewhere").IsAbsent());
    EXPECT_EQ(ask("localhost")["status"].WholeNumber(), 1);
    // The server reads the settings for each request, so this takes effect without a restart.
    settings.is_open = false;
    EXPECT_EQ(ask("localhost")["status"].Write(), "0");
}

// The indexes in the account's stats and in its car set must point at the very items that were
// given, or the player would start with nothing equipped.
TEST_F(WebServerTest, NewAccountHasItsGiftsInUseAndGetsThemOnce)
{
    const engine::Json stats = me.Table(ACCOUNT_STATS);
    const engine::Json set = me.Table(INVENTORY).At(0);
    EXPECT_EQ(stats["use_inventory"].WholeNumber(), set["index"].WholeNumber());
    EXPECT_EQ(me.Column(CHARACTER), std::vector{stats["use_character"].WholeNumber()});
    EXPECT_EQ(me.Column(CAR), std::vector{set["rca_index"].WholeNumber()});
    EXPECT_EQ(me.Column(SPOILER), std::vector{set["rsp_index"].WholeNumber()});
    EXPECT_EQ(me.Column(TIRE), std::vector{set["rti_index"].WholeNumber()});
    // The same chip is given three times, as three separate items.
    EXPECT_EQ(me.Column(CHIP, "cchi_index"), std::vector<int64_t>(3, tables.gifts.chip));
    EXPECT_EQ(stats["rche_index_1"].Text(), Format("{0}:0", me.Column(CHEST).at(0)));
    // The starting gold must be enough for the first car set on offer.
    EXPECT_GE(me.Gold(), FirstOffer(tables, eSHOP_TYPE::CAR_SET).sell_price);

    // A second sign-in finds the account and must not repeat the gifts.
    const std::string before = me.Everything();
    me.SignIn("");
    EXPECT_EQ(me.Everything(), before);
}

// The keys have gaps, so each one is paired here with the name under which its table must arrive.
TEST_F(WebServerTest, EachTableKeyReturnsItsTableExceptCoupons)
{
    const std::pair<int, const char*> names[] = {
        {12, "car"},    {10, "character"}, {13, "spoiler"},    {14, "tire"},       {15, "car_set"},
        {16, "paint"},  {17, "skill"},     {18, "level"},      {19, "chip"},       {20, "map"},
        {21, "league"}, {22, "chest"},     {23, "chest_unit"}, {24, "shop"},       {26, "pet"},
        {28, "topic"},  {81, "channel"},   {82, "counrty"},    {84, "league_open"}};
    const auto ask = [&](int key) {
        return me.Post("/maintenance/command/data", me.Encrypted({{"key", key}}));
    };
    for (const auto& [key, name] : names)
        EXPECT_TRUE(ask(key).data["const_data"][name].IsList()) << name;
    // At counts from 0, so the ninth league is at 8.
    EXPECT_EQ(ask(21).data["const_data"]["league"].At(8)["class"].WholeNumber(), 9);
    // 80 is the table of coupons, which players can't read.
    EXPECT_EQ(ask(80).code, Refusal::Malformed);
    EXPECT_TRUE(me.Table(PAINT).IsList());
}

// Covers four ways to fail the check of who is asking, then the white list, then the end of one
// session while another goes on.
TEST_F(WebServerTest, KeyClientIdSessionAndPasswordAreChecked)
{
    const std::string purchase =
        me.Encrypted({{"shop_index", FirstOffer(tables, eSHOP_TYPE::CAR_SET).index}});
    for (const char* header : {"publisher-private-key", "client-game-id", "cookie"})
    {
        HttpRequest request = me.RequestTo("/api/shop/car_set", purchase);
        // One more character makes a header wrong; erasing it afterwards tests the missing header
        // too. Both must give 401 and leave the purchase undone.
        request.headers[header] += "0";
        ExpectRefusal(
            Refusal::NotSignedIn, [&] { return me.Send(request); }, 401);
        request.headers.erase(header);
        ExpectRefusal(
            Refusal::NotSignedIn, [&] { return me.Send(request); }, 401);
    }
    // The first body has the right user with a wrong password. The second has the right password
    // with SQL text as the user, which must be taken as a plain id that doesn't exist.
    for (const std::string& body :
         {me.Encrypted({{"user_id", me.userId}, {"password", "0"}}),
          me.Encrypted({{"user_id", "' OR 1 --"}, {"password", settings.password}})})
        ExpectRefusal(
            Refusal::NotSignedIn, [&] { return me.Post("/api/auth/signin", body); }, 401);

    // The list doesn't contain this guest, but it only counts once use_sdk is on. Then the same
    // sign-in fails until the guest's id is added.
    settings.white_list = {"somebody else"};
    EXPECT_TRUE(me.SignIn("").IsGranted()) << "guests have no white list";
    settings.use_sdk = true;
    EXPECT_EQ(me.SignIn("").status, 401);
    settings.white_list.push_back(me.userId);
    EXPECT_TRUE(me.SignIn("").IsGranted());

    // The copy keeps the old session id, while signing in again gives the guest a new one. Logging
    // out must end the new session and leave the old one valid.
    const Guest earlier = me;
    me.SignIn("");
    EXPECT_TRUE(me.Post("/api/auth/logout", " ").IsGranted());
    EXPECT_EQ(me.Post("/api/auth/goods").status, 401);
    EXPECT_FALSE(Accounts(store).FindBySession(me.sessionId));
    EXPECT_EQ(Accounts(store).FindBySession(earlier.sessionId).value().uuid, me.uuid);
}

// The same token must give the same user each time and another token another user, since the
// account hangs on the user id alone.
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

    // Copies the guest, then signs in with another user id, which gives the copy an account and
    // uuid of its own.
    Guest named = me;
    named.userId = validate("one")["userid"].Text();
    named.SignIn(validate("one")["nickname"].Text());
    // Asks for four uuids, of which the first occurs twice and 999 doesn't exist. The answer has
    // two entries, in the order of first appearance.
    const Answer names =
        named.Post("/api/auth/getUserSimpleInfo",
                   Format(R"({{"uuid_array":[{0},{1},{0},999]}})", me.uuid, named.uuid));
    const engine::Json list = names.data["user_simple_info"];
    ASSERT_EQ(list.Size(), 2u);
    EXPECT_EQ(list.At(0)["nick_name"].Text(), Format("Ace_{0}", me.uuid));
    EXPECT_EQ(list.At(1)["nick_name"].Text(), validate("one")["nickname"].Text());
    // Looks for just the first 12 characters of the user id, so that a shortened id would be found
    // as well.
    EXPECT_EQ((names.text + named.Post("/api/ranking/get").text).find(me.userId.substr(0, 12)),
              std::string::npos);
}

// Group 2 arrives after group 3 and must not lower it. The new sign-in shows that 3 was stored and
// not merely sent back.
TEST_F(WebServerTest, TutorialKeepsItsHighestGroup)
{
    me.Post("/api/tutorial/set", R"({"is_tutorial":3})");
    EXPECT_EQ(
        me.Post("/api/tutorial/set", R"({"is_tutorial":2})").data["is_tutorial"].WholeNumber(), 3);
    EXPECT_EQ(me.SignIn("").data["value"]["sessionData"]["account"]["is_tutorial"].WholeNumber(),
              3);
}

// Puts seven wrong values into 17 request bodies, which makes 119 requests. Each must be refused
// with status 400 and change nothing, however far the server had read the body before it met the
// wrong member.
TEST_F(WebServerTest, WronglyTypedMemberOfAnyRequestIsRefused)
{
    // This text and the next one are unfinished JSON, so that the rating requests below can share
    // them and close the brackets themselves. The race must exist, or the refusal could have
    // another cause.
    const std::string cars =
        Format(R"({{"identifying_number":{0},"is_team_play":true,"rating_result":)", RaceAlone());
    const std::string car = Format(R"([{{"index":0,"is_retire":false,"uuid":{0},)", me.uuid);
    // The wrong value replaces the #.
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
    // The values cover the absent, the negative, the fraction, the wrong types and two numbers out
    // of range: 18446744073709551616 is 2^64, one more than an unsigned 64-bit integer can hold.
    for (const char* wrong : {"null", "-1", "0.5", "1e30", "18446744073709551616", "[[]]", "{}"})
    {
        // The pair is copied, so the # is still there for the next wrong value.
        for (auto [path, body] : requests)
        {
            // Replaces each #, as some bodies have three. The loop ends because no wrong value
            // contains a # itself.
            for (size_t at; (at = body.find('#')) != body.npos;)
                body.replace(at, 1, wrong);
            // A rating of -1 means unknown, so the test uses -2 as the invalid one.
            if (const size_t at = body.find(R"("rating":-1)"); at != body.npos)
                body[body.find('1', at)] = '2';
            SCOPED_TRACE(path + body);
            const HttpRequest request = me.RequestTo(path, body);
            ExpectRefusal(
                Refusal::Malformed, [&] { return me.Send(request); }, 400);
        }

        // The centre server gets the value once as the whole body and once as the command, for
        // example null and {"cmd":null}. It has the right key, so only the body can be the reason
        // for the refusal.
        for (const std::string& body : {std::string(wrong), Format(R"({{"cmd":{0}}})", wrong)})
        {
            const HttpResponse response =
                AnswerAsCentre({"POST", "/client", {{"key", settings.centre_key}}, body}, settings);
            EXPECT_EQ(response.status, HttpStatus::BadRequest) << body;
            EXPECT_NE(response.body.find(R"("result":10000001)"), std::string::npos) << body;
        }
    }
}

// Both contents have three bytes, so an edition made from file sizes alone would not change.
// Asking twice first shows that the edition stays the same while the files do.
TEST(ContentServer, HasAnotherEditionAfterAPackageHasChanged)
{
    const std::filesystem::path served = NewFolder(), package = served / "packages/models";
    engine::WriteFile(package, "old");
    const ContentServer content(served);
    const std::string before = content.Edition();
    EXPECT_EQ(content.Edition(), before);
    engine::WriteFile(package, "new");
    EXPECT_NE(content.Edition(), before);
}

// The first language in the header decides, without its region: ko-KR gives ko. A language without
// a page, a path and an empty header all give the English page.
TEST(NoticePage, IsInTheLanguageOfWhoAsks)
{
    const std::pair<const char*, const char*> pages[] = {
        {"ko-KR,en;q=0.5", "ko"}, {"zh", "zh"}, {"fr", "en"}, {"../bot", "en"}, {"", "en"}};
    for (const auto& [asked, language] : pages)
    {
        const HttpResponse page =
            AnswerWithNoticePage({.method = "GET", .headers = {{"accept-language", asked}}});
        EXPECT_NE(page.body.find(Format(R"(<html lang="{0}">)", language)), std::string::npos)
            << asked;
    }
}
