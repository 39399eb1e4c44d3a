// What a car knows of an item in its slot, and of the pool that makes items. Both stand above the
// car, in game/items.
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
    // After either call the car forgets an item of a slot: it will be handed out again.
    virtual void Execute() = 0;
    virtual void Discard() = 0;    // it leaves the car unused

    // --- an aimed item ---
    virtual int BaseMaxTarget() const = 0;    // how many cars the crosshairs may lock
    virtual void ClearTargets() = 0;
    virtual void AddTarget(YxVehicleBase& car) = 0;

    bool IsChangedItem() const { return m_BeforeSkillID != 0 && m_BaseSkillID != m_BeforeSkillID; }

    const TagSkill* m_TagSkill = nullptr;    // its row; never none while a car holds it
    int m_BaseSkillID = 0;                   // the row's code
    bool bTargetItem = false;                // it is aimed
    bool bDefenceItem = false;
    bool bNitro = false;

    // --- written by the car ---
    int m_BeforeSkillID = 0;    // the code that it asked for, if a passive skill made another of it
    int m_ItemSlotNum = 0;
    float m_ItemClearTime = -1;    // seconds after which the car drops it, if more than 0
};

// The patterns with which a car answers a hit.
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
    // For one use. The owner's passive skills may make another item of it. None, after a line in
    // the log, for an unknown code.
    virtual HeldItem* Create(int code, YxVehicleBase* owner) = 0;
    // For any number of uses.
    virtual HeldItem* CreateCharSkill(const TagSkill& row, YxVehicleBase* owner) = 0;

    // `cause` is none for what lay on the track from the start.
    virtual void SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                               float seconds) = 0;
};
}    // namespace game
