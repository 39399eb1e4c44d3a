// An item object: it turns one use of a skill into patterns. It stands on the root of a template of
// the item pool, and a skill item owns it. Item classes derive from ThrownItem.
//
// It clears itself once nothing of its use is left: no routine begun with Perform, and nobody who
// holds one of its pattern records. That destroys it, unless it serves a driver's skill.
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

    // --- for its skill item ---
    void Bind(YxSkillManager& manager, const TagSkill::EffectInfo& effect, YxVehicleBase* user,
              bool isSkill);
    // A received use. False if its sender isn't in the race.
    bool SetPacketInfo(const Packet_SkillUse& packet, CarList targets);
    void Use();    // throws, and clears itself when that is over

    // --- what item classes make their own ---
    virtual const CarList& SetListVehicleTarget();    // chooses the targets, and writes the packet
    virtual void Throw();                             // on every device alike
    virtual void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                  std::span<const float> buildupValues)
    {
    }
    virtual void Upgrade() { m_Upgraded = true; }
    virtual void UnUpgrade() { m_Upgraded = false; }
    virtual void ClearAll();                  // at once; others ask with ClearWhenDone
    virtual bool Stop(YxVehicleBase& car);    // lets go of the car
    using engine::Component::Stop;
    // Asked of the items on the pool's templates, until one says that the reaction is its own.
    virtual bool SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                               float seconds) const
    {
        return false;
    }
    virtual void CreateAllItemEffect() {}    // shows its templates once, far away

    // --- what patterns are given to call back ---
    virtual void Spawn(const SharedPatternInfo& info) { info->m_YxItemBase = this; }
    virtual void Activate(const SharedPatternInfo& info) {}
    // Starts the row's effect: once in a use, and for a received one on the sender's targets.
    virtual void Activate(const SharedPatternInfo& info, const CarList& cars);
    // Starts it on these cars, each time.
    virtual void Activate_Local(const SharedPatternInfo& info, const CarList& cars);
    virtual void Activate_Items_Thrown_Back(const SharedPatternInfo& info, const CarList& cars)
    {
        YxItemBase::Activate_Local(info, cars);
    }

    // --- for patterns ---
    // With this item, its packet, and the time, radius and values of its row.
    SharedPatternInfo MakePatternInfo();
    void Call_Activate(const SharedPatternInfo& info, YxVehicleBase* car);
    void Call_UnActivate(const SharedPatternInfo& info,
                         YxVehicleBase* car);    // twice does no harm
    void ClearWhenDone();

    // Each may be none, and is once the car has left the race.
    YxVehicleBase* FromVehicle() const { return m_FromVehicle.Get(); }
    YxVehicleBase* TargetVehicle() const { return m_TargetVehicle.Get(); }
    void SetFromVehicle(YxVehicleBase* car);
    void SetTargetVehicle(YxVehicleBase* car);
    const Packet_SkillUse* PacketSkillUse() const;
    void SetPacketSkillUse(Packet_SkillUse packet) { m_PacketSkillUse = std::move(packet); }

    void AddTarget(YxVehicleBase& car);    // locked by the crosshairs

    // --- patterns that can be stopped early ---
    void AddPattern(ItemPattern& pattern);
    bool RemovePattern(const ItemPattern& pattern);    // false if it wasn't there
    // Gives way to an item that doesn't rank lower.
    bool InterruptItem(YxVehicleBase& target, const YxItemBase& other);
    bool OnStop(YxVehicleBase& car) { return Stop(car); }

    // --- steps that item classes share ---
    static float BaseThrowInterval();    // seconds by which other devices lag behind
    static bool IsSameTeam(const YxVehicleBase& one, const YxVehicleBase& other);
    // The nearest car at or ahead of this rank that isn't of the team.
    static YxVehicleBase* GetEnemyFromOnRaceRank(int rank, DqTeamColor myTeam = DqTeamColor::NONE);
    void StartIgnoreCollision(YxVehicleBase& car, float seconds);
    void StopIgnoreCollision(YxVehicleBase& car);

    // Starts a routine for whose end the item waits before it clears itself.
    void Perform(engine::Routine step);
    engine::Routine CoroutineDelayedFailMessage();    // the driver hangs his head
    engine::Routine CoroutineCheckLifeTime(float seconds);
    engine::Routine CoroutineCreateItemEffect(Prefab effect);

    // --- authored ---
    Prefab m_Prefab;
    Prefab m_PrefabThrow;
    Prefab m_PrefabHit;
    Prefab m_PrefabStun;
    int m_BaseMaxTarget = 3;    // cars that the crosshairs may lock
    int m_Priority = 0;         // see InterruptItem
    bool m_Upgraded = false;

    // --- the use ---
    const TagSkill::EffectInfo* m_EffectInfo = nullptr;
    CarList m_ListVehicleTarget;
    CarList m_ListMissileTarget;    // locked by the crosshairs
    std::vector<engine::Handle<ItemPattern>> m_ListPattern;
    int m_FromVehicleSlotNumber = 0;
    int m_TargetVehicleSlotNumber = 0;
    bool m_IsSkill = false;    // it serves a driver's skill, again and again
    bool m_IsNetReceive = false;
    bool m_IsNetActiveOnce = false;    // this use has been activated
    bool IsUse = false;                // it has been thrown
    bool m_Active = false;
    bool m_IsValidInInven = true;    // not spent yet

    static constexpr float m_DeadTime = 5;    // seconds

protected:
    virtual bool HasThrowsLeft() const { return false; }    // then it isn't cleared yet

private:
    engine::Routine Holding(std::shared_ptr<const void> hold, engine::Routine step);
    engine::Routine WaitUntilDone();

    engine::Handle<YxSkillManager> m_Manager;
    engine::Handle<YxVehicleBase> m_FromVehicle;
    engine::Handle<YxVehicleBase> m_TargetVehicle;
    std::optional<Packet_SkillUse> m_PacketSkillUse;
    std::shared_ptr<const void> m_Hold = std::make_shared<char>();    // shared by all of the use
    engine::RoutineHandle m_Waiting;
};
}    // namespace game
