// What a car and the skills know of a pattern, the thing that an item puts into the race: a
// missile, a banana, a bubble. The patterns stand above both, in game/patterns.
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
    // Each may be none.
    virtual const TagSkill* Skill() const = 0;
    virtual const Packet_SkillUse* PacketSkillUse() const = 0;
    virtual YxVehicleBase* FromVehicle() const = 0;
    virtual YxVehicleBase* TargetVehicle() const = 0;

    virtual void OnStop() = 0;    // asked to end
    // The struck car's answer to its attack.
    virtual void SetIsItemDeffence(Packet_SkillUse::eRecievePass answer) = 0;
    // A car that another device drives was struck there, and looks like this. True if it may have
    // been by the pattern, which has then struck the car here, too.
    virtual bool ClaimHit(YxVehicleBase& car, YxVehicleEvent::Type look) { return false; }

    // --- a turtle or a dragon, which stands in the place of a car ---
    enum class Hiding
    {
        Nothing,
        Body,
        BodyAndDriver
    };
    virtual Hiding Hides(const YxVehicleBase& car) const { return Hiding::Nothing; }
    // Shows the car and its driver, but for what any pattern still hides.
    static void ShowUncovered(const YxVehicleBase& car);

    // --- a balloon, which the car keeps in a list ---
    // `roll` is the attack's, 0 to 100: its use has brought it to all devices, so all decide alike.
    virtual bool CheckGuard(int roll, float destroyDelay) { return false; }
    virtual void SetSeed(std::span<const float> outcomes) {}
    virtual void LocationRenewal(int index, int count) {}
};
}    // namespace game
