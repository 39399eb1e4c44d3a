// Depth in a flat screen: layers that shift by different amounts as the device tilts and a finger
// drags.
#pragma once

#include "game/ui/screens/BaseUI.h"

namespace game
{
class SlopeLayer : public engine::Component
{
    COMPONENT(SlopeLayer, engine::Component)

protected:
    void OnStart() override { initPosition = Object().LocalPosition(); }
    void Frame(float seconds) override;

private:
    glm::vec2 UpdateDrag();    // in heights of the screen

    float speed = 1;
    float range = 100;    // units at a full tilt, and again at a drag over the whole height

    glm::vec2 frist{0};    // where the pointer went down
    glm::vec3 initPosition{0};
    glm::vec3 movePosition{0};
};

// The screen that holds such layers.
class SlopeUI : public BaseUI
{
    COMPONENT(SlopeUI, BaseUI)
};
}    // namespace game
