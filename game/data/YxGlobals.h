// The hub: managers that live as long as the application put themselves in when they wake, and read
// as none once they are gone.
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
    static HbInventory& s_ScriptInventoryM();    // the older inventory; game/legacy has this

    static inline bool is_logined = false;         // the game server knows the player
    static inline bool is_UdpConnected = false;    // races have their own connection
    static inline bool is_Ingame = false;          // a race of a room, or against the clock, runs

    static inline std::string noticePopupUrl;    // the lobby shows it once by itself
    static inline bool isNoticePopupShown = false;
};
}    // namespace game
