// An online race on the small track. The test acts as the server: it records the race's messages
// and sends its own. The player has slot 1.
#pragma once

#include "engine/base/Format.h"
#include "game/context/SyncPacket.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/LogManager.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Race.h"
#include "tests/game/race/RaceFixture.h"

// Installs itself as the race's network and display, so what the game sends or shows ends up in
// the lists below. Messages from the server go the other way, as broadcasts through
// YxEventManager. Race goes through the whole start; a test that needs another course calls Seat,
// Load and SendEvent itself.
class OnlineFixture : public RaceFixture, public game::RaceNetwork, public game::RaceHud
{
protected:
    using Texts = std::vector<std::string>;
    static constexpr int Me = 1;

    struct AnalyticsRecorder : game::PublisherSdk
    {
        explicit AnalyticsRecorder(Texts& events) : m_Events(events) {}
        // Needs a string of at least two characters as its first argument, since substr(2) throws
        // on a shorter one.
        void Call(std::string_view, std::span<const engine::Value> arguments) override
        {
            // Records the event without its prefix "E_".
            m_Events.push_back(arguments.front().Get<std::string>().substr(2));
        }
        // Refers to the fixture's m_Analytics, so the recorder must be gone before the fixture's
        // members are.
        Texts& m_Events;
    };

    OnlineFixture()
    {
        // The casts choose which of the two interfaces is registered.
        game::YxGameGlobals::Use(static_cast<RaceNetwork*>(this));
        game::YxGameGlobals::Use(static_cast<RaceHud*>(this));
        game::LogManager::Get().SetSdk(std::make_unique<AnalyticsRecorder>(m_Analytics));
        game::LogManager::Get().SetSdkSwitch(true);
    }
    // The globals and the log manager live longer than a test, so they must let go of this object
    // before it dies.
    ~OnlineFixture()
    {
        game::YxGameGlobals::Use(static_cast<RaceNetwork*>(nullptr));
        game::YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
        game::LogManager::Get().SetSdk(nullptr);
    }

    // Fills the room with `people` human players, followed by computer drivers.
    void Seat(game::eGameMode mode, int people = 6)
    {
        using namespace game;
        YxRoomData& room = m_Players.CreateGameRoom(mode);
        for (int slot = 0; slot < 6; ++slot)
        {
            // Even slots are red and odd ones blue, but the colours are used in ITEMTEAM only;
            // other modes give NONE.
            const DqTeamColor team = slot % 2 == 0 ? DqTeamColor::RED : DqTeamColor::BLUE;
            // The server counts slots from 1: the player in slot 1 has server slot 2 and the user
            // id 101. With two people, slot 0 is remote, slot 1 is the player and slots 2 to 5 are
            // computer drivers.
            room.AddRoomPlayer(YxRoomPlayer::Create(
                slot, "P" + std::to_string(slot), {1, 1, 1, 0, 0}, 1,
                slot == Me      ? DqPlayerType::LOCAL
                : slot < people ? DqPlayerType::REMOTE
                                : DqPlayerType::AI,
                false, mode == eGameMode::ITEMTEAM ? team : DqTeamColor::NONE, -1,
                YxRoomPlayer::ServerData{.m_ServerSlot = slot + 1, .m_UID = 100u + slot}, -1));
        }
        room.SetBotPlayerCount(6 - people);
    }
    game::YxRoomData& Room() { return *m_Players.GameRoomData(); }

    void Load()
    {
        // Lives until the function returns, so it takes in what is logged while loading.
        const engine::LogCapture boxWarnings;
        Prepare();
        RunUntil(game::GameState::WAITING);
    }
    void SendStartMessage()
    {
        // Set back by m_Delay, so that DelayOf, asked at once, returns just this delay: with 0.5
        // the race seems to have begun half a second before the message.
        m_StartTime = m_World.Time().RealTime() - m_Delay;
        SendEvent("OnStartPlaying", TRVNetwork::Room::Status::Playing::CreateResponse(m_Table));
    }
    void Race(game::eGameMode mode, int people = 6)
    {
        Seat(mode, people);
        Load();
        SendEvent("OnStartCountDownNT");
        // Lets the countdown pass before the start message is sent.
        m_World.RunSeconds(3.1);
        SendStartMessage();
        m_World.RunSeconds(0.1);
        // Drops what was sent during loading and the start, so a test finds just the messages of
        // the race itself.
        m_SentMessages.clear();
    }
    void Finish(int slot)
    {
        SetLaps(slot, m_Master->m_TotalLaps);
        // Laps are checked at intervals, so the finish is noticed a little after the laps are set.
        m_World.RunSeconds(0.3);
    }

    static void SendEvent(const char* event) { game::YxEventManager::Init().Broadcast(event); }
    static void SendEvent(const char* event, game::Bytes body)
    {
        game::YxEventManager::Init().Broadcast(event, game::Arguments(std::move(body)));
    }
    // The table must have been built with m_Table, which the messages share. The bytes are taken
    // out before Clear makes it ready for the next one.
    template <class Table> game::Bytes BytesOf(flatbuffers::Offset<Table> table)
    {
        game::Bytes body = m_Table.Finish(table);
        m_Table.Clear();
        return body;
    }
    template <class Table> void SendEvent(const char* event, flatbuffers::Offset<Table> table)
    {
        SendEvent(event, BytesOf(table));
    }

    game::YxVehicleRemoteController& Controller(int slot)
    {
        // The cast is unchecked and relies on the race's cars being remote controllers.
        return static_cast<game::YxVehicleRemoteController&>(Car(slot));
    }
    // Empties the list as it returns it, so the next call gives only what has been sent since.
    Texts TakeSent() { return std::exchange(m_SentMessages, {}); }
    Texts TakeShownTexts() { return std::exchange(m_ShownTexts, {}); }

    // --- the server ---
    bool IsInOnlineRace() const override { return true; }
    float LastPing() const override { return m_Ping; }
    float DelayOf(uint64_t) const override
    {
        // Ignores its argument and measures from m_StartTime, so it means something only after
        // SendStartMessage.
        return float(engine::World::Get().Time().RealTime() - m_StartTime);
    }
    void SendPacket_ReqCompleteLoading() override { m_SentMessages.push_back("loaded"); }
    void SendPacket_ReqStartPlaying() override { m_SentMessages.push_back("start"); }
    void SendPacket_ReqLeaveRoom() override { m_SentMessages.push_back("leave"); }
    void SendUDP_Game_SyncPlayer(const game::SyncPacket& car, const game::YxRoomPlayer& to) override
    {
        // Filed under the receiver, not under the car that the packet describes.
        m_States[to.m_Slot].push_back(car);
    }
    void SendPacket_ReqKickOtherUserAtRoom(const std::vector<uint8_t>& seats) override
    {
        // Seats follow without a separator: 2 and 4 give "kick 24".
        m_SentMessages.push_back("kick ");
        for (const uint8_t seat : seats)
            m_SentMessages.back() += std::to_string(seat);
    }
    void SendPacket_ReqGameResult(const game::GameResult& result) override
    {
        m_SentMessages.push_back(
            engine::Format("{0} {1}", result.isBot ? "bot" : "result", result.slot));
        // Holds the latest report only, and the finish of a time attack writes to it too.
        m_ReportedMilliseconds = result.milliseconds;
    }
    void SendPacket_ReqTimeAttackCommandPlayingNow() override
    {
        m_SentMessages.push_back("playing");
    }
    void SendPacket_ReqTimeAttackCommandUpdateLapCount() override
    {
        m_SentMessages.push_back("lap");
    }
    void SendPacket_ReqTimeAttackCommandFinish(game::TimeAttackEndReason, uint64_t milliseconds,
                                               const std::vector<uint32_t>& laps) override
    {
        m_SentMessages.push_back("finish");
        m_ReportedMilliseconds = milliseconds;
        m_ReportedLaps = laps;
    }
    void RequestLeaveTimeAttackMode() override { m_SentMessages.push_back("leave the mode"); }

    // --- the display ---
    void ShowResult() override { m_ShownTexts.push_back("result"); }
    void SetCurrentTime(float seconds) override { m_ShownTime = seconds; }
    void BestTime(float seconds) override
    {
        m_ShownTexts.push_back(engine::Format("time {0}", seconds));
    }
    void SetItemUseIcon(int slot, int itemSlot, const game::TagSkill* item) override
    {
        // An empty item slot arrives as null and is written with the code 0.
        m_ShownTexts.push_back(
            engine::Format("{0} holds {1}:{2}", slot, itemSlot, item ? item->Code : 0));
    }
    void ShowTimeAttackTimeGuide(bool isBehind, float gap) override
    {
        // Turns the flag into a sign: 0.3 seconds ahead of the record is kept as -0.3.
        m_SecondsBehindRecord.push_back(isBehind ? gap : -gap);
    }
    void ShowTimeAttackResult(const std::vector<float>& laps, float seconds) override
    {
        // Reads three laps, so the race shown must have at least that many.
        m_ShownTexts.push_back(
            engine::Format("{0} {1} {2} = {3}", laps[0], laps[1], laps[2], seconds));
    }

    // Base classes are constructed before members, so the world of RaceFixture exists when this
    // object is created.
    game::YxPlayerManager& m_Players =
        engine::SceneObject::Create("Players").Add<game::YxPlayerManager>();
    game::YxNetwork::TableBuilder m_Table;
    float m_Ping = 0;
    float m_Delay = 0;    // seconds from the race's start to the start message
    double m_StartTime = 0;
    Texts m_SentMessages;
    uint64_t m_ReportedMilliseconds = 0;
    std::vector<uint32_t> m_ReportedLaps;
    std::map<int, std::vector<game::SyncPacket>> m_States;    // by receiving slot
    Texts m_ShownTexts;
    float m_ShownTime = 0;
    std::vector<float> m_SecondsBehindRecord;
    Texts m_Analytics;
};
