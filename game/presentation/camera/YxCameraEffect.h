// Effects over the player's view: wind that grows with speed, the lines of the strongest boost,
// cracks after a hammer's blow, and ink.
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
    // Shows the wind for levels 1 to 3, and none for any other level.
    void SettingWindEffectForCurrentSpeed(int level);
    // Shows or hides the wind of level 1.
    void ShowSpeedEffect(bool shown) { ShowWind(0, shown); }
    bool IsUISpeedEffect() const { return m_IsWindShown[0]; }
    void ShowBoost3Effect(bool shown);
    void StartHammerCrash();
    void StopHammerCrash();
    void ShowInk(bool isUpgraded);
    void WipeInk();
    void End();    // destroys the effects

protected:
    void OnCreate() override;

private:
    void ShowWind(size_t index, bool shown);
    engine::Routine EndWithBoost();
    engine::Routine HammerCrash();
    void ShowHammerCrash(bool shown);

    // The wind effects of levels 1 to 3, then the effect of the strongest boost.
    std::vector<engine::Handle<engine::SceneObject>> m_BoosterEffect;
    engine::Handle<engine::Renderer> m_HammerCrashScreen;
    float m_HammerEffectFadeTime = 5;    // seconds
    engine::Handle<ScreenInk> m_Ink;
    std::array<bool, 3> m_IsWindShown{};
};

// Many times a second, randomly flips and scales the ScreenPicture on the same object, so that its
// lines seem to rush by. The lines fade in.
class RushingLines : public engine::Component
{
    COMPONENT(RushingLines, engine::Component)

protected:
    void OnEnable() override { m_Age = 0; }
    void LateFrame(float seconds) override;

private:
    float m_Interval = 0.05f;    // seconds
    float m_FadeInSeconds = 0.15f;
    float m_Alpha = 0.5f;
    float m_Age = 0;
    float m_SecondsToNextFlip = 0;
};
}    // namespace game
