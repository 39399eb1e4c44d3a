// What an item race adds to the plain HUD: the player's items and skill, his aim, what is coming
// at him, who hit whom, and the teams.
#pragma once

#include "game/context/RaceHud.h"
#include "game/vehicle/items/ItemSlots.h"

#include <deque>
#include <map>

namespace game
{
class YxPatternCrossHairs;

class PlainItemHud : public RaceHud
{
public:
    void SetArrSkill(int slot, const TagSkill* item) override;
    void SetItemUseIcon(int playerSlot, int itemSlot, const TagSkill* item) override;
    void SetArrCharSkill(int slot, const TagSkill* skill) override;
    void SetCharSkillDuring(int slot, float seconds) override;
    bool OnSkillDuring(int slot) const override { return slot == 0 && CoolTimeLeft() <= 0; }
    void SetPassiveSkill(const YxVehicleBase& car, const std::string& icon) override;
    void SetPassiveSkill_Start(const YxVehicleBase& car, const TagSkill& skill) override;

    int AddWarningUI(const std::string& icon) override;
    void UpdateWarningUI(int marker, const glm::vec3& direction, float blinkSeconds,
                         bool shown) override;
    void SetAttackState(const YxVehicleBase& target, const TagSkill& skill) override;
    void ShowAttack(const YxVehicleBase* user, const YxVehicleBase& target, const TagSkill& skill,
                    bool isWardedOff) override;

    // What the player calls a car, and its team's colour.
    struct Name
    {
        explicit Name(const YxVehicleBase* car);
        bool operator==(const Name& other) const { return text == other.text; }

        std::string text;
        engine::Colour colour;
    };

protected:
    // Each frame.
    void FollowAim(YxVehicleBase& car, bool isRacing);
    void ShowItems(const YxVehicleBase& car) const;
    void ShowPassiveSkill() const;

    engine::Handle<YxPatternCrossHairs> m_Reticle;    // may be none

private:
    struct Attack
    {
        Name user;
        Name target;
        const TagSkill* skill;
        bool isWardedOff;
        float time;    // on the race clock, as all times here
    };
    struct Incoming
    {
        std::string name;
        bool isShown = false;
    };

    float CoolTimeLeft() const;
    void ShowButtons(const YxVehicleBase& car) const;
    void ShowField() const;
    void GuideReticle(bool isAiming) const;
    void ShowWarnings() const;
    void ShowAttacks() const;

    std::array<const TagSkill*, ItemSlots::SlotCount> m_ArrSkillInfo{};
    std::map<int, std::array<const TagSkill*, ItemSlots::SlotCount>> m_Held;    // by the car's slot
    const TagSkill* m_ActiveSkill = nullptr;
    float m_SkillReadyTime = 0;
    std::string m_Passive;
    float m_PassiveEndTime = 0;
    engine::Handle<YxVehicleBase> m_Locked;
    std::map<int, Incoming> m_Warnings;
    int m_LastMarker = 0;
    std::deque<Attack> m_Attacks;    // newest first
};
}    // namespace game
