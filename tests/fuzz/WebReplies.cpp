// Reads the input as each response of the web and centre servers: the tables downloaded at sign-in,
// replies to other requests, and the bulletin.
#include "game/net/web/Bulletin.h"
#include "game/net/web/WebTables.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/protocol/ciphers/Bytes.h"
#include "game/protocol/web/Encrypt.h"
#include "game/protocol/web/GarageRecords.h"
#include "game/protocol/web/RankingRecords.h"
#include "game/protocol/web/SignInRecords.h"
#include "tests/fuzz/Reader.h"

using namespace game;
using namespace game::YxNetwork;

// Calls Response once per type, from left to right, and drops the results.
template <class... Roots> static void ReadAll(const YxNetResponse& response)
{
    (response.Response<Roots>(), ...);
}

READER(WebReplies)
{
    // The same key encrypts and decrypts below, so the parsers get the input's own bytes.
    const std::string key(Encrypt::KeySize, 'k');
    engine::HttpResponse reply;
    reply.state = engine::HttpResponse::State::Finished;
    reply.status = 200;
    reply.body = bytes;
    // First the input stands for the encrypted body itself, which tests how a damaged one is
    // decoded. The second response encrypts the input beforehand, so that it gets past the
    // decoding.
    YxNetResponse(reply, {}, key);
    reply.body = Encrypt::Encode(bytes, key);
    const YxNetResponse response(reply, {}, key);
    response.RefusalCode();
    for (const auto* const tables : {&SharedTables(), &UserTables()})
        for (const WebTable& table : *tables)
            if (const WebTable::Store store = table.read(response))
                store();
    if (const WebTable::Store store = GoodsTable().read(response))
        store();
    ReadAll<RootObjectFrontServerInfo, RootObjectOIDToken, RootObjectGuestID,
            RootObjectWhiteServerList, RootObjectWhiteNotice, RootObjectAccount,
            RootObjectMyRoomChangePart, RootEnchantNewChip, NetChestOpenResponse,
            LeagueModeGameRewardsRoot, RootObjectCoupon, RootObjectLeagueIsOpen,
            RootObject_AIPlayerList, RootObject_BotResultInfo, RootObject_MyLeagueInfo,
            RootObjectTIME_ATTACK_RANKING, RootObjectUserSimpleInfo, RootObjectTutorialSet,
            RootObjectR_PROFILE, RootObjectShopCarSet, RootObjectShopCharacter,
            RootObject_LeagueRankingList>(response);
    // Encoding the input as Base64 first lets its bytes through to the code behind that decoding.
    Bulletin::Read(ToBase64(AsBytes(bytes)));
    // The store functions above write to objects that outlive this call. Clearing them keeps one
    // input from affecting the next.
    YxInventory::Get().ClearInventory();
    YxDataManager::Get().ClearAllData();
}
