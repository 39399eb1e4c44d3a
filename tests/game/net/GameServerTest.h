// A player who is signed in at the real web server, and a scripted game server for him. The game's
// clock moves only in Wait.
#pragma once

#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/player/YxShareData.h"
#include "game/wire/Table.h"
#include "tests/game/net/ScriptedServer.h"
#include "tests/game/net/WebTest.h"

using enum EPacket;
using enum ERoomCommand;
using enum ETimeAttackModeCommand;

// A table of numbers alone, by its CreateX.
template <class Create, class... Fields> Bytes TableOf(Create create, Fields... fields)
{
    TableBuilder builder;
    return builder.Finish(create(builder, fields...));
}

class GameServerTest : public WebTest
{
protected:
    GameServerTest();

    void ArriveAtWeb();    // by m_Settings; the working server is still the real one
    void Connect();        // and the scripted one has the sign-in to answer
    void Arrive();         // all the way, with UDP set up
    void SetUpUdp(ScriptedServer& server);
    ScriptedServer& AddServer(const std::string& id, const std::string& host);

    static Packet SignInAnswer(int32_t result);
    static Datagram OwnAddress(int32_t port = 4321);

    // Frames, for 20 seconds at most.
    void Await(const std::function<bool()>& condition);
    void Wait(double seconds) { m_World->RunSeconds(seconds); }

    void SetLock(bool isSet);    // the hub's, by requests that nobody hears of

    // With the server in use. When Tell returns, the game has dealt with the message.
    void Tell(const Packet& packet);
    std::vector<Packet> Heard();    // all that the game has sent since the last call
    Texts HeardNames();
    Packet HeardOne();
    Texts Analytics() { return std::exchange(m_Analytics, {}); }

    static YxNetworkInterface& Hub() { return *YxGlobals::net_interface; }
    static YxNetworkLobby& Lobby() { return *YxGlobals::netLobby; }
    static YxRoomData& TheRoom() { return *YxGlobals::PlayerM->GameRoomData(); }
    static uint64_t OwnUuid() { return YxUserInfo::Get().Account().AccountUID(); }
    ScriptedServer& Server() { return m_Servers.at(YxShareData::CurrentWorkingServer->server_id); }

private:
    std::map<std::string, ScriptedServer> m_Servers;
    Texts m_Analytics;
};
