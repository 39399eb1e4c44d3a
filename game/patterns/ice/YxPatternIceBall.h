// Two kinds of ice that no item creates: a ball that rolls along the road, and a mark on the road.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
// Follows the road surface, collides with cars, and bursts when its time is up.
class YxPatternIceBall : public YxPatternItemBase
{
    COMPONENT(YxPatternIceBall, YxPatternItemBase)

public:
    static YxPatternIceBall* Launch(const Prefab& prefab, const glm::vec3& position,
                                    const glm::quat& rotation, const glm::vec3& velocity,
                                    YxVehicleBase* user, float lifeTime);

protected:
    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;
    void PhysicsStep(float seconds) override;
    void OnContactBegin(const engine::Contact& contact) override;

private:
    void LayTrail(bool isOnRoad);
    void PlayTrail();

    // --- authored ---
    Prefab m_PrefabExplsion;
    Prefab m_PrefabRoadParticle;
    float m_EffectLifeTime = 2;    // seconds until the ball's trail has faded

    glm::vec3 m_InitialVelocity{0};
    glm::vec3 m_LastGroundNormal = engine::Up;
    engine::Handle<engine::SceneObject> m_RoadParticle;
    bool m_IsOnRoad = false;
};

class HbPatternIceTarget : public YxPatternItemBase
{
    COMPONENT(HbPatternIceTarget, YxPatternItemBase)

public:
    static HbPatternIceTarget* Spawn(const Prefab& prefab, const glm::vec3& position,
                                     const glm::vec3& up, float lifeTime);

protected:
    void Begin() override { CallAfter(Info().m_ActiveDuration, "Disapear"); }

private:
    void Disapear() { Leave(); }

    static constexpr float m_NormalOffset = 0.25f;    // metres above the road
};
}    // namespace game
