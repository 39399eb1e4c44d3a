// Settings that depend on the graphics quality chosen by the player, such as anti-aliasing, the
// number of particles, and how often the HUD is updated.
#pragma once

#include "engine/base/Device.h"
#include "engine/particles/ParticleSystem.h"
#include "game/core/YxSingleton.h"
#include "game/settings/YxOptions.h"

namespace game
{
GraphicsQuality RecommandQuality(const engine::Device& device);

class YxInGameOption : public YxSingleton<YxInGameOption>
{
public:
    // Applies the saved quality and resolution, and sends GraphicsQualityApplied. Call this when
    // the lobby or a race starts, and when the player has changed one of them. `defaultQuality` is
    // the quality if none is saved.
    void SetType(GraphicsQuality defaultQuality = RecommandQuality(engine::ThisDevice()));

    // Sets the resolution of the 3D world: native (at most 1080 rows) or reduced.
    void SetScreen(bool isNative) const;
    void ReSetScreen() const { SetScreen(true); }
    void SetLowScreen() const { SetScreen(false); }

    GraphicsQuality Quality() const { return m_eQuality; }

    // Reduces the particles and trails of a newly created effect.
    void SetParticleSystem(const engine::SceneObject& effect) const;
    // Below the highest quality, CheckTrackParticle reduces the particles of all loaded scenes, and
    // CheckItemBox those of an item box.
    void CheckTrackParticle() const;
    void CheckItemBox(std::span<engine::ParticleSystem* const> systems) const;

    // Seconds between updates.
    float m_RankUpdateTime = 0.25f;
    float m_LocalLapUpdateTime = 0.25f;
    float m_UISpeedUpdateTime = 0.02f;
    float m_UITimeUpdateTime = 0.02f;
    float m_VehicleDistanceValue = 0.02f;
    float m_UpdateSearchTargetDuration = 0.25f;

    float m_ParticleCountDivision = 2;
    float m_TrailTimeDivision = 2;
    float m_TrailMinVertexDisMultiply = 2;
    float m_TrailEndCapDivision = 2;
    float m_SkidMarkDivision = 2;
    float m_DriftEffectMultiply = 2;

    float m_CameraFarValue = 400;    // metres
    bool m_PostFx = false;           // whether bloom is on

private:
    void ReduceParticles(engine::ParticleSystem& system) const;

    GraphicsQuality m_eQuality = GraphicsQuality::Low;
};

// Returns the height at which the 3D world is rendered: the screen's height (at most 1080), or a
// reduced one.
int RenderHeight(int screenWidth, int screenHeight, bool isNative);
}    // namespace game
