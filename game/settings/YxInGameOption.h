// What the picture may cost: the engine's quality, how often displays are renewed and how much of
// smoke, trails and skid marks is drawn, all by the quality that the player chose.
#pragma once

#include "engine/base/Device.h"
#include "engine/particles/ParticleSystem.h"
#include "game/core/YxSingleton.h"
#include "game/settings/YxOptions.h"

namespace game
{
// What suits a device.
GraphicsQuality RecommandQuality(const engine::Device& device);

class YxInGameOption : public YxSingleton<YxInGameOption>
{
public:
    // Applies the saved options: when the lobby or a race starts, and when the player changed them.
    // Sends "SetGraphicsQuality". The argument counts while no quality is saved.
    void SetType(GraphicsQuality otherwise = RecommandQuality(engine::ThisDevice()));

    // How many pixels the world is drawn with: the screen's own up to 1080 rows, or fewer.
    void SetScreen(bool isNative) const;
    void ReSetScreen() const { SetScreen(true); }
    void SetLowScreen() const { SetScreen(false); }

    GraphicsQuality Quality() const { return m_eQuality; }

    // Thin out particles and trails: of an effect that has just been made, and below the highest
    // quality those of the track and of its item boxes.
    void SetParticleSystem(const engine::SceneObject& effect) const;
    void CheckTrackParticle() const;
    void CheckItemBox(std::span<engine::ParticleSystem* const> systems) const;

    // Seconds between two renewals.
    float m_RankUpdateTime = 0.25f;
    float m_LocalLapUpdateTime = 0.25f;
    float m_UISpeedUpdateTime = 0.02f;
    float m_UITimeUpdateTime = 0.02f;
    float m_VehicleDistanceValue = 0.02f;
    float m_UpdateSearchTargetDuration = 0.25f;    // the same for every quality

    float m_ParticleCountDivision = 2;
    float m_TrailTimeDivision = 2;
    float m_TrailMinVertexDisMultiply = 2;
    float m_TrailEndCapDivision = 2;
    float m_SkidMarkDivision = 2;
    float m_DriftEffectMultiply = 2;

    float m_CameraFarValue = 400;    // metres
    bool m_PostFx = false;           // bloom

private:
    void ThinOut(engine::ParticleSystem& system) const;

    GraphicsQuality m_eQuality = GraphicsQuality::Low;
};

// The height of the inner picture on a screen: all of it, or less to be faster.
int PictureHeight(int screenWidth, int screenHeight, bool isWhole);
}    // namespace game
