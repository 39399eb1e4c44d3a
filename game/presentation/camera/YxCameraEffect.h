// What lies over the player's view: wind that grows with the speed, the lines of the strongest
// boost, cracks after a hammer's blow, and the paint's ink.
#pragma once

#include "engine/object/SceneObject.h"

#include <vector>

namespace engine
{
class Renderer;
}

namespace game
{
class ScreenInk;

class YxCameraEffect : public engine::Component
{
    COMPONENT(YxCameraEffect, engine::Component)

public:
    void SettingWindEffectForCurrentSpeed(int level);           // 1 to 3; all others are calm
    void ShowSpeedEffect(bool shown) { ShowWind(0, shown); }    // the lightest wind alone
    bool IsUISpeedEffect() const { return m_IsWindShown[0]; }
    void ShowBoost3Effect(bool shown);
    void StartHammerCrash();
    void StopHammerCrash();
    void ShowInk(bool isUpgraded);
    void WipeInk();
    void End();    // for good

protected:
    void OnCreate() override;

private:
    void ShowWind(size_t index, bool shown);
    engine::Routine EndWithBoost();
    engine::Routine HammerCrash();
    void ShowHammerCrash(bool shown);

    // Wind of levels 1 to 3, then what the strongest boost shows.
    std::vector<engine::Handle<engine::SceneObject>> m_BoosterEffect;
    engine::Handle<engine::Renderer> m_HammerCrashScreen;
    float m_HammerEffectFadeTime = 5;    // seconds
    engine::Handle<ScreenInk> m_Ink;
    std::array<bool, 3> m_IsWindShown{};
};

// Gives the picture beside it another face many times a second, so that drawn lines seem to rush
// by. It fades in.
class RushingLines : public engine::Component
{
    COMPONENT(RushingLines, engine::Component)

protected:
    void OnEnable() override { m_Age = 0; }
    void LateFrame(float seconds) override;

private:
    float m_Interval = 0.05f;    // seconds
    float m_FadeIn = 0.15f;
    float m_Alpha = 0.5f;
    float m_Age = 0;
    float m_NextFace = 0;
};
}    // namespace game
