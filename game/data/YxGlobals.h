// Global access to managers. They register themselves when created, and read as null once
// destroyed.
#pragma once

#include "engine/base/Thing.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"

namespace game
{
class HbInventory;
class YxAssetManager;
class YxDisplayModelController;
class YxLogin;
class YxNetworkInterface;
class YxNetworkLobby;
class YxPlayerManager;

struct YxGlobals
{
    static inline engine::Handle<YxAssetManager> AssetM;
    static inline engine::Handle<YxDisplayModelController> DisplayModelController;
    static inline engine::Handle<YxPlayerManager> PlayerM;
    static inline engine::Handle<YxLogin> login;
    static inline engine::Handle<YxNetworkInterface> net_interface;
    static inline engine::Handle<YxNetworkLobby> netLobby;

    static YxCSVDataPool& s_ScriptCSVDataPool() { return YxCSVDataPool::Init(); }
    static HbItemDB& s_ScriptItemDB() { return HbItemDB::Instance(); }
    static HbInventory& s_ScriptInventoryM();    // the older inventory, implemented in game/legacy

    static inline bool is_logined = false;         // the game server has accepted the player
    static inline bool is_UdpConnected = false;    // a UDP socket for races has been opened
    static inline bool is_Ingame = false;          // a room's race or a time attack is running

    static inline std::string noticePopupUrl;    // the news page shown in the lobby
    static inline bool isNoticePopupShown = false;
};
}    // namespace game
