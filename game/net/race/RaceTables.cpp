/*
 * Turns a race's requests into finished tables of bytes, and a relayed table back into a
 * SyncPacket. The building functions keep nothing between calls, as each fills a TableBuilder of
 * its own. CarStateTable and ReadCarState mirror each other, one writing a request and the other
 * reading a response, so a change to how one encodes a field needs the same change in the other.
 * Relayed values pass the range checks before a SyncPacket is returned.
 */
#include "game/net/race/RaceTables.h"

#include "game/context/YxRoomData.h"
#include "game/wire/Results.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Race.h"
#include "game/wire/schema/Relay.h"
#include "game/wire/schema/TimeAttack.h"
#include "game/wire/schema/Waiting.h"

#include <cmath>

namespace game::YxNetwork
{
namespace Relayed = TRVNetwork::UDP::SyncData;

Bytes HeldItemsTable(int slot, int16_t firstItem, int16_t secondItem)
{
    const std::vector items{firstItem, secondItem};
    TableBuilder builder;
    return builder.Finish(
        TRVNetwork::Room::SkillItemGet::CreateRequestDirect(builder, uint8_t(slot), &items));
}

// The lists of kinds, rates and slots are in reverse order, from the last target to the first.
Bytes ItemUseTable(int skillCode, const SkillUsePackets& packets, const YxRoomData& room)
{
    // The emptiness check must come first, since front() on an empty list is undefined; the first
    // packet may also be null. The flag stays true for a packet that names no targets.
    const bool isTarget = !packets.empty() && packets.front();
    // The skill code goes in first and each target's kind is inserted before it, so the skill ends
    // up last. With skill 7 and targets of kinds 1 and 2 in slots 3 and 4, the lists become {2, 1,
    // 7} and {4, 3}.
    std::vector<int16_t> kindsAndSkill{int16_t(skillCode)};
    std::vector<uint8_t> rates;
    std::vector<uint8_t> slots;
    if (isTarget)
        for (const Packet_SkillUse::TargetInfo& target : packets.front()->m_TargetInfo)
        {
            kindsAndSkill.insert(kindsAndSkill.begin(), int16_t(target.typeRecieveActing));
            rates.insert(rates.begin(), target.Rate);
            slots.insert(slots.begin(), target.TargetSlotID);
        }
    // No rates means that no target was added, whether the packet was absent or its list empty.
    // The slots then come from the room, without empty places and the local player, while the
    // kinds hold just the skill code.
    if (rates.empty())
        for (const std::optional<YxRoomPlayer>& player : room)
            if (player && !player->IsLocal())
                slots.insert(slots.begin(), uint8_t(player->ServerSlot()));
    TableBuilder builder;
    return builder.Finish(TRVNetwork::Room::Skill::CreateRequestDirect(
        builder, isTarget, &kindsAndSkill, &rates, &slots));
}

Bytes KickTable(const std::vector<uint8_t>& serverSlots)
{
    TableBuilder builder;
    return builder.Finish(TRVNetwork::Room::Kick::CreateRequestDirect(builder, &serverSlots));
}

// The field for the best lap contains the distance instead, and the statistics are always the same.
Bytes GameResultTable(const GameResult& result)
{
    namespace Client = TRVNetwork::Room::Result::Client;
    TableBuilder builder;
    // The arguments are a nested table, and FlatBuffers can't build one table while another is
    // open. They are therefore finished before CreateRequest starts the outer one.
    Client::ArgumentsBuilder arguments(builder);
    arguments.add_LapTime(result.milliseconds);
    // Negative distances become 0, because converting a float such as -5 to an unsigned integer is
    // undefined. Fractions are dropped: 1234.9 is sent as 1234.
    arguments.add_BestOneLaptime(uint64_t(std::max(result.metres, 0.0f)));
    arguments.add_CollideCount(2);
    arguments.add_AverageSpeed(150);
    arguments.add_TopSpeed(179);
    arguments.add_TeamId(1);
    arguments.add_IsOnline(true);
    arguments.add_IndexAtRoom(uint8_t(result.slot));
    return builder.Finish(Client::CreateRequest(builder, result.isBot, arguments.Finish()));
}

Bytes TimeAttackFinishTable(TimeAttackEndReason end, uint64_t milliseconds,
                            const std::vector<uint32_t>& laps)
{
    TableBuilder builder;
    return builder.Finish(TRVNetwork::TimeAttackMode::CreateRequestFinishDirect(
        builder, uint8_t(end), milliseconds, &laps));
}

// --- a car's state ---

Bytes CarStateTable(const SyncPacket& car, const std::string& fromIp, int32_t fromPort,
                    const YxRoomPlayer& to)
{
    const SyncData& motion = car.m_Motion;
    const StateData& state = car.m_State;
    TableBuilder builder;
    // The quaternion is passed as x, y, z, w. A dash level of -1 becomes 255 in the cast to
    // uint8_t, and ReadCarState maps 255 back to -1.
    const auto arguments = Relayed::CreateArguments(
        builder, uint32_t(motion.m_Count), car.m_Slot, motion.m_Time,                          //
        motion.m_Position.x, motion.m_Position.y, motion.m_Position.z,                         //
        motion.m_Rotation.x, motion.m_Rotation.y, motion.m_Rotation.z, motion.m_Rotation.w,    //
        motion.m_Velocity.x, motion.m_Velocity.y, motion.m_Velocity.z,                         //
        motion.m_AngularVel.x, motion.m_AngularVel.y, motion.m_AngularVel.z,                   //
        state.m_AnimVehicleID, state.m_AnimCharacterID, state.m_CurrentLap, state.m_CurrentDistance,
        state.m_OnBoostState, uint8_t(state.DriftGaugeLevel), uint8_t(state.m_DriftDashBoostLevel),
        state.m_OnDriftState, uint8_t(state.m_DriftDirection), uint8_t(state.m_DriftDirectionFirst),
        uint8_t(state.m_OnParaglidingState));
    return builder.Finish(Relayed::CreateRequestDirect(
        builder, UdpVersion, 0, car.m_Slot, fromIp.c_str(), uint16_t(fromPort), uint8_t(to.m_Slot),
        to.UdpIP().c_str(), uint16_t(to.UdpPort()), arguments));
}

// The limits are far beyond any track or speed: they only keep the physics from overflowing. NaN
// fails all checks.
static bool IsPossible(const SyncData& motion)
{
    // The rotation must be a unit quaternion to within 0.01: a length of 0.995 passes, 0.98
    // doesn't.
    return std::isfinite(motion.m_Time) && glm::length(motion.m_Position) < 100'000 &&
           glm::length(motion.m_Velocity) < 1000 && glm::length(motion.m_AngularVel) < 1000 &&
           std::abs(glm::length(motion.m_Rotation) - 1) < 0.01f;
}

static bool IsPossible(const StateData& state)
{
    // Only upper limits are tested, so a dash level of -1 passes.
    constexpr int MaxLevel = 3, LastDirection = 2, LastParaglidingState = 2;
    return state.DriftGaugeLevel <= MaxLevel && state.m_DriftDashBoostLevel <= MaxLevel &&
           state.m_DriftDirection <= LastDirection &&
           state.m_DriftDirectionFirst <= LastDirection &&
           state.m_OnParaglidingState <= LastParaglidingState;
}

std::optional<SyncPacket> ReadCarState(ByteView body)
{
    const VerifiedTable<Relayed::Response> notice(body);
    const Relayed::Arguments* const received = notice ? notice->SyncData() : nullptr;
    // The distance must be tested before its cast to uint16_t, which can't hold more than 65535.
    // Because the range test is negated, NaN would be refused too.
    if (!received ||
        !(received->PCurrentDistance() >= 0 && received->PCurrentDistance() <= UINT16_MAX))
        return std::nullopt;
    const int dashLevel = received->MDriftDashBoostLevel();
    // The constructor of glm::quat takes w first, unlike the argument order in CarStateTable.
    const SyncPacket car{
        received->PSlot(),
        {.m_Time = received->PTime(),
         .m_Count = received->PCount(),
         .m_Position = {received->PPositionX(), received->PPositionY(), received->PPositionZ()},
         .m_Rotation = glm::quat(received->PRotationW(), received->PRotationX(),
                                 received->PRotationY(), received->PRotationZ()),
         .m_Velocity = {received->PVelocityX(), received->PVelocityY(), received->PVelocityZ()},
         .m_AngularVel = {received->PAngularVelX(), received->PAngularVelY(),
                          received->PAngularVelZ()}},
        {.m_AnimVehicleID = received->PAnimVehicleID(),
         .m_AnimCharacterID = received->PAnimCharacterID(),
         .m_CurrentLap = received->PCurrentLap(),
         .m_CurrentDistance = uint16_t(received->PCurrentDistance()),
         .m_OnBoostState = received->MOnBoostState(),
         .DriftGaugeLevel = received->MDriftGaugeLevel(),
         .m_DriftDashBoostLevel = dashLevel == UINT8_MAX ? -1 : dashLevel,
         .m_OnDriftState = received->MOnDriftState(),
         .m_DriftDirection = received->MDriftDirection(),
         .m_DriftDirectionFirst = received->MDriftDirectionFirst(),
         .m_OnParaglidingState = received->MOnParaglidingState()}};
    // The slot comes from the relay like the other values, so it must be below s_MaxPlayerCount
    // before the car is passed on.
    const bool isPossible = car.m_Slot < YxRoomData::s_MaxPlayerCount && IsPossible(car.m_Motion) &&
                            IsPossible(car.m_State);
    return isPossible ? std::optional(car) : std::nullopt;
}
}    // namespace game::YxNetwork
