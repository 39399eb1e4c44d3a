// How a car takes an attack: whether it gets through, and what it does to the car, to the player's
// view and to the HUD.
#pragma once

#include "game/context/Packet_SkillUse.h"
#include "game/vehicle/VehicleTopic.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class ItemPattern;
class ItemHits : public VehicleTopic<>
{
    GROUP(ItemHits)

public:
    using VehicleTopic::VehicleTopic;

    using eRecievePass = Packet_SkillUse::eRecievePass;

    // The camera, if it is the player's car. 0 seconds leave it its usual time.
    void ShakeAsHit(bool isUpgraded, float seconds = 0) const;

    eRecievePass PassiveActing(eRecievePass status);
    void SendNotiDefenceSuccess();    // the car has blocked something by itself
    bool CheckSnowFightPassive();     // by chance its parts turn ice into a boost

    engine::Routine CoroutineFlagItemHit(float seconds);
    engine::Routine CoroutineSlipstreamSpinHitted();
    engine::Routine CoroutineDefenceSuccess(int kind);
    // Each keeps its flag for a second longer.
    engine::Routine CoroutineFlagItemPaint(float seconds);
    engine::Routine CoroutineFlagItemDragon(float seconds);
    engine::Routine CoroutineFlagItemSeal(float seconds);

    // --- for the car and its other topics ---
    // Answers the pattern behind an event: reflected, blocked, or not at all.
    bool Defends(ItemPattern& pattern);
    void React(YxVehicleEvent::Type event, ItemPattern* cause);

    // Another device drives the car, and shows that something has struck it: the nearest that may
    // have done so has done it.
    void SeeStruck(YxVehicleEvent::Type look);

    // --- for the rows in Attacks.h. The cause is none for what lay on the track from the start ---
    using Reaction = void (ItemHits::*)(ItemPattern* cause, float seconds);
    void ITEM_MISSILE_HITTED(ItemPattern* cause, float seconds);
    void ITEM_HAMMER_HITTED(ItemPattern* cause, float seconds);
    void ITEM_HAMMER_UPGRADE_HITTED(ItemPattern* cause, float seconds);
    void ITEM_BANANA_COLLIDE(ItemPattern* cause, float seconds);
    void ITEM_THUNDER_HITTED(ItemPattern* cause, float seconds);
    void ITEM_THUNDER_UPGRADE_HITTED(ItemPattern* cause, float seconds);
    void ITEM_SLIPSTREAM_SPIN_HITTED(ItemPattern* cause, float seconds);

private:
    using Event = YxVehicleEvent::Type;

    float m_SpinVelocity = 720;    // degrees a second, at first
    float m_SpinAngle = 360;
};

// The one report of an attack that has met a car, for each attack to call; what tells the car by an
// event has it done by the car. The player reads whom he has struck, and the ranking shows what has
// struck somebody of his team.
void Hitting(const ItemPattern& attack, const YxVehicleBase& struck, bool isWardedOff = false);
}    // namespace game
