// A pair of gates on the road. A car that drives into the open entrance comes out at the exit
// further ahead.
#pragma once

#include "engine/render/Renderer.h"
#include "game/patterns/Steps.h"
#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class HbTargetVolume;

struct GatePose
{
    glm::vec3 position;
    glm::quat rotation;
};

// Appears, stays closed for a time, opens, stays open for a time, and closes.
class WarpGate : public YxPatternItemBase
{
    COMPONENT(WarpGate, YxPatternItemBase)

protected:
    void Begin() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

private:
    Prefab m_PrefabSpawnEffect;
    float m_SpawnEffectOffset = 1.5f;    // metres above the gate's base
    std::string m_AnimSpawn = "WarpOpen";
    std::string m_AnimIdle = "idle0";
    std::string m_AnimDispear = "WarpClose";
};

// The entrance. It moves only the cars that this device simulates; other devices move theirs.
class YxPatternWarpGateIn : public WarpGate
{
    COMPONENT(YxPatternWarpGateIn, WarpGate)

public:
    // The gate stays closed for `lifeTime` seconds, then open for the same time.
    static YxPatternWarpGateIn* Spawn(const Prefab& prefab, YxVehicleBase* user,
                                      const GatePose& pose, float metresToExit, float lifeTime);

protected:
    void Begin() override;
    engine::Routine DISAPEAR_STATE() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    engine::Routine Warp(engine::Handle<YxVehicleBase> car);
    bool MoveToExit(YxVehicleBase& car) const;    // false if there is no road to put the car on
    void TriggerDelegate(const engine::Collider& other) const;

    Effects m_ArrayParticleOneShot;                                   // played when a car enters
    Effects m_ArrayParticle;                                          // played when the gate closes
    std::vector<engine::Handle<engine::Renderer>> m_ArrayRenderer;    // hidden when the gate closes
    engine::Handle<HbTargetVolume> m_CameraEffectVolume;              // may be null
    float m_ExitUpOffset = 1.5f;    // metres above the road where cars come out

    float m_DistanceToExit = 0;    // metres along the road
};

// The exit. It shows where cars come out, and clears a car's m_OnWarp when the car leaves the gate.
class HbPatternWarpGateOut : public WarpGate
{
    COMPONENT(HbPatternWarpGateOut, WarpGate)

public:
    // The gate stays closed for the time stored in its template, then open for `lifeTime` seconds.
    static HbPatternWarpGateOut* Spawn(const Prefab& prefab, const GatePose& pose, float lifeTime);

protected:
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    Effects m_ArrayEffects;    // played for each car that enters the gate, warped or not
};
}    // namespace game
