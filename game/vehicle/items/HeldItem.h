// Interfaces through which a car uses the items in its slots and the pool that creates them. Both
// are implemented in game/items.
#pragma once

#include "engine/object/Component.h"

#include <vector>

namespace game
{
class ItemPattern;
class YxVehicleBase;
struct TagSkill;

class HeldItem : public engine::Component
{
    COMPONENT(HeldItem, engine::Component)

public:
    // An item from a slot returns to the pool after Execute or Discard, so the car must not use it
    // any more.
    virtual void Execute() = 0;
    virtual void Discard() = 0;    // removes the item unused

    // --- an aimed item ---
    virtual int BaseMaxTargetCount() const = 0;    // how many cars the item can lock on to
    virtual void ClearTargets() = 0;
    virtual void AddTarget(YxVehicleBase& car) = 0;

    bool IsChangedItem() const { return m_BeforeSkillID != 0 && m_BaseSkillID != m_BeforeSkillID; }

    // The item's table row; never null while a car holds the item.
    const TagSkill* m_TagSkill = nullptr;
    int m_BaseSkillID = 0;       // the code of the item's table row
    bool bTargetItem = false;    // the item must be aimed
    bool bDefenceItem = false;
    bool bNitro = false;

    // --- for an item in a slot ---
    int m_BeforeSkillID = 0;    // the requested code, if a passive skill replaced the item
    int m_ItemSlotNum = 0;
    float m_ItemClearTime = -1;    // time limit in seconds; negative for none, as in all races
};

// The patterns that show how a car reacts to a hit.
enum class HitReaction
{
    MissileHit,
    BananaStun,
    ThunderUpgradeHit
};

class ItemSource : public engine::Component
{
    COMPONENT(ItemSource, engine::Component)

public:
    // Creates an item for one use. The owner's passive skills may replace it with another item.
    // Logs and returns null if the code is unknown.
    virtual HeldItem* Create(int code, YxVehicleBase* owner) = 0;
    // Creates the item for a skill of the driver or the car. It can be used again and again.
    virtual HeldItem* CreateCharSkill(const TagSkill& row, YxVehicleBase* owner) = 0;

    // `cause` is null if the car has run into an object that belongs to the track.
    virtual void SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                               float seconds) = 0;
};
}    // namespace game
