// A player signed in at the real web server, with a scripted game server. The game's clock advances
// in Wait and Settle, but not while the test waits for the game server's messages.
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

// Builds a table with the function that the schema generates for it, such as CreateResponse.
template <class Create, class... Fields> Bytes TableOf(Create create, Fields... fields)
{
    TableBuilder builder;
    return builder.Finish(create(builder, fields...));
}

class GameServerTest : public WebTest
{
protected:
    GameServerTest();

    void SignInAtWeb();      // signs in to the web server only; uses m_Settings
    void Connect();          // connects to the scripted server, which must then answer the sign-in
    void SignInWithUdp();    // connects, signs in and sets up UDP
    void SetUpUdp(ScriptedServer& server);
    ScriptedServer& AddServer(const std::string& id, const std::string& host);

    static Packet SignInAnswer(int32_t result);
    static Datagram UdpConnectRequest(int32_t port = 4321);

    // Runs frames until the condition is true. Throws after two minutes.
    void Await(const std::function<bool()>& condition);
    void Wait(double seconds) { m_World->RunSeconds(seconds); }

    void SetLock(bool isSet);    // sets or clears the send lock, as a request or its answer would

    // Sends a message from the server that the game is connected to, and returns once the game has
    // handled it.
    void SendToGame(const Packet& packet);
    // Returns everything that the game has sent since the last call.
    std::vector<Packet> ReceivedMessages();
    Texts ReceivedNames();
    Packet OnlyMessage();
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
