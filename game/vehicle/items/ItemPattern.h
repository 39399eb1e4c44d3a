// The interface through which cars and skills use a pattern, which is what an item puts into the
// race: a missile, a banana, a bubble. Patterns are implemented in game/patterns.
#pragma once

#include "engine/object/Component.h"
#include "game/context/Packet_SkillUse.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class YxVehicleBase;
struct TagSkill;

class ItemPattern : public engine::Component
{
    COMPONENT(ItemPattern, engine::Component)

public:
    // Each of these functions can return null.
    virtual const TagSkill* Skill() const = 0;
    virtual const Packet_SkillUse* PacketSkillUse() const = 0;
    virtual YxVehicleBase* FromVehicle() const = 0;
    virtual YxVehicleBase* TargetVehicle() const = 0;

    virtual void OnStop() = 0;    // ends the pattern early
    // Receives the answer of a car that this pattern attacks.
    virtual void SetIsItemDeffence(Packet_SkillUse::eRecievePass answer) = 0;
    // Called when a car that is driven on another device plays a hit animation. If this pattern may
    // have caused the hit, it also hits the car on this device, and returns true.
    virtual bool ClaimHit(YxVehicleBase& car, YxVehicleEvent::Type shownEvent) { return false; }

    // --- for patterns that are shown instead of a car, such as a turtle ---
    enum class Hiding
    {
        Nothing,
        Body,
        BodyAndDriver
    };
    virtual Hiding Hides(const YxVehicleBase& car) const { return Hiding::Nothing; }
    // Shows the car and its driver, except for what a pattern still hides.
    static void RefreshVisibility(const YxVehicleBase& car);

    // --- for a balloon; the car has a list of them ---
    // `roll` is from 0 to 100. It was sent with the attack, so that all devices get the same
    // result.
    virtual bool CheckGuard(int roll, float destroyDelay) { return false; }
    virtual void SetSeed(std::span<const float> outcomes) {}
    virtual void LocationRenewal(int index, int count) {}
};
}    // namespace game
