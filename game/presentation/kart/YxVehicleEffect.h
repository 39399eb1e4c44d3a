// Switches the effects of a car by what happens to it. Events name keys, never objects: an effect
// is found by the words in the name of its object, so a new one needs no code.
//
//     "BOOSTON_LEVEL1_FLAME", "BOOSTON_LEVEL1_Light"    both have the key BOOSTON_LEVEL1
//     "LANDING_ONESHOT_DUST"                            is played once by each LANDING
#pragma once

#include "game/presentation/kart/YxNewEffect.h"
#include "game/vehicle/YxVehicleEvent.h"

#include <map>
#include <unordered_set>

namespace game
{
class YxVehicleBase;

class YxVehicleEffect : public engine::Component
{
    COMPONENT(YxVehicleEffect, engine::Component)

public:
    // The names that effect objects usually have.
    static const std::unordered_set<std::string_view> m_OriListOfEffects;

    void InitEffects();    // finds them all, once the driver is seated

    void ProceedEffect(std::string_view key, bool state);
    void PlayOnce(std::string_view key);
    void ResetEffect();    // all off

    void FenceHitEffect(const glm::vec3& point);
    void CarHitEffect(const glm::vec3& point);

    void OnVehicleNoti(const YxVehicleNotify& notification);

protected:
    void OnCreate() override;
    void OnContactBegin(const engine::Contact& contact) override;

private:
    struct Effects
    {
        std::vector<engine::Handle<YxNewEffect>> all;
        bool isOn = false;
    };
    Effects* Find(std::string_view key);
    void HitEffect(const char* key, const glm::vec3& point);

    void ShowDriftLevel(int level);
    void BeginBoost(const YxVehicleEvent& event);
    void EndBoost(const YxVehicleEvent& event);
    void EndExcellentBoost();
    void LeaveBoostView() const;
    void ProcessVehicleEventCollide(CollisionEvent kind);
    void Land();

    YxVehicleBase& Car() const { return *m_ScriptTarget; }

    engine::Handle<YxVehicleBase> m_ScriptTarget;
    std::map<std::string, Effects, std::less<>> m_Effects;
    float m_CameraShakeStrengthOnCollideDrop = 0.4f;
};
}    // namespace game
