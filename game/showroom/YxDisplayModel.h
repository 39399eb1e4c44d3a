// Holds a showroom model and animates it: each clip plays once, followed by the default clip, with
// an occasional idle clip. Does nothing without a model.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/showroom/YxDisplayModelInfo.h"

namespace engine
{
class ClipPlayer;
class ParticleSystem;
}    // namespace engine

namespace game
{
DESCRIBED_ENUM(DisplayAnimationType, Vehicle_Normal, Vehicle_Greeting, Vehicle_GarageStand,
               Vehicle_GarageParts, Vehicle_ChangeBody, Vehicle_ChangeWheel, Character_Stand,
               Character_Idle1, Character_Idle2, Character_Greeting1, Character_Change)
ENUM_DESCRIPTIONS(DisplayAnimationType, {Vehicle_Normal, "DrivingNormal"},
                  {Vehicle_Greeting, "Greeting1"}, {Vehicle_GarageStand, "GarageStand1"},
                  {Vehicle_GarageParts, "ChangeParts1"}, {Vehicle_ChangeBody, "ChangeBody1"},
                  {Vehicle_ChangeWheel, "ChangeTire1"}, {Character_Stand, "Stand"},
                  {Character_Idle1, "Idle1"}, {Character_Idle2, "Idle2"},
                  {Character_Greeting1, "Greeting1"}, {Character_Change, "Change"})

class YxDisplayModel : public engine::Component
{
    COMPONENT(YxDisplayModel, engine::Component)

public:
    static constexpr float m_CrossFadeDuration = 0.2f;    // seconds
    static constexpr glm::vec3 HiddenPosition{1000, 1000, 0};

    // --- the model ---
    engine::SceneObject* DisplayModel() const { return m_DisplayModel.Get(); }
    bool IsModelLoaded() const { return static_cast<bool>(m_DisplayModel); }
    bool IsActive() const;    // whether the model is active and can play clips
    virtual void ResetModel() { m_CurrentAnimationName.clear(); }
    virtual void DestroyLoadedModel();

    void SetTransformInfo(const TransformInfo& pose);
    void HideModel();    // until SetTransformInfo is called

    // --- clips; the current one is never restarted ---
    virtual std::string GetAnimationName(DisplayAnimationType type) const;
    const std::string& CurrentAnimationName() const { return m_CurrentAnimationName; }
    bool IsShowing() const { return m_CurrentAnimationName == m_ShowAnimationName; }

    void PlayAnimation(const std::string& name, bool doBlend);
    void PlayAnimation(DisplayAnimationType type, bool doBlend);
    virtual void PlayDefaultAnimation(bool doBlend);
    void PlayShowAnimation(bool doBlend) { PlayAnimation(m_ShowAnimationName, doBlend); }
    void PlayHideAnimation(bool doBlend) { PlayAnimation(m_HideAnimationName, doBlend); }
    void PauseAnimation(DisplayAnimationType type);    // holds the clip's first frame
    // Cancels the clip that would follow the current one. The current clip plays on.
    void StopAnimation();

    void CheckContent(engine::FieldReader& file) const override;

protected:
    void OnCreate() override;

    // Replaces the previous model. If the new one can't play clips, destroys it and returns false.
    bool SetModel(engine::SceneObject& model);
    void CacheParticleEffect();
    void SetTouchBox(const glm::vec3& centre, const glm::vec3& size);
    virtual void PlayIdleAnimation() {}

    DisplayAnimationType showAnimation = DisplayAnimationType::Vehicle_Greeting;
    DisplayAnimationType hideAnimation = DisplayAnimationType::Vehicle_Normal;
    DisplayAnimationType defaultAnimation = DisplayAnimationType::Vehicle_Normal;
    float idleSwitchTime = 4;    // seconds
    // Shown while the model is a child of this object; can be null.
    engine::Handle<engine::SceneObject> m_Shadow;

    engine::Handle<engine::ClipPlayer> m_Animation;

private:
    engine::Routine Play(std::string name, bool doBlend);

    engine::Handle<engine::SceneObject> m_DisplayModel;
    engine::Handle<engine::ParticleSystem> m_CachedEffect;    // plays during the show clip
    std::string m_CurrentAnimationName;
    std::string m_DefaultAnimationName;
    std::string m_ShowAnimationName;
    std::string m_HideAnimationName;
};
}    // namespace game
