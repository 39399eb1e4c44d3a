// A picture thrown onto the ground: the shadow under a car, a mark on the road.
#pragma once

#include "engine/render/Renderer.h"

namespace engine
{
// Looks along its object's forward axis and darkens the first ground that it meets. The first
// material is shown; "_ShadowTex" is the picture. It fades where the ground is far: as the alpha of
// "_FalloffTex" does from left to right, if there is one.
class Projector : public Renderer
{
    COMPONENT(Projector, Renderer)

public:
    // Drawn before all else that one can look through.
    static constexpr int BelowOthers = -100;

    float HalfHeight() const { return m_HalfHeight; }    // of the picture, in metres
    void SetHalfHeight(float metres) { m_HalfHeight = metres; }
    void SetAspect(float widthByHeight) { m_Aspect = widthByHeight; }
    float Reach() const { return m_Reach; }
    void SetReach(float metres) { m_Reach = metres; }
    float Alpha() const { return m_Alpha; }
    void SetAlpha(float alpha) { m_Alpha = alpha; }

    Box Bounds() const override;
    void Draw(DrawList& list) const override;

private:
    float m_HalfHeight = 1;
    float m_Aspect = 1;
    float m_Reach = 5;
    float m_Alpha = 0.75f;
};
}    // namespace engine
