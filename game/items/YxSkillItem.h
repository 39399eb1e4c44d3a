// An item or a skill that a car holds. It owns the item object that carries out each use.
#pragma once

#include "game/items/YxSkillManager.h"

#include <limits>

namespace engine
{
class Template;
}

namespace game
{
class YxSkillItem : public YxSkillManager
{
    COMPONENT(YxSkillItem, YxSkillManager)

public:
    // Creates the item object as a copy of `model` and a child of `pool`. If `model` is null, using
    // the item does nothing.
    void Create(const TagSkill& row, YxVehicleBase* owner, const engine::Template* model,
                engine::SceneObject& pool);
    void CreateCharSkill(const TagSkill& row, YxVehicleBase* owner, const engine::Template* model,
                         engine::SceneObject& pool);

    void Execute() override;                       // chooses the targets itself
    void ExcuteToTarget(YxVehicleBase* target);    // for items that act on TargetVehicle()
    // Repeats a use that another device has reported, on the targets in the report. Ignores invalid
    // targets.
    void Execute_RsNet(const SkillUsePackets& packets);
    void Discard() override;

    int BaseMaxTargetCount() const override;
    void SetBaseMaxTargetCount(int cars);
    void ClearTargets() override;
    void AddTarget(YxVehicleBase& car) override;

    YxItemBase* ItemBase() const { return m_ItemBase.Get(); }

    bool m_CharSkillTimerToUse = true;    // for computer drivers: the cooldown is over

    // Minimum time between two uses, in seconds.
    static constexpr float m_ItemMinimumExecuteTime = 1.01f;

private:
    void Reset();
    bool AcceptPress();
    void Launch();
    void Execute_Send() const;
    bool Receive(const SkillUsePackets& packets);

    static constexpr float NotPressedYet = std::numeric_limits<float>::lowest();

    engine::Handle<YxItemBase> m_ItemBase;
    float m_ItemExecutePressedTime = NotPressedYet;
};
}    // namespace game
