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

Bytes GetItemTable(int slot, int16_t firstItem, int16_t secondItem)
{
    const std::vector items{firstItem, secondItem};
    TableBuilder builder;
    return builder.Finish(
        TRVNetwork::Room::SkillItemGet::CreateRequestDirect(builder, uint8_t(slot), &items));
}

// All three lists are in reverse order, from the last target to the first.
Bytes UseItemTable(int skillCode, const SkillUsePackets& packets, const YxRoomData& room)
{
    const bool isTarget = !packets.empty() && packets.front();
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

// The distance is sent in the field for the best lap, and the statistics are fixed numbers.
Bytes GameResultTable(const GameResult& result)
{
    namespace Client = TRVNetwork::Room::Result::Client;
    TableBuilder builder;
    Client::ArgumentsBuilder arguments(builder);
    arguments.add_LapTime(result.milliseconds);
    arguments.add_BestOneLaptime(uint64_t(std::max(result.metres, 0.0f)));
    arguments.add_CollideCount(2);
    arguments.add_AverageSpeed(150);
    arguments.add_TopSpeed(179);
    arguments.add_TeamId(1);
    arguments.add_IsOnline(true);
    arguments.add_IndexAtRoom(uint8_t(result.slot));
    return builder.Finish(Client::CreateRequest(builder, result.isBot, arguments.Finish()));
}

Bytes TimeAttackFinishTable(TimeAttackEnd end, uint64_t milliseconds)
{
    TableBuilder builder;
    return builder.Finish(
        TRVNetwork::TimeAttackMode::CreateRequestFinish(builder, uint8_t(end), milliseconds));
}

// --- a car's state ---

Bytes CarStateTable(const SyncPacket& car, const std::string& fromIp, int32_t fromPort,
                    const YxRoomPlayer& to)
{
    const SyncData& motion = car.m_Motion;
    const StateData& state = car.m_State;
    TableBuilder builder;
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
    return std::isfinite(motion.m_Time) && glm::length(motion.m_Position) < 100'000 &&
           glm::length(motion.m_Velocity) < 1000 && glm::length(motion.m_AngularVel) < 1000 &&
           std::abs(glm::length(motion.m_Rotation) - 1) < 0.01f;
}

static bool IsPossible(const StateData& state)
{
    constexpr int MaxLevel = 3, LastDirection = 2, LastOfGliding = 2;
    return state.DriftGaugeLevel <= MaxLevel && state.m_DriftDashBoostLevel <= MaxLevel &&
           state.m_DriftDirection <= LastDirection &&
           state.m_DriftDirectionFirst <= LastDirection &&
           state.m_OnParaglidingState <= LastOfGliding;
}

std::optional<SyncPacket> ReadCarState(ByteView body)
{
    const Verified<Relayed::Response> notice(body);
    const Relayed::Arguments* const told = notice ? notice->SyncData() : nullptr;
    if (!told || !(told->PCurrentDistance() >= 0 && told->PCurrentDistance() <= UINT16_MAX))
        return std::nullopt;
    const int dashLevel = told->MDriftDashBoostLevel();
    const SyncPacket car{
        told->PSlot(),
        {.m_Time = told->PTime(),
         .m_Count = told->PCount(),
         .m_Position = {told->PPositionX(), told->PPositionY(), told->PPositionZ()},
         .m_Rotation = glm::quat(told->PRotationW(), told->PRotationX(), told->PRotationY(),
                                 told->PRotationZ()),
         .m_Velocity = {told->PVelocityX(), told->PVelocityY(), told->PVelocityZ()},
         .m_AngularVel = {told->PAngularVelX(), told->PAngularVelY(), told->PAngularVelZ()}},
        {.m_AnimVehicleID = told->PAnimVehicleID(),
         .m_AnimCharacterID = told->PAnimCharacterID(),
         .m_CurrentLap = told->PCurrentLap(),
         .m_CurrentDistance = uint16_t(told->PCurrentDistance()),
         .m_OnBoostState = told->MOnBoostState(),
         .DriftGaugeLevel = told->MDriftGaugeLevel(),
         .m_DriftDashBoostLevel = dashLevel == UINT8_MAX ? -1 : dashLevel,
         .m_OnDriftState = told->MOnDriftState(),
         .m_DriftDirection = told->MDriftDirection(),
         .m_DriftDirectionFirst = told->MDriftDirectionFirst(),
         .m_OnParaglidingState = told->MOnParaglidingState()}};
    const bool isPossible = car.m_Slot < YxRoomData::s_MaxPlayerCount && IsPossible(car.m_Motion) &&
                            IsPossible(car.m_State);
    return isPossible ? std::optional(car) : std::nullopt;
}
}    // namespace game::YxNetwork
