/*
 * Checks the binary tables that the game sends during a race, without a server or a scene. Tables
 * are built from plain game values, verified and compared field by field. Car states also make the
 * way back: StateThroughRelay() turns a sent table into one that can be received, and
 * ReadCarState() must restore the same state or refuse it. PlayerIn() and Drifting supply the
 * valid values that the tests start from.
 */
#include "game/net/race/RaceTables.h"

#include "engine/math/Random.h"
#include "game/context/YxRoomData.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Race.h"
#include "game/wire/schema/Relay.h"

#include <gtest/gtest.h>

using namespace game;
using namespace game::YxNetwork;

namespace
{
namespace Relayed = TRVNetwork::UDP::SyncData;

// The server's slot is one higher than the room's, so the two cannot be confused unnoticed: slot 4
// has server slot 5.
YxRoomPlayer PlayerIn(int slot, DqPlayerType type = DqPlayerType::REMOTE)
{
    return YxRoomPlayer::Create(slot, "", {}, 1, type, false, DqTeamColor::NONE, -1,
                                YxRoomPlayer::ServerData{.m_ServerSlot = slot + 1,
                                                         .m_UdpIP = "10.0.0.4",
                                                         .m_UdpPort = 20444},
                                -1);
}

// The rotation has length 1, since 0.64 + 0.1296 + 0.2304 = 1. It has to stay valid, because the
// refusal test spoils copies of this state one field at a time.
const SyncPacket Drifting{
    2,
    {7.5f, 31, {1, 2, 3}, glm::quat(0.8f, 0.36f, 0.48f, 0), {4, 5, 6}, {7, 8, 9}},
    {43, 21, 1, 1234, true, 3, -1, true, 2, 1, 2}};

// Returns the car's state as another game receives it from the relay, without the first field,
// which has a different type in received states.
Bytes StateThroughRelay(const SyncPacket& car)
{
    Bytes table = CarStateTable(car, "10.0.0.2", 20222, PlayerIn(4));
    auto* const root = flatbuffers::GetMutableRoot<flatbuffers::Table>(table.data());
    // A FlatBuffers table finds its fields through a list of two-byte offsets, where 0 stands for
    // an absent field. Clearing the low byte is enough as long as the offset is below 256.
    const ptrdiff_t slots = root->GetVTable() - table.data();
    table[slots + Relayed::Request::VT_UDPVERSION] = 0;    // marks the field as absent
    return table;
}
}    // namespace

TEST(RaceTables, ItemUseListsItsTargetsInReverseOrAllOtherPlayers)
{
    using TargetResponse = Packet_SkillUse::eRecievePass;
    YxRoomData room;
    // The local player in slot 1 is left out when an item goes to all others. Slots 3, 2 and 0
    // remain, which are 4, 3 and 1 as server slots.
    for (int slot = 0; slot < 4; ++slot)
        room.AddRoomPlayer(PlayerIn(slot, slot == 1 ? DqPlayerType::LOCAL : DqPlayerType::REMOTE));
    const Packet_SkillUse twoTargets{
        5, 1, {{2, 40, TargetResponse::None}, {4, 70, TargetResponse::Reflect}}};
    const Packet_SkillUse trap{5, 1, {{Packet_SkillUse::NoSlot, 9}}};
    const struct
    {
        SkillUsePackets packets;
        bool isTarget;
        std::vector<int16_t> skill;
        Bytes slots;
        // Only the first packet counts, so the trap is ignored in the first case. Its targets 2
        // and 4 are written backwards as 4 and 2, with rates 70 and 40. The skill list holds each
        // target's response in the same order, 1 for Reflect and 0 for None, and ends with the
        // item 31. A packet without targets still counts as targeted, unlike an empty entry or an
        // empty list.
        Bytes rates;
    } cases[] = {{{twoTargets, trap}, true, {1, 0, 31}, {4, 2}, {70, 40}},
                 {{trap}, true, {0, 31}, {255}, {9}},
                 {{Packet_SkillUse()}, true, {31}, {4, 3, 1}, {}},
                 {{std::nullopt}, false, {31}, {4, 3, 1}, {}},
                 {{}, false, {31}, {4, 3, 1}, {}}};
    for (const auto& each : cases)
    {
        const VerifiedTable<TRVNetwork::Room::Skill::Request> use(
            ItemUseTable(31, each.packets, room));
        EXPECT_EQ(use->IsTarget(), each.isTarget);
        EXPECT_EQ(NumbersOf(use->SkillIndex()), each.skill);
        EXPECT_EQ(NumbersOf(use->IndexAtRoom()), each.slots);
        EXPECT_EQ(NumbersOf(use->Rate()), each.rates);
    }
}

TEST(RaceTables, ItemsAndResultCountSlotsFromZero)
{
    const VerifiedTable<TRVNetwork::Room::SkillItemGet::Request> held(HeldItemsTable(3, 5, 9));
    // Slot 3 stays 3 here, without the step to the server's slot that item use makes.
    EXPECT_EQ(held->IndexAtRoom(), 3);
    EXPECT_EQ(NumbersOf(held->SkillIndex()), (std::vector<int16_t>{5, 9}));

    const VerifiedTable<TRVNetwork::Room::Result::Client::Request> report(
        GameResultTable({.slot = 3, .metres = -12}));
    const auto& result = *report->Arguments();
    EXPECT_EQ(std::tuple(result.IndexAtRoom(), result.LapTime(), result.BestOneLaptime(),
                         result.TeamId(), result.CollideCount(), result.AverageSpeed(),
                         result.TopSpeed(), result.IsOnline()),
              std::tuple(3, 4294967295u, 0u, 1, 2, 150, 179, true));
}

TEST(RaceTables, CarStateSurvivesTheTransfer)
{
    const VerifiedTable<Relayed::Request> sent(
        CarStateTable(Drifting, "10.0.0.2", 20222, PlayerIn(4)));
    // The receiver is named by its room slot 4, not by its server slot 5.
    EXPECT_EQ(std::tuple(sent->UdpVersion(), sent->FromPeerId(), TextOf(sent->FromIp()),
                         sent->FromPort(), sent->ToPeerId(), TextOf(sent->ToIp()), sent->ToPort()),
              std::tuple(101, 2, "10.0.0.2", 20222, 4, "10.0.0.4", 20444));
    // The level -1 travels as an unsigned byte and so becomes 255; reading must turn it back into
    // -1.
    EXPECT_EQ(sent->SyncData()->MDriftDashBoostLevel(), 255);
    EXPECT_EQ(sent->SyncData()->PRotationW(), 0.8f);
    EXPECT_EQ(ReadCarState(StateThroughRelay(Drifting)), Drifting);
}

TEST(RaceTables, ImpossibleCarStatesAreRefused)
{
    const std::function<void(SyncPacket&)> corruptions[] = {
        [](SyncPacket& car) { car.m_Slot = 6; },
        [](SyncPacket& car) { car.m_Motion.m_Time = NAN; },
        [](SyncPacket& car) { car.m_Motion.m_Position.y = NAN; },
        [](SyncPacket& car) { car.m_Motion.m_Velocity.x = 1e30f; },
        [](SyncPacket& car) { car.m_Motion.m_AngularVel.z = -INFINITY; },
        [](SyncPacket& car) { car.m_Motion.m_Rotation = glm::quat(0, 0, 0, 0); },
        [](SyncPacket& car) { car.m_State.DriftGaugeLevel = 4; },
        [](SyncPacket& car) { car.m_State.m_DriftDashBoostLevel = 254; },
        [](SyncPacket& car) { car.m_State.m_DriftDirection = 3; },
        [](SyncPacket& car) { car.m_State.m_OnParaglidingState = 3; }};
    for (const auto& corrupt : corruptions)
    {
        SyncPacket car = Drifting;
        corrupt(car);
        // The loop variable is a reference into the array, so the subtraction gives the index of
        // the failed case.
        EXPECT_FALSE(ReadCarState(StateThroughRelay(car))) << &corrupt - corruptions;
    }
    TableBuilder builder;
    // A response without any fields must be refused, not read as a car full of default values.
    EXPECT_FALSE(ReadCarState(builder.Finish(Relayed::CreateResponse(builder))));

    engine::Random random;
    // A fixed seed makes a failing round repeatable.
    random.Seed(20);
    for (int round = 0; round < 5000; ++round)
    {
        Bytes table = StateThroughRelay(Drifting);
        table[size_t(random.Range(0, int(table.size()) - 1))] = uint8_t(random.Range(0, 255));
        // Every tenth round also cuts the table to a random length, which may be 0.
        table.resize(round % 10 == 0 ? size_t(random.Range(0, int(table.size()))) : table.size());
        // Damaged tables may be refused or accepted. A refusal falls back to Drifting, whose
        // position is finite, so only an accepted state with a broken position fails.
        EXPECT_TRUE(std::isfinite(ReadCarState(table).value_or(Drifting).m_Motion.m_Position.x));
    }
}
