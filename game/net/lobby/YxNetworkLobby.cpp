/*
 * Turns lobby requests into messages for the hub, and the server's answers and notices into
 * changes to the player manager's active room. Requests are written with a TableBuilder, and the
 * handlers verify the received bytes before reading them. The room and its mode must exist before
 * a request to enter is sent, because the handlers fill whichever room is active when the answer
 * arrives. Quick join, create and join share ReadEnterResult and SetRoomInfoFromServer. Created
 * and joined rooms then go through OnRoomEntered, unless bots are to take all the other seats.
 */
#include "game/net/lobby/YxNetworkLobby.h"

#include "game/context/YxPlayerManager.h"
#include "game/core/logs/LogManager.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/lobby/RoomFromServer.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"
#include "game/wire/Results.h"
#include "game/wire/schema/Matching.h"
#include "game/wire/schema/Relay.h"
#include "game/wire/schema/TimeAttack.h"
#include "game/wire/schema/Waiting.h"

namespace game
{
DESCRIBE(YxNetworkLobby, CorAllUserReadyStatus, OnReceiveMatchmakingCompleteRequestRoutine,
         MoveToWorkingServer, WaitJoinRoomPlayer)

using namespace YxNetwork;
namespace Room = TRVNetwork::Room;

namespace
{
// Values for required fields that neither the server nor other clients use.
constexpr uint16_t AnyPaint = 1;
constexpr uint16_t AnyPet = 1;
constexpr uint16_t NoPet = 0;
constexpr uint16_t AnyMap = 1;

// The bot count of a match with one real player: every seat but one. In a room for eight that
// would be 7. Creating a room treats this count as a special case.
constexpr int LonePlayerBotCount = YxRoomData::s_MaxPlayerCount - 1;

// `create` is the CreateEquipment function of the request's namespace.
auto OwnEquipment(TableBuilder& builder, auto create, uint16_t pet)
{
    // The first three parts are sent as car, spoiler and tire, the same order that
    // OnNotifyEquipItemInRoom writes them back in. Without an equipped character, 0 is sent.
    const YxInventory& inventory = YxInventory::Get();
    const auto parts = inventory.GetEquippedVehicleParts();
    const auto character = inventory.GetEquippedCharacterItem();
    return create(builder, uint16_t(parts[0]), uint16_t(parts[1]), uint16_t(parts[2]), AnyPaint,
                  uint16_t(character ? character->ItemDataIndex() : 0), pet);
}

// Reads the result of creating, joining or quick-joining a room. Null if the result is unknown or
// the answer is unreadable.
template <class Result, class Response>
std::optional<Result> ReadEnterResult(const VerifiedTable<Response>& answer, Result success,
                                      std::string_view logLine)
{
    // The room is checked only on success, so a refusal without a room is still readable. After a
    // success, callers may use RoomInfo and its members without further null checks.
    if (!answer || (Result(answer->Result()) == success && !IsValidRoom(answer->RoomInfo())))
    {
        LogDropped("the answer to entering a room");
        return std::nullopt;
    }
    const Result result{answer->Result()};
    YxLog::Nor(logLine, result);
    // Relies on the results being numbered from 0 without gaps. With five names, 4 is known and 5
    // gives null, so callers don't mistake a new code for an ordinary refusal.
    const bool isKnown = size_t(answer->Result()) < NamesOfEnum(result).Members().size();
    return isKnown ? std::optional(result) : std::nullopt;
}
}    // namespace

void YxNetworkLobby::OnCreate()
{
    YxGlobals::netLobby = this;
}

// Must run before answers are handled, since the handlers use m_Login and m_Callbacks without
// checking them. The player manager and login.m_LoadData must already exist.
void YxNetworkLobby::Initialize(YxLogin& login, std::shared_ptr<RoomCallbacks> callbacks)
{
    m_Login = login;
    m_Callbacks = std::move(callbacks);
    YxGlobals::PlayerM->IsHost = false;
    login.m_LoadData->OnResponseAIPlayerListListeners.Add({this, &YxNetworkLobby::OnAIPlayerList});
    login.m_LoadData->OnUTimeAttackRankingInit.Add(
        {this, &YxNetworkLobby::OnUTimeAttackRankingInit});
}

// --- this device's UDP address ---

void YxNetworkLobby::UdpSetInfo()
{
    namespace Setup = TRVNetwork::UDP::Setup;
    YxNetworkInterface& hub = *YxGlobals::net_interface;
    LogOnScreen("[UdpSetInfo port]-{0} -END", hub.m_UDPPort);

    TableBuilder request;
    const auto address = request.CreateString(hub.m_UDPServerIp);
    // The message has two pairs of address and port. Both get the same values here, and the
    // address string is created once for the two.
    hub.SendPacket_ReqSetupUDP(request.Finish(Setup::CreateRequest(
        request, Setup::CreateArguments(request, address, hub.m_UDPPort, address, hub.m_UDPPort))));
}

// Sets IsUdpConnected only on a readable success. An unreadable answer is just logged, while a
// refusal also tells the player.
void YxNetworkLobby::StartUdpComplete(ByteView body)
{
    const VerifiedTable<TRVNetwork::UDP::Setup::Response> answer{body};
    if (!answer)
        LogDropped("the answer to the UDP address");
    else if (answer->IsSuccess())
        IsUdpConnected = true;
    else
        m_Login->Callbacks().ShowMessage("Msg_CommonError", {});
}

// --- into a room ---

void YxNetworkLobby::RequestQuickJoin(eGameMode mode)
{
    namespace QuickJoin = Room::Parameter::QuickJoin;
    YxGlobals::PlayerM->IsHost = false;
    // The room is created before sending, because the answer is read into the active room, and the
    // fallback in OnResponseQuickJoin takes the mode from it.
    YxGlobals::PlayerM->CreateGameRoom(mode);

    TableBuilder request;
    const auto attribute = QuickJoin::CreateAttribute(request, false, mode == eGameMode::SPEED,
                                                      mode == eGameMode::ITEMTEAM);
    const auto equip = OwnEquipment(request, QuickJoin::CreateEquipment, NoPet);
    YxGlobals::net_interface->SendPacket_ReqQuickJoinRoom(
        request.Finish(QuickJoin::CreateRequest(request, attribute, equip)));
}

void YxNetworkLobby::OnResponseQuickJoin(ByteView body)
{
    using enum EQuickJoinResult;
    const VerifiedTable<Room::Parameter::QuickJoin::Response> answer{body};
    const auto result = ReadEnterResult(answer, EQuickJoinSuccess, "QuickJoin Result : ");
    if (!result)
        return;
    // Nothing to join, so this player opens a room outside any match, with group, number and bot
    // count 0. The local room stays, because RequestCreateGameRoom reads its mode. The outcome
    // then arrives in OnResponseCreateGameRoom.
    if (result == EQuickJoinNoRoom)
        return RequestCreateGameRoom(0, 0, 0);
    if (result != EQuickJoinSuccess)
        return YxGlobals::PlayerM->RemoveGameRoom();

    YxGlobals::PlayerM->IsHost = false;
    // The room may have been removed while the answer was under way. Then there is nothing to fill
    // and no listener is called.
    if (YxRoomData* const room = YxPlayerManager::ActiveRoom())
    {
        SetRoomInfoFromServer(*room, *answer->RoomInfo());
        OnResponseCreateOrJoinGameRoomListeners(true);
    }
}

void YxNetworkLobby::RequestCreateGameRoom(uint8_t matchingGroup, uint16_t matchingNumber,
                                           uint8_t botCount)
{
    namespace Create = Room::Parameter::Create;
    // The mode comes from the active room, not from a parameter. Without a room it is NONE, and
    // both mode flags are sent as false.
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    const eGameMode mode = room ? room->CurrentGameMode() : eGameMode::NONE;
    if (botCount != 0)
        LogManager::Get().SendLog(eLogIndex::LEAGUE_PLAY_WITH_BOT);

    TableBuilder request;
    // The item team flag is left off when bots take all the other seats, even though the local
    // room keeps its ITEMTEAM mode.
    const auto attribute =
        Create::CreateAttribute(request, false, mode == eGameMode::SPEED,
                                mode == eGameMode::ITEMTEAM && botCount != LonePlayerBotCount);
    const auto equip = OwnEquipment(request, Create::CreateEquipment, AnyPet);
    const auto matching =
        Create::CreateMatchingAttribute(request, matchingGroup, matchingNumber, botCount);
    YxGlobals::net_interface->SendPacket_ReqCreateRoom(request.Finish(Create::CreateRequest(
        request, AnyMap, YxRoomData::s_MaxPlayerCount, attribute, equip, matching)));
}

void YxNetworkLobby::OnResponseCreateGameRoom(ByteView body)
{
    using enum ECreateGameResult;
    const VerifiedTable<Room::Parameter::Create::Response> answer{body};
    const auto result = ReadEnterResult(answer, ECreateGameOK, "--- Create Room Reuslt : ");
    if (!result)
        return;
    if (result != ECreateGameOK)
    {
        // Remove the failed room before calling the listeners. They may create a new room to
        // retry, and removing afterwards would delete that one instead.
        YxGlobals::PlayerM->RemoveGameRoom();
        OnResponseCreateOrJoinGameRoomListeners(false);
        return OnReceiveMatchmakingErrorListeners();
    }

    YxGlobals::PlayerM->IsHost = true;
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    if (!room)
        return;
    // Fills the room before the status changes and before BotPlayerCount decides how to go on.
    SetRoomInfoFromServer(*room, *answer->RoomInfo());
    // With no other real player to wait for, the bots are requested at once. This path skips
    // OnRoomEntered, so neither the wait nor the listener call there takes place.
    room->SetCurrentStatus(YxRoomData::Status::ResponseRoomCreated);
    if (room->BotPlayerCount() == LonePlayerBotCount)
        RequestBots(*room, LonePlayerBotCount);
    else
        OnRoomEntered(*room);
}

void YxNetworkLobby::OnGameRoomListNT(ByteView body)
{
    const VerifiedTable<Room::Info::Response> notice{body};
    if (!notice)
        return LogDropped("a list of rooms");

    // Each notice replaces the whole list, so one without rooms leaves it empty. If two rooms
    // share a matching number, try_emplace keeps the first.
    YxShareData::roomList.clear();
    if (notice->RoomInfo())
        for (const Room::Info::RoomInfo* const info : *notice->RoomInfo())
            YxShareData::roomList.try_emplace(info->MatchingNumber(),
                                              ListedRoom{info->No(), info->SyncNumber(),
                                                         info->MatchingNumber(),
                                                         info->CurrentUser(), info->MaxUser()});
    // Listeners see the complete new list, and the acknowledgement goes out after they return.
    OnGameRoomListNTListeners();
    YxGlobals::net_interface->SendPacket_GameRoomListAK();
}

void YxNetworkLobby::RequestJoinGameRoom(const ListedRoom& info)
{
    namespace Join = Room::Parameter::Join;
    TableBuilder request;
    const auto equip = OwnEquipment(request, Join::CreateEquipment, AnyPet);
    YxGlobals::net_interface->SendPacket_ReqJoinGameRoom(request.Finish(
        Join::CreateRequest(request, info.No, info.SyncNumber, info.MatchingNumber, false, equip)));
}

void YxNetworkLobby::OnResponseJoinGameRoom(ByteView body)
{
    using enum EJoinResult;
    const VerifiedTable<Room::Parameter::Join::Response> answer{body};
    const auto result = ReadEnterResult(answer, EJoinSuccess, "QuickJoin Result : ");
    if (!result)
        return;
    // The listed room is gone, so this player opens one with group, number and bot count 0. As
    // after a quick join, the local room must stay for its mode.
    if (result == EJoinNoRoom)
        return RequestCreateGameRoom(0, 0, 0);
    if (result != EJoinSuccess)
    {
        // As after a failed creation, the old room goes first, so that a listener can create its
        // successor.
        YxGlobals::PlayerM->RemoveGameRoom();
        return OnReceiveMatchmakingErrorListeners();
    }

    YxGlobals::PlayerM->IsHost = false;
    if (YxRoomData* const room = YxPlayerManager::ActiveRoom())
    {
        SetRoomInfoFromServer(*room, *answer->RoomInfo());
        room->SetCurrentStatus(YxRoomData::Status::ResponseRoomJoined);
        OnRoomEntered(*room);
    }
}

// Common end of creating and joining a room. It decides whether to wait for more players and
// whether the listeners may already hear of success.
void YxNetworkLobby::OnRoomEntered(YxRoomData& room)
{
    const bool expectsBots = room.BotPlayerCount() > 0;
    // Stops a wait left from an earlier room, so that two of them don't run side by side.
    Stop(&YxNetworkLobby::WaitJoinRoomPlayer);
    // A matched player may never arrive. WaitJoinRoomPlayer then fills the seat with a computer
    // driver.
    if (expectsBots || room.MatchRoomNumber() != 0)
        Start(&YxNetworkLobby::WaitJoinRoomPlayer);
    // When bots are expected, the room isn't ready to announce yet, so the listeners aren't called
    // from here.
    if (!expectsBots)
        OnResponseCreateOrJoinGameRoomListeners(true);
}

// Counts the bots in the room once it is full. Until then, BotPlayerCount is the expected number.
void YxNetworkLobby::RecountBotsOnceFull()
{
    // A count taken too early would replace the expected number with the bots present so far. With
    // three expected and one seated, it would drop to one.
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    if (room && room->PlayerCount() == YxRoomData::s_MaxPlayerCount)
        room->RefreshBotPlayerCount();
}

// --- in a room ---

void YxNetworkLobby::OnNotifyJoinGameRoom(ByteView body)
{
    const VerifiedTable<Room::NotifyEnter::Response> notice{body};
    if (!notice || !IsValidUser(notice->Member()))
        return LogDropped("the notice of a new player");
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    if (!room)
        return;

    // The mode decides the team. In ITEMTEAM, odd server indexes are red and even ones blue, so
    // index 3 becomes slot 2 on the red team.
    const YxRoomPlayer player = CreateFromServer(*notice->Member(), room->CurrentGameMode());
    YxLog::Nor(player.ToString());
    room->AddRoomPlayer(player);
    room->SetCurrentStatus(YxRoomData::Status::RoomJoinedNT);
    // Recount before the listeners run, so that they see the final number of bots if this player
    // filled the room.
    RecountBotsOnceFull();
    OnNotifyJoinGameRoomListeners(player);
}

void YxNetworkLobby::OnNotifyLeaveGameRoom(ByteView body)
{
    const VerifiedTable<Room::NotifyLeave::Response> notice{body};
    if (!notice || !IsValidIndexAtRoom(notice->IndexAtRoom()))
        return LogDropped("the notice that a player left");
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    if (!room)
        return;

    // The server counts from 1 and the room from 0, so index 1 is slot 0. The check above keeps
    // the slot from becoming negative.
    const int slot = notice->IndexAtRoom() - 1;
    room->RemovePlayerFromSlot(slot);
    RecountBotsOnceFull();
    OnNotifyLeaveGameRoomListeners(slot);
}

void YxNetworkLobby::SendReadyStatus(bool isReady)
{
    TableBuilder request;
    YxGlobals::net_interface->SendPacket_ReqUserReady(
        request.Finish(Room::Change::Ready::CreateRequest(request, isReady)));
}

void YxNetworkLobby::OnNotifyUserReady(ByteView body)
{
    const VerifiedTable<Room::Change::Ready::Response> notice{body};
    if (!notice || !IsValidIndexAtRoom(notice->IndexAtRoom()))
        return LogDropped("the notice that a player is ready");
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    // Once the ready count equals the player count, further notices change nothing and reach no
    // listener.
    if (!room || room->ReadyCount() == room->PlayerCount())
        return;

    const int slot = notice->IndexAtRoom() - 1;
    room->SetPlayerReady(slot, notice->IsReady());
    OnNotifyUserReadyListeners(slot);
}

// Only sends the request. The room player's parts are updated in OnNotifyEquipItemInRoom, when the
// server's notice arrives.
void YxNetworkLobby::ChangeEquipment(uint16_t bodyID, uint16_t spoilerID, uint16_t wheelID,
                                     uint16_t characterID)
{
    namespace Cars = Room::Change::Cars;
    YxLog::Nor("Change Parts Car ", bodyID);
    TableBuilder request;
    const auto equip =
        Cars::CreateEquipment(request, bodyID, spoilerID, wheelID, AnyPaint, characterID, AnyPet);
    YxGlobals::net_interface->SendPacket_ReqChangeEquipment(
        request.Finish(Cars::CreateRequest(request, equip)));
}

void YxNetworkLobby::OnNotifyEquipItemInRoom(ByteView body)
{
    const VerifiedTable<Room::Change::Cars::Response> notice{body};
    if (!notice || !notice->Equip())
        return LogDropped("a change of equipment");
    const auto& equip = *notice->Equip();
    YxLog::Nor("indexAtRoom : ", int(notice->IndexAtRoom()));
    YxLog::Nor("Change equipment : ", equip.Car());
    YxRoomPlayer* const player =
        YxGlobals::PlayerM->GetRoomPlayerFromSlot(notice->IndexAtRoom() - 1);
    if (!player)
        return;

    std::vector<int>& parts = player->m_ArrayVehicleParts;
    // Makes room for the three parts written below without shortening the list: an empty one grows
    // to 3, one of 5 keeps its last two entries.
    parts.resize(std::max<size_t>(parts.size(), 3));
    parts[0] = equip.Car();
    parts[1] = equip.Spoiler();
    parts[2] = equip.Tire();
    player->m_CharacterTopID = equip.Character();
    OnNotifyEquipItemInRoomListeners();
}

void YxNetworkLobby::OnRoomChangeHostNT(ByteView body)
{
    const VerifiedTable<Room::Change::Host::Response> notice{body};
    if (!notice)
        return LogDropped("a change of host");
    YxLog::Nor("iChangeHostIndexAtRoom : ", int(notice->IndexAtRoom()));

    // Goes through all slots, so the previous host loses the mark in the same pass that gives it
    // to the new one.
    for (int slot = 0; slot < YxRoomData::s_MaxPlayerCount; ++slot)
        if (YxRoomPlayer* const player = YxGlobals::PlayerM->GetRoomPlayerFromSlot(slot))
        {
            // No subtraction here: CreateFromServer stores the server's index unchanged as the
            // server slot, so both sides count from 1.
            player->m_IsHost = player->ServerSlot() == notice->IndexAtRoom();
            if (player->m_IsHost && player->Uuid() == m_Login->m_uuid)
                YxGlobals::PlayerM->IsHost = true;
        }
    OnNotifyRoomHostChangeListeners();
}

// --- leaving a room: for its race, or for good ---

engine::Routine YxNetworkLobby::CorAllUserReadyStatus()
{
    // Logs 5 down to 1 with a second after each, then sends the start. A caller that wants to call
    // it off must stop the routine before the last second ends.
    for (int seconds = 5; seconds > 0; --seconds)
    {
        YxLog::Nor("TIME : ", seconds);
        co_await engine::RealSeconds(1);
    }
    YxLog::Nor(" -- CorAllUserReadyStatus -- ");
    SendStart();
}

void YxNetworkLobby::SendStart()
{
    YxGlobals::net_interface->SendPacket_ReqMasterStart();
}

void YxNetworkLobby::OnRoomGameStartNT()
{
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    // The order matters: LeaveIfStartMissed can itself leave the room, so it is asked only if
    // there is a room that the player isn't already leaving.
    if (!room || room->IsLeaver() || m_Callbacks->LeaveIfStartMissed())
        return;
    // SetRoomInfoFromServer leaves the track empty for an unknown map ID. Without a track there is
    // no scene name, so the player gets a message and the scene stays.
    if (!room->TrackData())
    {
        engine::LogError("game server: the room's track is unknown, its race is skipped");
        return m_Login->Callbacks().ShowMessage("Msg_CommonError", {});
    }
    // The flag and status are set before the scene change, so code that runs during the change
    // already sees them.
    YxGlobals::is_Ingame = true;
    room->SetCurrentStatus(YxRoomData::Status::LoadingGame);
    m_Callbacks->ChangeToIngameScene(std::string(room->TrackData()->SceneName()));
}

void YxNetworkLobby::RequestLeaveGameRoom()
{
    YxGlobals::net_interface->SendPacket_ReqLeaveRoom();
}

void YxNetworkLobby::OnResponseLeaveGameRoom()
{
    // The listeners run before IsHost is cleared, so they can still tell whether this player was
    // the host.
    OnLeaveRoomCompleteListeners();
    YxGlobals::PlayerM->IsHost = false;
}

// --- time attack ---

void YxNetworkLobby::RequestCreateTimeAttackMode()
{
    YxGlobals::net_interface->SendPacket_ReqCreateTimeAttackMode();
}

void YxNetworkLobby::OnResponseCreateTimeAttackMode()
{
    // The list is emptied before its callbacks run. A listener that registers again during the
    // call is therefore kept for the next answer.
    std::exchange(OnResponseCreateTimeAttackModeListeners, {})();
}

void YxNetworkLobby::RequestTimeAttackModeStart(int32_t trackID)
{
    YxLog::Nor("Track ID ", trackID);
    LogManager::Get().SendLog(eLogIndex::TIME_ATTACK_SELECT_TRACK_ID, std::to_string(trackID));
    TableBuilder request;
    // The track ID travels as 16 bits, so it must lie between 0 and 65535. The log entries above
    // get the full value.
    YxGlobals::net_interface->SendPacket_ReqTimeAttackCommandStart(
        request.Finish(TRVNetwork::TimeAttackMode::CreateRequestStart(request, uint16_t(trackID))));
}

void YxNetworkLobby::RequestLeaveTimeAttackMode()
{
    YxGlobals::net_interface->SendPacket_ReqLeaveTimeAttackMode();
}
}    // namespace game
