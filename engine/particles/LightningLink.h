// A jagged, flickering bolt from its object to another one. Its width goes with its object's scale,
// so a clip can let it strike.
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
    void SetTarget(SceneObject* target) { m_Target = target; }    // with none nothing is drawn

    Box Bounds() const override;
    void Draw(DrawList& list) const override;

protected:
    void OnCreate() override;
    void Frame(float seconds) override;

private:
    glm::vec3 Start() const;
    glm::vec3 End() const;
    void Bend();

    // --- authored; lengths in metres ---
    Handle<SceneObject> m_Target;
    glm::vec3 m_TargetOffset{0};    // in the target's space
    float m_Width = 0.3f;
    int m_Bends = 8;
    float m_Swing = 0.4f;        // how far a bend leaves the straight line
    float m_Interval = 0.05f;    // seconds that one shape lasts
    Colour m_Colour{0.4f, 0.8f, 1, 1};
    Colour m_CoreColour;

    Random m_Random;                // its own: what is only seen must not change a seeded game
    std::vector<float> m_Swings;    // of each bend, to the side as a camera sees it
    float m_Age = 0;
};
}    // namespace engine
