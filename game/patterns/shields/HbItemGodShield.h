// Items that shield the user's whole team, except cars that already have such a shield. By default,
// each shield blocks one attack, or any number of attacks if the item is upgraded.
#pragma once

#include "game/items/ThrownItem.h"

#include <limits>

namespace game
{
class ShieldsForTeam : public ThrownItem
{
    COMPONENT(ShieldsForTeam, ThrownItem)

protected:
    static std::vector<YxVehicleBase*> TeamOf(const YxVehicleBase& user);    // empty without teams
    int BlockCount() const { return m_Upgraded ? m_GuardTimesUpgrade : m_GuardTimes; }

private:
    int m_GuardTimes = 1;
    int m_GuardTimesUpgrade = std::numeric_limits<int>::max();
};

// Without teams, this item protects only its user.
class HbItemGodShield : public ShieldsForTeam
{
    COMPONENT(HbItemGodShield, ShieldsForTeam)

public:
    // itemParameters[0] is the shield's duration in seconds; 0 means the default.
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> itemParameters) override;

protected:
    Traits ThrowTraits() const override;
    void SpawnPatterns() override { Cover(*FromVehicle(), Duration()); }

private:
    float Duration() const { return m_Upgraded ? m_GuardDurationUpgrade : m_GuardDuration; }
    void Cover(YxVehicleBase& user, float seconds) const;

    Prefab m_PrefabGodShield;
    Prefab m_PrefabGodShieldUpgrade;
    float m_GuardDuration = 4;    // seconds
    float m_GuardDurationUpgrade = 5;
};

// Without teams, this item protects nobody.
class HbActiveTeamShield : public ShieldsForTeam
{
    COMPONENT(HbActiveTeamShield, ShieldsForTeam)

public:
    // itemParameters[0] is the shield's duration in seconds.
    void ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                          std::span<const float> itemParameters) override;

protected:
    void SpawnPatterns() override { Cover(*FromVehicle(), m_EffectInfo->Effect_Time); }

private:
    void Cover(const YxVehicleBase& user, float seconds) const;

    Prefab m_PrefabTeamGuardRed;
    Prefab m_PrefabTeamGuardBlue;
};
}    // namespace game
