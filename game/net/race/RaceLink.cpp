/*
 * Connects a running race to the network. Outgoing calls check whether sending makes sense, have
 * RaceTables build the message body where one is needed, and pass it to the hub, or to the lobby
 * for leaving time attack. Incoming car states, departures and host changes arrive through
 * listeners registered in OnCreate, and are applied to the remote cars or sent on as an event. The
 * race reaches this object through YxGameGlobals, so the login, which creates the hub and lobby,
 * has to exist first.
 */
#include "game/net/race/RaceLink.h"

#include "game/context/RoomEvents.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/net/race/RaceTables.h"
#include "game/vehicle/YxVehicleRemoteController.h"

using namespace game::YxNetwork;

namespace game
{
DESCRIBE(RaceLink)

namespace
{
// Doesn't check for null, so callers that may run while the application quits must test
// YxGlobals::net_interface first, as SendTCP_GetItem does.
YxNetworkInterface& Hub()
{
    return *YxGlobals::net_interface;
}

// Null for an empty slot and for the local player's car.
YxVehicleRemoteController* RemoteCar(const YxGM& master, int slot)
{
    YxVehicleBase* const car = master.GetVehicleFromPlayerSlotID(slot);
    // The cast is unchecked and relies on a rule: a car that isn't local is a
    // YxVehicleRemoteController. A new kind of car that breaks it would make this undefined
    // behaviour.
    return car && !car->IsVehicleLocal() ? static_cast<YxVehicleRemoteController*>(car) : nullptr;
}

void LogUse(int skillCode, int slot, const SkillUsePackets& packets)
{
    YxLog::War("[UseItem] SkillID:", skillCode, " FromID:", slot);
    // Only the first packet is logged, and it may be missing or null.
    if (packets.empty() || !packets.front())
        return YxLog::Nor("target & info  null");
    YxLog::War("iTargetCnt : ", packets.front()->m_TargetInfo.size());
    for (const Packet_SkillUse::TargetInfo& target : packets.front()->m_TargetInfo)
        YxLog::War("TargetSlotID : ", int(target.TargetSlotID), " Send Rate : ", int(target.Rate),
                   " action flag : ", int(target.typeRecieveActing));
}
}    // namespace

void RaceLink::OnCreate()
{
    assert(YxGlobals::net_interface && YxGlobals::netLobby && "create the login first");
    YxGameGlobals::Use(this);
    Hub().OnRelayedStateListeners.Add({this, &RaceLink::OnRelayedState});
    YxGlobals::netLobby->OnNotifyLeaveGameRoomListeners.Add({this, &RaceLink::OnPlayerLeft});
    YxGlobals::netLobby->OnNotifyRoomHostChangeListeners.Add({this, &RaceLink::OnHostChanged});
}

void RaceLink::OnDestroy()
{
    // The cast gives the null pointer a type, which tells Use that the race network is the service
    // to clear.
    YxGameGlobals::Use(static_cast<RaceNetwork*>(nullptr));
}

bool RaceLink::IsInOnlineRace() const
{
    // The hub is checked too, so this turns false once it is gone.
    return YxGlobals::is_Ingame && YxGlobals::is_logined && YxGlobals::net_interface;
}

float RaceLink::LastPing() const
{
    // Converted to float before dividing, so 250 becomes 0.25 and not 0.
    return float(Hub().m_lReSendPing) / 1000;
}

float RaceLink::DelayOf(uint64_t serverTime) const
{
    return Hub().DelayOf(serverTime);
}

// --- received ---

void RaceLink::OnRelayedState(const Bytes& body)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // States can still arrive when no race is loaded or after it has finished, and are then
    // dropped.
    if (!master || master->m_IsGameFinish)
        return;
    // The body comes from the network, so it may not decode. Only a decoded state has a slot to
    // look up, and only a remote car takes it: the local car is driven here and mustn't be
    // overwritten.
    const std::optional<SyncPacket> state = ReadCarState(body);
    if (!state)
        engine::Warn("a car's state from the relay can't be read and is ignored");
    else if (YxVehicleRemoteController* const car = RemoteCar(*master, state->m_Slot))
        car->m_VehicleSync.Receive(*state);
    else
        YxLog::Nor("TargetVehicle null or vehicle local");
}

void RaceLink::OnPlayerLeft(int slot)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Relies on the order of GameState: up to and including RETIRED, the leaver's car is handed
    // over by ReplacePlayer, and in later states it is left as it is.
    if (!master || master->GetGameState() > GameState::RETIRED)
        return;
    if (YxVehicleRemoteController* const car = RemoteCar(*master, slot))
        car->ReplacePlayer();
}

void RaceLink::OnHostChanged()
{
    // Passes the lobby's notification on as an event, so that its listeners don't need to know the
    // lobby.
    HostNotice.Send();
}

// --- a room's race ---

void RaceLink::SendPacket_ReqCompleteLoading()
{
    Hub().SendPacket_ReqCompleteLoading();
}

void RaceLink::SendPacket_ReqStartPlaying()
{
    Hub().SendPacket_ReqStartPlaying();
}

void RaceLink::SendUDP_Game_SyncPlayer(const SyncPacket& car, const YxRoomPlayer& to)
{
    // Without a UDP connection, or an address for the other player, the state is dropped and not
    // queued. UDP doesn't guarantee delivery anyway, so receivers have to cope with gaps.
    if (!YxGlobals::is_UdpConnected || to.UdpIP().empty())
        return;
    // Addressed to one player: the packet goes to the relay, and the table carries the recipient's
    // details. Reaching several players takes one call for each.
    Hub().SendUDP(EUDPPacket::PKTUDP_SERVER_RELAY_RQ,
                  CarStateTable(car, Hub().m_UDPServerIp, Hub().m_UDPPort, to));
    if (WireLogSwitch)
        YxLog::Nor(
            "-- [SendUDP_Sync]-- fromSlot : ", int(car.m_Slot), " fromPort : ", Hub().m_UDPPort,
            " topeerID : ", to.m_Slot, " toPort : ", to.UdpPort(),
            " m_CurrentDistance : ", car.m_State.m_CurrentDistance, " -- END [SendUDP_Sync] --");
}

void RaceLink::SendTCP_GetItem(int slot, int16_t firstItem, int16_t secondItem)
{
    // While the application quits, the hub may already be gone, but an ending race still empties
    // the item slots.
    if (YxGlobals::net_interface)
        Hub().SendPacket({ERoomCommand::ERoomCommandSkillItemGetReq,
                          HeldItemsTable(slot, firstItem, secondItem)});
}

void RaceLink::SendTCP_UseItem(int skillCode, int slot, const SkillUsePackets& packets)
{
    const YxRoomData* const room = YxGlobals::PlayerM->GameRoomData();
    // The room is needed to build the table, so without one nothing is sent. Item use in
    // DAILYTRACK_ITEM isn't reported either.
    if (!room || room->CurrentGameMode() == eGameMode::DAILYTRACK_ITEM)
        return;
    if (WireLogSwitch)
        LogUse(skillCode, slot, packets);
    // The slot is used only for the log above. The message is built from the skill code, the
    // packets and the room.
    Hub().SendPacket({ERoomCommand::ERoomCommandSkillReq, ItemUseTable(skillCode, packets, *room)});
}

void RaceLink::SendPacket_ReqKickOtherUserAtRoom(const std::vector<uint8_t>& serverSlots)
{
    Hub().SendPacket_ReqKickOtherUserAtRoom(KickTable(serverSlots));
}

void RaceLink::SendPacket_ReqGameResult(const GameResult& result)
{
    Hub().SendPacket_ReqGameResult(GameResultTable(result));
}

void RaceLink::SendPacket_ReqLeaveRoom()
{
    Hub().SendPacket_ReqLeaveRoom();
}

// --- time attack ---

void RaceLink::SendPacket_ReqTimeAttackCommandPlayingNow()
{
    Hub().SendPacket_ReqTimeAttackCommandPlayingNow();
}

void RaceLink::SendPacket_ReqTimeAttackCommandUpdateLapCount()
{
    Hub().SendPacket_ReqTimeAttackCommandUpdateLapCount();
}

void RaceLink::SendPacket_ReqTimeAttackCommandFinish(TimeAttackEndReason end, uint64_t milliseconds,
                                                     const std::vector<uint32_t>& laps)
{
    // The end reason, the total time and the laps travel in one table, so the caller must have the
    // complete list of laps by now.
    Hub().SendPacket_ReqTimeAttackCommandFinish(TimeAttackFinishTable(end, milliseconds, laps));
}

void RaceLink::RequestLeaveTimeAttackMode()
{
    // Leaving goes through the lobby, unlike the time attack commands above, which go straight to
    // the hub.
    YxGlobals::netLobby->RequestLeaveTimeAttackMode();
}
}    // namespace game
