// Turns one use of a skill into patterns. This component is on the root of a template in the item
// pool; a YxSkillItem creates a copy of the template and owns it. Item classes derive from
// ThrownItem.
//
// The item clears itself when its use is over, that is, when all routines started with Perform have
// ended, all its PatternInfo records are gone, and no throws are left. Clearing destroys the item,
// unless it belongs to a driver's skill.
#pragma once

#include "engine/object/Template.h"
#include "game/context/GameMode.h"
#include "game/items/PatternInfo.h"
#include "game/vehicle/items/HeldItem.h"
#include "game/vehicle/items/ItemValues.h"

namespace game
{
class YxSkillManager;

class YxItemBase : public engine::Component, public HitValues
{
    COMPONENT(YxItemBase, engine::Component)

public:
    using Prefab = std::shared_ptr<engine::Template>;

    // --- for the YxSkillItem that owns this item ---
    void Bind(YxSkillManager& manager, const TagSkill::EffectInfo& effect, YxVehicleBase* user,
              bool isSkill);
    // Sets up an item use from the network. Returns false if its sender isn't in the race.
    bool SetPacketInfo(const Packet_SkillUse& packet, CarList targets);
    void Use();    // throws the item, and clears it when the use is over

    // --- for item classes to override ---
    // Chooses the targets, and stores a packet that describes the use.
    virtual const CarList& SetListVehicleTarget();
    virtual void Throw();    // also called for uses on other devices
    virtual void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                  std::span<const float> itemParameters)
    {
    }
    virtual void Upgrade() { m_Upgraded = true; }
    virtual void UnUpgrade() { m_Upgraded = false; }
    // Clears the item immediately. ClearWhenDone waits until the use is over.
    virtual void ClearAll();
    virtual bool Stop(YxVehicleBase& car);    // ends the item's effects on the car
    using engine::Component::Stop;
    // Spawns the pattern of a hit on the car. Returns false if the reaction belongs to another
    // item: the pool tries its templates until one returns true.
    virtual bool SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                               float seconds) const
    {
        return false;
    }
    // Shows the item's effects once, out of sight, to warm them up. Only tests call this.
    virtual void CreateAllItemEffect() {}

    // --- callbacks for patterns ---
    virtual void Spawn(const SharedPatternInfo& info) { info->m_YxItemBase = this; }
    virtual void Activate(const SharedPatternInfo& info) {}
    // Starts the effect of the item's table row on the cars, once per use. If another device has
    // reported the use, acts on the targets in the report instead of `cars`.
    virtual void Activate(const SharedPatternInfo& info, const CarList& cars);
    // Starts the effect on `cars`, even if Activate has already started it.
    virtual void Activate_Local(const SharedPatternInfo& info, const CarList& cars);
    virtual void Activate_Items_Thrown_Back(const SharedPatternInfo& info, const CarList& cars)
    {
        YxItemBase::Activate_Local(info, cars);
    }

    // --- for patterns ---
    // Creates a record with this item, its packet, and the time, radius and values of its table
    // row.
    SharedPatternInfo MakePatternInfo();
    void Call_Activate(const SharedPatternInfo& info, YxVehicleBase* car);
    // Ends the effect on the car. Does nothing if the effect has already ended.
    void Call_UnActivate(const SharedPatternInfo& info, YxVehicleBase* car);
    void ClearWhenDone();

    // Null if not set or destroyed. Cars that have left the race are only inactive.
    YxVehicleBase* FromVehicle() const { return m_FromVehicle.Get(); }
    YxVehicleBase* TargetVehicle() const { return m_TargetVehicle.Get(); }
    void SetFromVehicle(YxVehicleBase* car);
    void SetTargetVehicle(YxVehicleBase* car);
    const Packet_SkillUse* PacketSkillUse() const;
    void SetPacketSkillUse(Packet_SkillUse packet) { m_PacketSkillUse = std::move(packet); }

    void AddTarget(YxVehicleBase& car);    // adds a car locked by the crosshairs

    // --- patterns that can be stopped early ---
    void AddPattern(ItemPattern& pattern);
    bool RemovePattern(const ItemPattern& pattern);    // false if it wasn't in the list
    // If `other` has a lower priority, returns false. Otherwise ends this item's effects on the
    // target.
    bool InterruptItem(YxVehicleBase& target, const YxItemBase& other);
    bool OnStop(YxVehicleBase& car) { return Stop(car); }

    // --- helpers for item classes ---
    // Seconds by which throws are delayed, so that the other devices can catch up.
    static float BaseThrowInterval();
    static bool IsSameTeam(const YxVehicleBase& one, const YxVehicleBase& other);
    // The first car that isn't in `myTeam`, searching from this rank towards the leader. Null if
    // there is none.
    static YxVehicleBase* GetEnemyFromOnRaceRank(int rank, DqTeamColor myTeam = DqTeamColor::NONE);
    void StartIgnoreCollision(YxVehicleBase& car, float seconds);
    void StopIgnoreCollision(YxVehicleBase& car);

    // Starts a routine. The item doesn't clear itself until the routine has ended.
    void Perform(engine::Routine step);
    // After a second, the driver shows disappointment.
    engine::Routine CoroutineDelayedFailMessage();
    engine::Routine CoroutineCheckLifeTime(float seconds);
    engine::Routine CoroutineCreateItemEffect(Prefab effect);

    // --- authored ---
    Prefab m_Prefab;
    Prefab m_PrefabThrow;
    Prefab m_PrefabHit;
    Prefab m_PrefabStun;
    int m_BaseMaxTarget = 3;    // maximum number of cars that the crosshairs lock
    int m_Priority = 0;         // see InterruptItem
    bool m_Upgraded = false;

    // --- the use ---
    const TagSkill::EffectInfo* m_EffectInfo = nullptr;
    CarList m_ListVehicleTarget;
    CarList m_ListMissileTarget;    // locked by the crosshairs
    std::vector<engine::Handle<ItemPattern>> m_ListPattern;
    int m_FromVehicleSlotNumber = 0;
    int m_TargetVehicleSlotNumber = 0;
    bool m_IsSkill = false;    // the item belongs to a driver's skill, and is reused
    bool m_IsNetReceive = false;
    bool m_IsNetActiveOnce = false;    // Activate has started the effect of this use
    bool IsUse = false;                // the item has been thrown
    bool m_Active = false;
    bool m_IsValidInInven = true;    // the item isn't used up yet

    // Invisible cars can be aimed at and hit again after this many seconds at the latest.
    static constexpr float m_DeadTime = 5;

protected:
    // If true, ClearWhenDone keeps the item after a throw.
    virtual bool HasThrowsLeft() const { return false; }

private:
    engine::Routine Holding(std::shared_ptr<const void> hold, engine::Routine step);
    engine::Routine WaitUntilDone();

    engine::Handle<YxSkillManager> m_Manager;
    engine::Handle<YxVehicleBase> m_FromVehicle;
    engine::Handle<YxVehicleBase> m_TargetVehicle;
    std::optional<Packet_SkillUse> m_PacketSkillUse;
    // Copied by pattern records and by routines started with Perform. ClearWhenDone waits until
    // there are no copies left.
    std::shared_ptr<const void> m_UseToken = std::make_shared<char>();
    engine::RoutineHandle m_ClearRoutine;
};
}    // namespace game
