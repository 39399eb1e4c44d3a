/*
 * Runs a room through its phases, from waiting to the stored result. HandleCommand applies what
 * clients report and Tick applies the time limits; both lead to the same transitions, and Begin
 * restarts the timer that most limits are measured from. Seats are added but never removed: when a
 * player leaves, only the seat's client becomes null, so places and slots stay valid for the whole
 * race. EndRace hands a copy of the seats to a RaceResult, which stays in m_UnstoredResult until
 * the database has accepted it.
 */
#include "server/game/Room.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Race.h"
#include "game/wire/schema/Waiting.h"
#include "server/Limits.h"
#include "server/game/RoomNotices.h"

namespace server
{
namespace
{
namespace Schema = TRVNetwork::Room;
using enum ERoomCommand;

constexpr float ShortestCountdown = 3;     // seconds; the length of the countdown on the clients
constexpr float StoreRetryInterval = 1;    // seconds

// A missing list is valid. The limit matters because these lists come from one client and are
// mostly sent on to all others.
template <class Number> bool HasValidLength(const flatbuffers::Vector<Number>* list)
{
    return !list || list->size() <= Limits::MaxItemListLength;
}

// A missing list gives offset 0, which leaves the field out of the new table.
template <class Number> auto Copy(TableBuilder& builder, const flatbuffers::Vector<Number>* list)
{
    return list ? builder.CreateVector(NumbersOf(list)) : 0;
}

Packet ReadyNotice(const Seat& seat)
{
    TableBuilder builder;
    return {ERoomCommandUserReadyNotify, builder.Finish(Schema::Change::Ready::CreateResponse(
                                             builder, seat.place, seat.isReady))};
}

Packet KickNotice(uint8_t place)
{
    TableBuilder builder;
    return {ERoomCommandKickNotify, builder.Finish(Schema::Kick::CreateResponse(builder, place))};
}
}    // namespace

void NotifyKicked(const Client& client, uint8_t place)
{
    client.Send(KickNotice(place));
    client.Send(EPacket::PKT_GAME_LEAVE_GAME_AK);
}

// --- players ---

const Client* Room::ClientInSlot(size_t slot) const
{
    // Slots count from 0 and places from 1. A slot that is out of range and a seat whose player
    // has left both give null, so callers can pass numbers straight from a datagram.
    return slot < m_Seats.size() ? m_Seats[slot].client : nullptr;
}

// The client must have a seat here. Otherwise the search would end behind the last seat, and
// callers use the result as an index.
uint8_t Room::SlotOf(const Client& client) const
{
    assert(client.room == this);
    return uint8_t(std::ranges::find(m_Seats, &client, &Seat::client) - m_Seats.begin());
}

// Also true for a new room that nobody has entered yet. An unstored result keeps the room going,
// because only its Tick tries to store it again.
bool Room::IsOver() const
{
    return !m_UnstoredResult && std::ranges::none_of(m_Seats, &Seat::client);
}

// Seats of players who left still count, both for the limit and for the comparison of players.
// Their places aren't given out again, and the same player can't come back to this room.
bool Room::HasSeatFor(const Client& client) const
{
    const auto isSamePlayer = [&](const Seat& seat)
    { return seat.player.uuid == client.player.uuid; };
    return m_Phase == Phase::Waiting && std::ssize(m_Seats) < Tables::CarsPerRace &&
           std::ranges::none_of(m_Seats, isSamePlayer);
}

// Call this only if HasSeatFor is true. Adding a seat can move the others in memory, so no
// reference to a Seat may be held across this call.
void Room::Enter(Client& client, const Equipment& equipment, Packet (*answer)(const Room&))
{
    m_Seats.push_back({.client = &client,
                       .place = uint8_t(m_Seats.size() + 1),
                       .player = client.player,
                       .equipment = equipment,
                       .isHost = m_Seats.empty()});
    client.room = this;
    client.missedRaceSeat = 0;
    // The new player isn't ready yet, so the wait has to begin again once everybody is.
    m_AllReadyTime.reset();

    // The seat must exist by now, because the answer lists all seats including the new one.
    client.Send(answer(*this));
    SendToOthers(client, EnterNotice(m_Seats.back()));
    // The answer also lists the seats of players who left and doesn't say who is ready, so these
    // notices complete the picture.
    for (const Seat& seat : m_Seats)
        if (!seat.client)
            client.Send(LeaveNotice(seat));
        else if (seat.isReady)
            client.Send(ReadyNotice(seat));
}

// Keeps the seat for the result. After the race has ended, nothing more is announced and the host
// stays the same. Otherwise the first seat that still has a player takes over from a leaving host,
// so exactly one seat is marked as host; StartRace and HandleBotFinish rely on finding it.
void Room::Leave(Client& client)
{
    Seat& seat = m_Seats[SlotOf(client)];
    seat.client = nullptr;
    seat.hasLeftBeforeLoading = m_Phase == Phase::Waiting;
    client.room = nullptr;
    if (m_Phase >= Phase::Result)
        return;

    SendToAll(LeaveNotice(seat));
    const auto nextHost = std::ranges::find_if(m_Seats, &Seat::client);
    if (nextHost == m_Seats.end())
    {
        if (m_Phase != Phase::Waiting)
            EndRace();    // records the result, so that players can't escape a loss by leaving
    }
    else if (std::exchange(seat.isHost, false))
    {
        nextHost->isHost = true;
        TableBuilder builder;
        SendToAll({ERoomCommandChangeHostNotify,
                   builder.Finish(Schema::Change::Host::CreateResponse(builder, nextHost->place))});
        // The new host may have reported a computer driver's finish earlier, when its report
        // didn't count. Now it does, and may start the retire countdown.
        HandleBotFinish();
    }
}

// Seats without a client pass every test, so players who left can't hold up the others. If nobody
// is left, the answer is true.
bool Room::AllPlayersMatch(std::function<bool(const Seat&)> test) const
{
    return std::ranges::all_of(m_Seats,
                               [&](const Seat& seat) { return !seat.client || test(seat); });
}

void Room::SendToAll(const Packet& packet) const
{
    for (const Seat& seat : m_Seats)
        if (seat.client)
            seat.client->Send(packet);
}

void Room::SendToOthers(const Client& client, const Packet& packet) const
{
    for (const Seat& seat : m_Seats)
        if (seat.client && seat.client != &client)
            seat.client->Send(packet);
}

// --- phases ---

bool Room::HandleCommand(Client& client, ERoomCommand command, ByteView table)
{
    // Only valid for a client with a seat in this room.
    Seat& seat = m_Seats[SlotOf(client)];
    const bool isInRace = m_Phase == Phase::Countdown || m_Phase == Phase::Racing;
    switch (command)
    {
    case ERoomCommandChangedCarReq:
        return m_Phase == Phase::Waiting && ChangeCar(seat, table);
    case ERoomCommandUserReadyReq:
        return m_Phase == Phase::Waiting && ChangeReadyState(seat, table);
    case ERoomCommandKickOtherReq:
        // Matched rooms have a matching number other than 0, and their host can't remove anybody.
        return seat.isHost && m_Phase == Phase::Waiting && m_Properties.matchingNumber == 0 &&
               Kick(seat, table);
    case ERoomCommandStartReq:
        // Lets the host skip the rest of `ready_seconds`, but not the wait for players who aren't
        // ready.
        if (!seat.isHost || m_Phase != Phase::Waiting || !AreAllReady())
            return false;
        StartLoading();
        return true;
    case ERoomCommandCompleteLoadingReq:
        return m_Phase == Phase::Loading && MarkAsLoaded(seat);
    case ERoomCommandStartPlayingReq:
        if (!seat.isHost || m_Phase != Phase::Countdown)
            return false;
        // The report is remembered, because it can come before ShortestCountdown is over. Tick
        // then starts the race when that time has passed.
        m_HasHostFinishedCountdown = true;
        StartRaceIfDue();
        return true;
    case ERoomCommandSkillItemGetReq:
        // Item messages can still arrive after the race has ended. They are dropped, but count as
        // handled rather than as an error.
        return !isInRace || ForwardItems(seat, table);
    case ERoomCommandSkillReq:
        return !isInRace || ForwardItemUse(seat, table);
    case ERoomCommandGameResultReq:
        return m_Phase == Phase::Racing && RecordFinish(seat, table);
    default:
        return false;
    }
}

void Room::Tick()
{
    const game::ServerSettings& settings = m_Context.settings;
    // Stands outside the switch because retries must go on in both Result and Over, even when all
    // players have left.
    if (m_UnstoredResult && m_Context.HasTimePassed(StoreRetryInterval, m_LastStoreAttemptTime))
        StoreRace();
    switch (m_Phase)
    {
    case Phase::Waiting:
        StartLoadingIfDue();
        break;
    case Phase::Loading:
        // The time limit only applies once somebody has loaded. Without that condition,
        // StartCountdown could remove every player.
        if (AllPlayersMatch(&Seat::hasLoaded) ||
            (HasAnybodyLoaded() && HasPhaseLasted(settings.loading_seconds)))
            StartCountdown();
        break;
    case Phase::Countdown:
        StartRaceIfDue();
        break;
    case Phase::Racing:
        EndRaceIfDue();
        break;
    case Phase::Result:
        if (HasPhaseLasted(settings.result_seconds))
        {
            SendToAll(ERoomCommandGameFinishNotify);
            Begin(Phase::Over);
        }
        break;
    case Phase::Over:
        break;
    }
}

// Beginning the current phase again restarts its timer. In Racing, the start time is also the
// basis for the play time and for checking reported results.
void Room::Begin(Phase phase)
{
    m_Phase = phase;
    m_PhaseStartTime = m_Context.Now();
}

// --- waiting ---

bool Room::AwaitsMembers() const
{
    const std::shared_ptr<const Match> match = m_Match.lock();
    return match && !match->awaited.empty();
}

// The new equipment is kept in the seat, so that players who enter later see it too.
bool Room::ChangeCar(Seat& seat, ByteView table)
{
    namespace Cars = Schema::Change::Cars;
    const VerifiedTable<Cars::Request> request(table);
    if (!request || !request->Equip())
        return false;
    seat.equipment = Equipment::Of(*request->Equip());
    TableBuilder builder;
    SendToAll({ERoomCommandChangedCarNotify,
               builder.Finish(Cars::CreateResponse(
                   builder, seat.place, seat.equipment.Write(builder, Cars::CreateEquipment)))});
    return true;
}

bool Room::ChangeReadyState(Seat& seat, ByteView table)
{
    const VerifiedTable<Schema::Change::Ready::Request> request(table);
    if (!request)
        return false;
    seat.isReady = request->IsReady();
    SendToAll(ReadyNotice(seat));
    // Checks at once, so that the wait starts with the last player's message and not with the next
    // Tick.
    StartLoadingIfDue();
    return true;
}

bool Room::Kick(const Seat& host, ByteView table)
{
    const VerifiedTable<Schema::Kick::Request> request(table);
    if (!request || !HasValidLength(request->IndexAtRoom()))
        return false;
    const std::vector<uint8_t> places = NumbersOf(request->IndexAtRoom());
    // Places that are unknown, empty or the host's own are ignored. Leave must come last, since it
    // clears seat.client; it doesn't change the size of m_Seats, so the loop can go on.
    for (const Seat& seat : m_Seats)
        if (seat.client && &seat != &host && std::ranges::count(places, seat.place) > 0)
        {
            SendToOthers(*seat.client, KickNotice(seat.place));
            NotifyKicked(*seat.client, seat.place);
            Leave(*seat.client);
        }
    return true;
}

bool Room::AreAllReady() const
{
    // Once the time is set, this stays true even if a player is no longer ready. Only Enter resets
    // it.
    return m_AllReadyTime || (!AwaitsMembers() && AllPlayersMatch(&Seat::isReady));
}

// Once all players are ready, their clients count down. From then on, only a new player can delay
// the loading.
void Room::StartLoadingIfDue()
{
    if (!m_AllReadyTime && AreAllReady())
        m_AllReadyTime = m_Context.Now();
    // `room_seconds` limits the whole wait: when it has passed, loading starts even if players
    // aren't ready or matched players are missing.
    if ((m_AllReadyTime &&
         m_Context.HasTimePassed(m_Context.settings.ready_seconds, *m_AllReadyTime)) ||
        HasPhaseLasted(m_Context.settings.room_seconds))
        StartLoading();
}

void Room::StartLoading()
{
    SendToAll(ERoomCommandStartNotify);
    Begin(Phase::Loading);
}

// --- the start ---

bool Room::HasAnybodyLoaded() const
{
    // Reads as "not everybody is still loading". Seats without a client pass the inner test, so
    // they never make this true.
    return !AllPlayersMatch(std::not_fn(&Seat::hasLoaded));
}

bool Room::MarkAsLoaded(Seat& seat)
{
    // Must be read before the seat is marked below, or no player would ever be the first.
    const bool isFirst = !HasAnybodyLoaded();
    if (std::exchange(seat.hasLoaded, true))
        return false;
    if (isFirst)
        // Restarts the phase's timer, so that the others have `loading_seconds` from now to finish
        // loading.
        Begin(Phase::Loading);
    TableBuilder builder;
    SendToAll({ERoomCommandCompleteLoadingNotify,
               builder.Finish(Schema::Status::Loading::CreateResponse(
                   builder, seat.place, isFirst, uint16_t(m_Context.settings.loading_seconds)))});
    return true;
}

void Room::StartCountdown()
{
    // The phase is still Loading here, so Leave doesn't mark these players as gone before loading,
    // and the race counts for them. They are removed before the countdown notice, so they don't
    // get it.
    for (const Seat& seat : m_Seats)
        if (seat.client && !seat.hasLoaded)
        {
            // A client that is still loading would miss the kick notice, so it only gets the notice
            // when it reports that it has loaded.
            seat.client->missedRaceSeat = seat.place;
            Leave(*seat.client);
        }
    SendToAll(ERoomCommandStartCountDownNotify);
    Begin(Phase::Countdown);
}

// Starts the race when the host reports the end of its countdown, but not before ShortestCountdown.
// Without a report, starts it after `countdown_seconds`.
void Room::StartRaceIfDue()
{
    if ((m_HasHostFinishedCountdown && HasPhaseLasted(ShortestCountdown)) ||
        HasPhaseLasted(m_Context.settings.countdown_seconds))
        StartRace();
}

void Room::StartRace()
{
    TableBuilder builder;
    SendToAll({ERoomCommandStartPlayingNotify,
               builder.Finish(Schema::Status::Playing::CreateResponse(
                   builder, std::ranges::find_if(m_Seats, &Seat::isHost)->place,
                   uint64_t(InMilliseconds(m_Context.Now().time_since_epoch()))))});
    Begin(Phase::Racing);
}

// --- the race ---

bool Room::ForwardItems(const Seat& seat, ByteView table) const
{
    const VerifiedTable<Schema::SkillItemGet::Request> request(table);
    if (!request || !HasValidLength(request->SkillIndex()))
        return false;
    TableBuilder builder;
    // This notice carries the slot, while ForwardItemUse sends the place: 2 and 3 for the same
    // player.
    SendToOthers(*seat.client,
                 {ERoomCommandSkillItemGetNotify,
                  builder.Finish(Schema::SkillItemGet::CreateResponse(
                      builder, SlotOf(*seat.client), Copy(builder, request->SkillIndex())))});
    return true;
}

bool Room::ForwardItemUse(const Seat& seat, ByteView table) const
{
    const VerifiedTable<Schema::Skill::Request> use(table);
    if (m_Properties.mode == RaceMode::Speed || !use || !HasValidLength(use->SkillIndex()) ||
        !HasValidLength(use->Rate()) || !HasValidLength(use->IndexAtRoom()))
        return false;
    TableBuilder builder;
    SendToOthers(*seat.client, {ERoomCommandSkillNotify,
                                builder.Finish(Schema::Skill::CreateResponse(
                                    builder, use->IsTarget(), int8_t(seat.place),
                                    Copy(builder, use->SkillIndex()), Copy(builder, use->Rate()),
                                    Copy(builder, use->IndexAtRoom())))});
    return true;
}

bool Room::RecordFinish(Seat& seat, ByteView table)
{
    const VerifiedTable<Schema::Result::Client::Request> report(table);
    if (!report || !report->Arguments())
        return false;
    // Caps the time at NoLapTime, the value for a retirement. A computer driver can't retire, so a
    // report with both is refused.
    const uint64_t lapTime = std::min(report->Arguments()->LapTime(), NoLapTime);
    if ((report->IsBot() && lapTime == NoLapTime) || !IsPossibleRaceTime(lapTime))
        return false;

    if (report->IsBot())
    {
        // Computer drivers only exist if a seat is free or its player has left. In a full room
        // such a report is accepted but changes nothing.
        const bool hasComputerDrivers = std::ssize(m_Seats) < Tables::CarsPerRace ||
                                        !std::ranges::all_of(m_Seats, &Seat::client);
        if (hasComputerDrivers && !seat.firstBotTime)
            seat.firstBotTime = lapTime;
        HandleBotFinish();
    }
    else if (!seat.lapTime)
    {
        // Only a player's first report counts; later ones are ignored without an error.
        seat.lapTime = lapTime;
        // Clients send the distance in this field.
        seat.metres = report->Arguments()->BestOneLaptime();
        NotifyFinish(seat.place, lapTime);
    }
    return true;
}

// No result can arrive before the fastest possible finish, not even a retirement: a client only
// reports one when the countdown after the first finish has run out.
bool Room::IsPossibleRaceTime(uint64_t lapTime) const
{
    // The smaller of the reported and the elapsed time must reach the minimum. With a minimum of
    // 60000 ms, a time of 50000 is refused whenever it arrives, and a time of 70000 is refused if
    // only 40000 ms have passed. For a retirement, the elapsed time decides.
    const auto minTime = uint64_t(m_Context.store.tables.MinRaceTime(m_Properties.mapId));
    const auto millisecondsSinceStart =
        uint64_t(InMilliseconds(m_Context.Now() - m_PhaseStartTime));
    const uint64_t time = std::min(lapTime, millisecondsSinceStart);
    if (time < minTime)
        engine::Warn(engine::Format(
            "Room {0}: a result after {1} ms is refused, because no kart can finish before {2} ms",
            m_Properties.no, time, minTime));
    return time >= minTime;
}

// Each device simulates the computer drivers itself, so the host's device decides: if a computer
// driver finishes there before any player has finished, the retire countdown starts.
void Room::HandleBotFinish()
{
    const auto host = std::ranges::find_if(m_Seats, &Seat::isHost);
    // Place 0 belongs to no player, since places start at 1. NotifyFinish sets m_FirstFinishTime,
    // so this happens once at most.
    if (!m_FirstFinishTime && host->firstBotTime)
        NotifyFinish(0, *host->firstBotTime);
}

void Room::NotifyFinish(uint8_t place, uint64_t lapTime)
{
    // A retirement is announced too, but never starts the retire countdown.
    const bool isFirst = !m_FirstFinishTime && lapTime != NoLapTime;
    if (isFirst)
        m_FirstFinishTime = m_Context.Now();
    TableBuilder builder;
    SendToAll({ERoomCommandGoalInNotify, builder.Finish(Schema::Result::Client::CreateResponse(
                                             builder, place, lapTime, isFirst))});
}

// The retire countdown runs to its end even if all players have finished: computer drivers may
// still be racing, and not all of their finishes are reported. If nobody has finished, the race
// ends as soon as all players have retired.
void Room::EndRaceIfDue()
{
    const game::ServerSettings& settings = m_Context.settings;
    const bool haveAllReported =
        AllPlayersMatch([](const Seat& seat) { return seat.lapTime.has_value(); });
    // Missing reports get some extra time to arrive. With `retire_seconds` 10 and `report_seconds`
    // 3, the race ends 10 seconds after the first finish if all players have reported, and 13
    // seconds after it otherwise.
    const float seconds = settings.retire_seconds + (haveAllReported ? 0 : settings.report_seconds);
    if (m_FirstFinishTime ? m_Context.HasTimePassed(seconds, *m_FirstFinishTime) : haveAllReported)
        EndRace();
}

void Room::EndRace()
{
    // Must be read before Begin, which resets the start time.
    const auto playTime = m_Context.Now() - m_PhaseStartTime;
    Begin(Phase::Result);
    // The copy fixes the result: players who leave from now on don't change it. Its client
    // pointers can outlive the clients while storing is retried, so they may only be compared with
    // null.
    m_UnstoredResult.emplace(m_Properties, m_Seats);
    // Sent before the race is stored, so that a locked database doesn't delay the result on the
    // clients.
    SendToAll(m_UnstoredResult->ResultNotice(uint64_t(InMilliseconds(playTime))));
    StoreRace();
}

// Another program may have locked the database. Waiting for it would block all races, so Tick tries
// again later.
void Room::StoreRace()
{
    // The attempt time still has its initial value on the first try only. This limits the warning
    // below to one per race, while every attempt moves the time for the next retry.
    const bool isFirstTry = std::exchange(m_LastStoreAttemptTime, m_Context.Now()) == Instant{};
    try
    {
        SendToAll(m_UnstoredResult->StoreResult(m_Context.store));
        // Reached only if nothing was thrown. It ends the retries and lets IsOver become true.
        m_UnstoredResult.reset();
    }
    catch (const std::exception& error)
    {
        if (isFirstTry)
            engine::Warn(
                engine::Format("Room {0}: the race can't be stored yet, retrying every second: {1}",
                               m_Properties.no, error.what()));
    }
}
}    // namespace server
