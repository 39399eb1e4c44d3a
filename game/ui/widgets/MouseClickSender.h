// Sends "OnMouseClick" to its object's components when a finger is lifted over the object's touch
// area or touch box. HbObjectDoubleClick counts these clicks.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/widget/touch/TouchListener.h"

namespace game
{
class MouseClickSender : public engine::Component, public engine::TouchListener
{
    COMPONENT(MouseClickSender, engine::Component)

protected:
    void OnReleasedOver() override { Object().Send("OnMouseClick"); }
};
}    // namespace game
