// Parallax effect: the layers of a screen shift by different amounts as the device tilts or a
// finger drags.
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
    glm::vec2 UpdateDrag();    // returns the dragged distance in screen heights

    float speed = 1;
    // How far the layer moves when the device is tilted all the way, in units. Dragging across the
    // full screen height moves it by the same distance.
    float range = 100;

    glm::vec2 frist{0};    // where the pointer went down
    glm::vec3 initPosition{0};
    glm::vec3 movePosition{0};
};

// The screen that holds the SlopeLayers.
class SlopeUI : public BaseUI
{
    COMPONENT(SlopeUI, BaseUI)
};
}    // namespace game
