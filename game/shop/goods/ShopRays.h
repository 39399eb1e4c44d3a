// The rays behind the shop's model. They move to the middle of the screen when the model is shown
// alone there.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class ShopRays : public engine::Component
{
    COMPONENT(ShopRays, engine::Component)

protected:
    void OnCreate() override { m_PositionBesideList = Object().LocalPosition(); }
    void Frame(float seconds) override;

private:
    glm::vec3 m_PositionBesideList{0};
    bool m_IsInMiddle = false;
};
}    // namespace game
