// How a car reacts to an attack: whether it blocks it, and how a hit affects the car, the player's
// view and the HUD.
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

    // Shakes the camera if this is the player's car. 0 seconds means the default duration.
    void ShakeCamera(bool isUpgraded, float seconds = 0) const;

    eRecievePass PassiveActing(eRecievePass status);
    void SendNotiDefenceSuccess();    // reports that the car has blocked an attack
    bool CheckSnowFightPassive();     // true if a part's skill turned the ice into a boost

    engine::Routine CoroutineFlagItemHit(float seconds);
    engine::Routine CoroutineSlipstreamSpinHitted();
    engine::Routine CoroutineDefenceSuccess(int kind);
    // Each of these routines sets a flag of the car for one second longer than `seconds`.
    engine::Routine CoroutineFlagItemPaint(float seconds);
    engine::Routine CoroutineFlagItemDragon(float seconds);
    engine::Routine CoroutineFlagItemSeal(float seconds);

    // --- for the car and its other VehicleTopics ---
    // Tells the pattern whether the car reflects or blocks its attack. Returns false if the car
    // does neither.
    bool TryDefend(ItemPattern& pattern);
    void React(YxVehicleEvent::Type event, ItemPattern* cause);

    // Called when another device reports that this car was hit. Attributes the hit to the nearest
    // pattern that may have caused it.
    void AttributeRemoteHit(YxVehicleEvent::Type shownEvent);

    // --- for the rows in Attacks.h; `cause` can be null ---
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

    float m_SpinVelocity = 720;    // initial speed in degrees per second
    float m_SpinAngle = 360;
};

// Shows on the HUD that an attack has reached a car. The car calls this itself if it is notified
// with an event that names the pattern. Otherwise, the pattern must call it.
void Hitting(const ItemPattern& attack, const YxVehicleBase& struck, bool isWardedOff = false);
}    // namespace game
