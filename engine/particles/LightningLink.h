// A jagged, flickering bolt between its object and a target. Its width scales with its object, so
// an animation clip can make the bolt strike.
#pragma once

#include "engine/math/Random.h"
#include "engine/render/Renderer.h"

namespace engine
{
class LightningLink : public Renderer
{
    COMPONENT(LightningLink, Renderer)

public:
    SceneObject* Target() const { return m_Target.Get(); }
    void SetTarget(SceneObject* target) { m_Target = target; }    // null: draws nothing

    Box Bounds() const override;
    void Draw(DrawList& list) const override;

protected:
    void OnCreate() override;
    void Frame(float seconds) override;

private:
    glm::vec3 Start() const;
    glm::vec3 End() const;
    void Reshape();

    // --- authored; lengths in metres ---
    Handle<SceneObject> m_Target;
    glm::vec3 m_TargetOffset{0};    // in the target's space
    float m_Width = 0.3f;
    int m_Bends = 8;
    float m_Swing = 0.4f;        // how far bends deviate from the straight line
    float m_Interval = 0.05f;    // seconds until the bolt changes its shape
    Colour m_Colour{0.4f, 0.8f, 1, 1};
    Colour m_CoreColour;

    Random m_Random;                // separate, so that effects can't change a seeded game
    std::vector<float> m_Swings;    // each bend's sideways offset, as seen by the camera
    float m_Age = 0;
};
}    // namespace engine
