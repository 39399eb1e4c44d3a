// Skills from a driver's equipment, each with an id and a value. Only tests give cars such skills.
#pragma once

#include "game/items/DqItemType.h"
#include "game/vehicle/items/CarSkills.h"
#include "game/vehicle/tuning/PartsFunc.h"

#include <vector>

namespace game
{
class YxVehicleBase;
namespace LwNetClass
{
struct LwPropertyInfo;
}

class YxPartsSkill : public PartsSkills
{
    COMPONENT(YxPartsSkill, PartsSkills)

public:
    // The kind of equipment that has the skill.
    enum class ItemType
    {
        COSTUME = 2
    };

    struct eSkillFunc
    {
        PARTS_FUNC m_SkillID;    // also the skill's code in the skill table
        ItemType m_OwnerType;
        float m_Value;    // percent, if it is a chance
    };

    void Initialize(std::span<const LwNetClass::LwPropertyInfo> properties);
    void SetFunction(PARTS_FUNC id, ItemType owner, float value);    // values of the same id add up

    const std::vector<eSkillFunc>& DictionaryFunction() const { return m_DictionaryFunction; }
    bool IsContainPartsFuntion(PARTS_FUNC id) const { return Find(id); }
    // True if the skill applies in the current game mode.
    static bool CheckSkillApplyCondition(PARTS_FUNC id);
    float GetPartsFunctionValue(PARTS_FUNC id) const override;

    // --- rolls; a success calls AddToSkillDialogList ---
    bool IsSuccessDefence(PARTS_FUNC id) const;
    bool IsSuccessDefence(DqItemType item) const { return IsSuccessDefence(PARTS_FUNC(item)); }
    void Upgrade(PARTS_FUNC id, const YxVehicleBase& car, int slot) const;

    int GetActiveSkillID() const override;
    eGAME_MODE GetActiveSkillGameMode(int id) const override;

    engine::Handle<YxVehicleBase> m_TargetVehicle;

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void ON_EVENT_ITEM_GET_PARTS_FUNCTION(int id, YxVehicleBase& car, int slot);
    const eSkillFunc* Find(PARTS_FUNC id) const;
    bool Roll(PARTS_FUNC id) const;

    std::vector<eSkillFunc> m_DictionaryFunction;
};

// Sends PartsSkillMessage if `car` is the local player's. Nothing shows this message.
void AddToSkillDialogList(const YxVehicleBase* car, PARTS_FUNC id);
}    // namespace game
