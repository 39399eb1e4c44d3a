// Projects a texture onto the ground: the shadow under a car, a mark on the road.
#pragma once

#include "engine/render/Renderer.h"

namespace engine
{
// Projects its first material's texture along its object's forward axis, onto the first ground it
// hits. The projection fades with the distance to the ground. If the material has a texture
// "_FalloffTex", that texture's alpha is the opacity, from near (left) to far (right).
class Projector : public Renderer
{
    COMPONENT(Projector, Renderer)

public:
    // The draw order of projections: before all other transparent objects.
    static constexpr int OrderBelowOthers = -100;

    float HalfHeight() const { return m_HalfHeight; }    // of the projection, in metres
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
