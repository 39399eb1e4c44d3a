// One reticle on the player's screen. The HUD gives it a target and a state. It rests ahead of the
// player's car, runs after the target, and locks on when it has caught up. The parent object's
// origin must be the lower left corner of the screen.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/reflect/Enum.h"

namespace game
{
class YxVehicleBase;

class YxPatternCrossHairs : public engine::Component
{
    COMPONENT(YxPatternCrossHairs, engine::Component)

public:
    DESCRIBED_NESTED_ENUM(State, DISABLE, IDLE, RUN_AFTER, LOCK_ON)

    State GetState() const { return m_eState; }
    // Changing the state also returns the reticle to its place in front of the player's car, unless
    // the new state is DISABLE.
    void SetNextState(State state);

    // --- written by the HUD ---
    engine::Handle<YxVehicleBase> m_TargetVehicle;
    engine::Handle<engine::SceneObject> m_TargetObject;
    bool m_IsValid = false;    // the HUD has set a target in this frame

    // The target in the previous frame. Set by the reticle itself, for the HUD to read.
    engine::Handle<engine::SceneObject> m_TargetPrevious;

protected:
    void OnCreate() override { ShowSprites(); }
    void LateFrame(float seconds) override;

private:
    glm::vec2 RestPoint() const;
    glm::vec2 ToScreen(const glm::vec3& point) const;
    void MoveToward(const glm::vec2& point, float fraction);
    void ShowSprites() const;

    static constexpr float m_ConstLockonPixelDistance = 0.01f;    // fraction of the screen

    float m_DefaultCrossHairsDistance = 25;    // metres ahead of the car while there is no target
    engine::Handle<engine::SceneObject> m_UISpriteTargeting;
    engine::Handle<engine::SceneObject> m_UISpriteWaiting;

    State m_eState = State::DISABLE;
    glm::vec2 m_CurrentCrossHairsPos{0.5f};    // fractions of the screen
};
}    // namespace game
