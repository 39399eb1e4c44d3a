// The homing missile. It rises, chases its target, and strikes when it touches the target or when
// the chase has lasted long enough, wherever the missile is by then. Without a target, it curves
// away into the sky. Each device flies its own copy.
#pragma once

#include "game/patterns/Steps.h"
#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class YxPatternMissile : public YxPatternItemBase
{
    COMPONENT(YxPatternMissile, YxPatternItemBase)

public:
    static YxPatternMissile* Launch(const Prefab& prefab, YxVehicleBase& user, YxItemBase& item,
                                    YxVehicleBase* target);

protected:
    enum class HitState
    {
        HIT,
        NO_TARGET,
        GUARD,
        REFLECT
    };

    void InitProperties(YxItemBase& item, YxVehicleBase* target);

    void Begin() override;
    void Frame(float seconds) override;
    void OnTriggerEnter(engine::Collider& other) override { OnTriggerStay(other); }
    // Needed if the missile already touches its target when the chase begins.
    void OnTriggerStay(engine::Collider& other) override;

    engine::Routine THROW_STATE() override;              // rises after the launch
    engine::Routine CONNECTION_STATE() override;         // chases the target
    engine::Routine ACTIVATE_STATE() override;           // strikes
    engine::Routine FAIL_STATE() override;               // misses and curves away
    engine::Routine DISAPEAR_BEFORE_STATE() override;    // follows AimedCar(), but can't hit it
    engine::Routine DISAPEAR_STATE() override;

    virtual State FirstState() const { return State::THROW; }
    virtual void OnTouchTarget() { Enter(State::ACTIVATE); }
    virtual HitState Strike();
    bool HasVictim() const;    // false if the target has left, finished or turned invisible
    const YxVehicleBase* AimedCar() const;    // the first target, even after a reflection
    void AlignWithUser();

    static constexpr float m_RunAfterTime = 2;    // maximum duration of the chase, in seconds

private:
    void Blink(const glm::vec3& toTarget) const;    // makes the player's warning marker blink
    void Fly(const glm::vec3& velocity);
    void Rise(float upward, float forward);    // m/s along the missile's own axes
    void TurnToward(const glm::vec3& direction, float fraction);
    void PlayEffectsOrWarn(const Effects& effects, std::string_view name, const YxVehicleBase* on);
    void Remove();

    static constexpr float m_RisingTime = 0.5f;               // seconds
    static constexpr float m_MinDistanceToCurveState = 15;    // metres

    // --- authored ---
    // The maximum speed, in km/h, that a missile gains per physics step after it has missed.
    float m_SpeedPerHourdRunAfter = 450;
    float m_RisingSpeedUp = 5;    // m/s
    float m_CurveTime = 1.25f;    // seconds
    float m_LifeTime = 0;         // seconds from launch until a missile that has missed gives up
    // Seconds from a strike that hits nobody to the missile's removal.
    float m_DelayExplosion = 1;
    Effects m_ArrayParticleExplosion;
    Effects m_ArrayParticleFailed;
    Effects m_ArrayParticleFly;
    Effects m_ArrayParticleGuard;
    std::vector<std::string> AniName;    // flight clips; one is picked at random

    engine::Handle<YxVehicleBase> m_TargetObject;
    bool m_WasReflected = false;
    float m_ElapsedTime = 0;
    float m_CurrentSpeedPerSec = 65;
    float m_AccelationPerSec = 65;
    glm::vec3 m_CurrentDirection = engine::Forward;
};
}    // namespace game
