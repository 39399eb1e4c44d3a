/*
 * Implements the web paths and the table that leads to them. A handler reads its arguments from
 * the call's body, works through rule objects that it creates over the call's store, and returns
 * the reply record as JSON text. Handlers neither commit nor encrypt; both are left to the code
 * that calls them. A Refusal, whether from reading the body or from the rules, passes through them
 * unhandled, so each handler describes only the successful path.
 */
#include "server/web/Routes.h"

#include "engine/base/Format.h"
#include "game/protocol/web/WebPaths.h"
#include "server/rules/Accounts.h"
#include "server/rules/Chests.h"
#include "server/rules/Leagues.h"
#include "server/rules/Secrets.h"
#include "server/rules/TimeAttack.h"

#include <set>

namespace server
{
namespace
{
// The empty braces leave the leading part of the reply at its defaults, where a refusal would set
// `logic`. The request's path is repeated in the reply.
template <class Data> std::string ReplyWith(const Call& call, Data data)
{
    return engine::WriteRecord(Reply<Data>{{}, call.request.path, std::move(data)});
}

// Tied to the session's account, never to an id from the body. The caller is 0 when the request
// has no session, so use this only in routes that need one.
Garage GarageOf(const Call& call)
{
    return {call.store, call.caller};
}

Chests ChestsOf(const Call& call)
{
    return {call.store, call.caller};
}

// --- getting a session ---

// Returns the server's address as the client sent it. The server may have several, but this one
// works for this client.
std::string FrontServer(const Call& call)
{
    // The fallback covers a request without a Host header.
    std::string address = call.request.Header("host");
    if (address.empty())
        address = call.request.localAddress;
    // The parameter is an unsigned char because std::isalnum is undefined for negative values,
    // which a plain char can have for bytes above 127.
    const auto isAllowed = [](unsigned char c) {
        return std::isalnum(c) ||
               std::string_view(".-_:[]").find(char(c)) != std::string_view::npos;
    };
    // The address is sent back to the client as a server to connect to, so only the characters of
    // host names, ports and bracketed IPv6 addresses are accepted.
    Require(address.size() <= 260 && std::ranges::all_of(address, isAllowed), Refusal::Malformed);

    // An IPv6 address contains colons itself, so the port can't be found by the first colon.
    // "[a:b]:80" gives "a:b", and "host:80" gives "host". Without a port, find returns npos and
    // substr keeps the whole text.
    const bool isIPv6 = address.starts_with('[');
    const std::string host =
        isIPv6 ? address.substr(1, address.find(']') - 1) : address.substr(0, address.find(':'));
    // The game address is split into a host and the configured game port, while the two route
    // addresses keep the web port that the client used.
    return ReplyWith(call,
                     DataFrontServerInfo{FrontServerInfo{.index = 1,
                                                         .server_id = call.settings.server_id,
                                                         .max_user = call.settings.max_user,
                                                         .external_binding_ip = host,
                                                         .binding_port = call.settings.game_port,
                                                         .route_front_server_ip = address,
                                                         .route_switch_server_ip = address,
                                                         .status = call.settings.is_open}});
}

std::string ValidateToken(const Call& call)
{
    const std::string token = call.body.Text("oid_token");
    Require(!token.empty(), Refusal::NotSignedIn);
    return ReplyWith(call,
                     DataRootObjectOIDToken{
                         true, ValueRootObjectOIDToken{.data = Accounts::AccountOfToken(token)}});
}

std::string GuestId(const Call& call)
{
    // Nothing is stored here. The id comes from NewSecret because whoever knows it can sign in
    // with it.
    return ReplyWith(call, DataGuestID{NewSecret()});
}

// Both the largest group that Tutorial accepts and the value that SignIn reports when the tutorial
// is switched off.
constexpr int32_t LastTutorialGroup = 1'000'000;

// The password and the white list are checked before Accounts is used, so a refused sign-in never
// reaches the account rules.
std::string SignIn(const Call& call)
{
    Require(IsSameSecret(call.body.DecryptText("password"), call.settings.password),
            Refusal::NotSignedIn);
    const std::string userId = call.body.DecryptText("user_id");
    // Repeats the client's own check of the white list, which a modified client could skip. Guests
    // aren't checked.
    Require(!call.settings.use_sdk || IsOnWhiteList(userId, call.settings.white_list),
            Refusal::NotSignedIn);
    ValueAccount signedInAccount =
        Accounts(call.store).SignIn(userId, call.body.TextOrEmpty("nick_name"));
    // This replaces the account's own progress in the reply, after the sign-in itself is done.
    if (!call.settings.has_tutorial)
        signedInAccount.sessionData->account->is_tutorial = LastTutorialGroup;
    return ReplyWith(call, DataAccount{true, signedInAccount});
}

std::string SignOut(const Call& call)
{
    // Takes the session id from the cookie, not an account id, so the body isn't needed.
    Accounts(call.store).SignOut(call.sessionId);
    return ReplyWith(call, Success{true});
}

std::string Tutorial(const Call& call)
{
    // Groups from 0 to 1,000,000 are accepted; a larger number is refused before the account is
    // touched.
    const int32_t group = call.body.Number<int32_t>("is_tutorial", LastTutorialGroup);
    return ReplyWith(
        call, DataTutorialSet{true, Accounts(call.store).FinishTutorial(call.caller, group)});
}

// --- tables ---

template <class Root> std::string TableReplyWith(const Call& call, const auto& rows)
{
    // `Root` differs for each table, but all of them share the members filled in here, so one
    // template serves every case of SharedTable.
    Root reply{.url = call.request.path};
    auto& data = reply.data.emplace();
    data.is_success = true;
    // The key goes back as the decrypted text, although SharedTable has already read the same
    // member as a number.
    data.key = call.body.DecryptText("key");
    // The rows are copied, since the loaded tables are shared by all requests.
    data.const_data.emplace().rows = rows;
    return engine::WriteRecord(reply);
}

std::string SharedTable(const Call& call)
{
    using enum eSHARE_INDEX;
    const Tables& tables = call.store.tables;
    // The client's number selects the table. Gifts, race rewards, race chests, bots, coupons and
    // chip upgrades have no case here, so no key can fetch them. A new table needs a case of its
    // own, or its key is refused as malformed.
    switch (eSHARE_INDEX(call.body.DecryptNumber<int32_t>("key")))
    {
    // clang-format off
    case CAR:         return TableReplyWith<RootShareCAR>(call, tables.cars);
    case CHARACTER:   return TableReplyWith<RootShareCHARACTER>(call, tables.characters);
    case SPOILER:     return TableReplyWith<RootShareSPOILER>(call, tables.spoilers);
    case TIRE:        return TableReplyWith<RootShareTIRE>(call, tables.tires);
    case CAR_SET:     return TableReplyWith<RootShareCARSET>(call, tables.carSets);
    case PAINT:       return TableReplyWith<RootSharePAINT>(call, tables.paints);
    case SKILL:       return TableReplyWith<RootShareSKILL>(call, tables.skills);
    case LEVEL:       return TableReplyWith<RootSharetLEVEL>(call, tables.levels);
    case CHIP:        return TableReplyWith<RootShareCHIP>(call, tables.chips);
    case MAP:         return TableReplyWith<RootShareMAP>(call, tables.maps);
    case LEAGUE:      return TableReplyWith<RootShareLEAGUE>(call, tables.leagues);
    case CHEST:       return TableReplyWith<RootShareCHEST>(call, tables.chests);
    case CHEST_UNIT:  return TableReplyWith<RootShareCHEST_UNIT>(call, tables.chestUnits);
    case SHOP:        return TableReplyWith<RootShareSHOP>(call, tables.shop);
    case PET:         return TableReplyWith<RootSharePET>(call, tables.pets);
    case TOPIC:       return TableReplyWith<RootShareTOPIC>(call, tables.topics);
    case CHANNEL:     return TableReplyWith<RootShareChannel>(call, tables.channels);
    case COUNTRY:     return TableReplyWith<RootShareCOUNTRY>(call, tables.countries);
    case LEAGUE_OPEN: return TableReplyWith<RootObjectLeagueOpenTime>(call, tables.openTimes);
    default:          throw Refusal{Refusal::Malformed};
        // clang-format on
    }
}

// Adds the success flag around a resource. UserTable and LeagueRanking use it, so their replies
// have the same outer form.
template <class Resource> std::string ResourceReplyWith(const Call& call, Resource resource)
{
    return ReplyWith(call, ResourceData<Resource>{true, std::move(resource)});
}

R_ACCOUNT_STATS StatsOf(const Call& call)
{
    // Joins the chests of one slot in both leagues, Speed first: values 3 and 7 become "3:7".
    // Slots count from 0, but the reply's members count from 1, so slot 0 goes into
    // `rche_index_1`. The order of the two leagues is part of the format.
    const auto chestsIn = [chests = ChestsOf(call)](int slot)
    {
        return engine::Format("{0}:{1}", chests.InSlot(League::Speed, slot),
                              chests.InSlot(League::Items, slot));
    };
    return {.level = 1,    // there is no way to gain experience
            .use_inventory = GarageOf(call).EquipmentSetInUse(),
            .use_character = GarageOf(call).DriverInUse(),
            .rche_index_1 = chestsIn(0),
            .rche_index_2 = chestsIn(1),
            .rche_index_3 = chestsIn(2),
            .rche_index_4 = chestsIn(3)};
}

std::string UserTable(const Call& call)
{
    using enum eRESOURCE_INDEX;
    const auto table = eRESOURCE_INDEX(call.body.DecryptNumber<int32_t>("key"));
    // The member function passed in decides both the row type, which is deduced from its return
    // type, and the conversion of each item. `table` is captured, so the items fetched are of the
    // kind that the switch has just matched. An account without such items gets an empty list, not
    // a refusal.
    const auto items = [&]<class Row>(Row (Item::*asRow)() const)
    {
        std::vector<Row> rows;
        for (const Item& item : GarageOf(call).Items(table))
            rows.push_back((item.*asRow)());
        return ResourceReplyWith(call, rows);
    };
    // Account stats, chests, equipment sets and the profile aren't made from Item rows, so they
    // are built by their own rule objects.
    switch (table)
    {
    // clang-format off
    case ACCOUNT_STATS: return ResourceReplyWith(call, StatsOf(call));
    case CAR:           return items(&Item::AsCar);
    case PAINT:         return items(&Item::AsPaint);
    case CHARACTER:     return items(&Item::AsCharacter);
    case CHIP:          return items(&Item::AsChip);
    case SPOILER:       return items(&Item::AsSpoiler);
    case TIRE:          return items(&Item::AsTire);
    case CHEST:         return ResourceReplyWith(call, ChestsOf(call).All());
    case INVENTORY:     return ResourceReplyWith(call, GarageOf(call).EquipmentSets());
    case PROFILE:       return ResourceReplyWith(call, Leagues(call.store).Profile(call.caller));
    default:            throw Refusal{Refusal::Malformed};
        // clang-format on
    }
}

// --- the garage ---

std::string Balance(const Call& call)
{
    return ReplyWith(call, DataAuthGoods{true, GarageOf(call).Balance()});
}

std::string BuyCharacter(const Call& call)
{
    // Only the offer's index is read from the request. The client sends no price, so the cost has
    // to come from the server's side.
    const int64_t offer = call.body.DecryptNumber("shop_index");
    return ReplyWith(call, DataShopCharacter{true, GarageOf(call).BuyCharacter(offer)});
}

std::string BuyCarSet(const Call& call)
{
    const int64_t offer = call.body.DecryptNumber("shop_index");
    return ReplyWith(call, DataShopCarSet{true, GarageOf(call).BuyCarSet(offer)});
}

std::string Equip(const Call& call)
{
    GarageOf(call).Equip(call.body.DecryptNumber("inventory_index"),
                         eRESOURCE_INDEX(call.body.DecryptNumber<int32_t>("e_resource_index")),
                         call.body.DecryptNumber("target_index"));
    return ReplyWith(call, Success{true});
}

std::string UpgradeChips(const Call& call)
{
    // An upgrade takes three chips. If one of the members is missing, reading it refuses the
    // request before the garage is asked to change anything.
    return ReplyWith(call, GarageOf(call).Upgrade({call.body.DecryptNumber("rchi_index_1"),
                                                   call.body.DecryptNumber("rchi_index_2"),
                                                   call.body.DecryptNumber("rchi_index_3")}));
}

std::string OpenChest(const Call& call)
{
    // Unlike the shop's members, these two are read without decryption. The cost is what the
    // client states, and is handed to Open together with the chest.
    const NetChestItemList rewards{
        ChestsOf(call).Open(call.body.Number("chest_index"), call.body.Number("open_cost"))};
    return ReplyWith(call, NetChestData{true, rewards});
}

std::string UseCoupon(const Call& call)
{
    return ReplyWith(call, ChestsOf(call).UseCoupon(call.body.Text("serial_no")));
}

// --- races ---

std::string IsLeagueOpen(const Call& call)
{
    // The flag has to be a JSON boolean. Its absence is a refusal, not a choice of the item
    // league.
    const League league = call.body.Flag("is_speed") ? League::Speed : League::Items;
    return ReplyWith(call, Success{Leagues(call.store).IsOpen(league)});
}

std::string Bots(const Call& call)
{
    // The caller drives one of the six cars, so at most 5 bots can be requested.
    const int count = call.body.Number<int>("bot_count", Tables::CarsPerRace - 1);
    // The match number may use all 64 bits, so it is read as unsigned. The default type would
    // refuse values above the int64_t maximum.
    const uint64_t match = call.body.Number<uint64_t>("matching_number");
    return ReplyWith(call, Data_AIPlayerList{true, Leagues(call.store).Bots(count, match)});
}

// Ignores "is_team_play", which is false for a lone player among computer drivers, although their
// team still wins or loses.
std::string ReportRace(const Call& call)
{
    // Cars and ranks count from 0, so with six cars the highest valid value is 5.
    constexpr int32_t last = Tables::CarsPerRace - 1;
    std::vector<Result_BotRequestInfo> cars;
    // All cars are read and checked before Report is called, so one bad entry refuses the whole
    // report. A list of more than six cars is refused as well. Only `rating` may be -1 for
    // unknown; the other numbers can't be negative.
    for (const Body& car : call.body.Objects("rating_result", Tables::CarsPerRace))
        cars.push_back({.index = car.Number("index", last),
                        .is_retire = car.Flag("is_retire"),
                        .rank = car.Number("rank", last),
                        .team_rank = car.Number("team_rank", 2),
                        .uuid = car.Number<uint64_t>("uuid"),
                        .rating = car.NumberOrUnknown("rating", 1'000'000)});
    const uint64_t race = call.body.Number<uint64_t>("identifying_number");
    return ReplyWith(call, Leagues(call.store).Report(call.caller, race, cars));
}

std::string Reward(const Call& call)
{
    // Nothing is read from the body, so the client can't influence which reward is paid or to
    // whom.
    return ReplyWith(call, Leagues(call.store).PayReward(call.caller));
}

std::string Standing(const Call& call)
{
    return ReplyWith(call, Data_MyLeagueInfo{Leagues(call.store).Standing(call.caller)});
}

std::string LeagueRanking(const Call& call)
{
    // The caller's own standing and both rankings are read through one object within the same
    // call, so they go out together in a single reply.
    const Leagues leagues(call.store);
    return ResourceReplyWith(
        call, Resource_LeagueRankingList{.my_rank = leagues.Standing(call.caller),
                                         .top_ranker_item = leagues.Ranking(League::Items),
                                         .top_ranker_speed = leagues.Ranking(League::Speed)});
}

std::string TimeAttackRanking(const Call& call)
{
    return ReplyWith(call, TimeAttack(call.store).Ranking(call.body.Number<int32_t>("map_index")));
}

// `user_id` stays empty, since it is an account's only secret.
std::string Names(const Call& call)
{
    DataUserSimpleInfo names;
    std::set<int64_t> addedIds;
    // The list may be no longer than a ranking. Ids without an account are left out, and a
    // repeated id is answered once, in the place where it first appears: for 7, 7, 9 with no
    // account 9, the reply has one entry. The account is tested before the insertion, so
    // `addedIds` holds only ids that were answered.
    for (const int64_t uuid : call.body.Numbers("uuid_array", TimeAttack::RankingLength))
        if (const auto player = Accounts(call.store).Find(uuid);
            player && addedIds.insert(uuid).second)
            names.user_simple_info.push_back({.uuid = player->uuid, .nick_name = player->nickName});
    return ReplyWith(call, names);
}

// A route needs a session and has an encrypted reply unless its entry says otherwise. The first
// four run before the client has a session, and only LeagueOpen replies in plain JSON. Entries
// that change a default use designated initializers, which show the exception by name.
constexpr Route Routes[] = {
    {.path = WebPaths::GetFrontServer, .answer = FrontServer, .needsSession = false},
    {.path = WebPaths::OIDTokenSend, .answer = ValidateToken, .needsSession = false},
    {.path = WebPaths::Guestlogin, .answer = GuestId, .needsSession = false},
    {.path = WebPaths::WebLogin, .answer = SignIn, .needsSession = false},
    {WebPaths::authLogout, SignOut},
    {WebPaths::SetTutorial, Tutorial},
    {WebPaths::ShareData, SharedTable},
    {WebPaths::ResourceData, UserTable},
    {WebPaths::UpdateGoods, Balance},
    {WebPaths::ShopBuyCharacter, BuyCharacter},
    {WebPaths::ShopBuyCarSet, BuyCarSet},
    {WebPaths::MyRoomInvnetorySet, Equip},
    {WebPaths::ChipUpgrade, UpgradeChips},
    {WebPaths::ChestOpen, OpenChest},
    {WebPaths::UseCoupon, UseCoupon},
    {.path = WebPaths::LeagueOpen, .answer = IsLeagueOpen, .isEncrypted = false},
    {WebPaths::AIPlayerList, Bots},
    {WebPaths::BotRatingInfo, ReportRace},
    {WebPaths::GameReward, Reward},
    {WebPaths::MyLeagueInfo, Standing},
    {WebPaths::LeagueRanking, LeagueRanking},
    {WebPaths::TimeAttackRanking, TimeAttackRanking},
    {WebPaths::TimeAttackRankerNickName, Names}};
}    // namespace

const Route* FindRoute(std::string_view path)
{
    // Compares the whole path, so a longer path with the same start isn't found. The returned
    // pointer refers to the constant array and stays valid for the life of the program.
    const Route* const found = std::ranges::find(Routes, path, &Route::path);
    return found == std::end(Routes) ? nullptr : found;
}
}    // namespace server
