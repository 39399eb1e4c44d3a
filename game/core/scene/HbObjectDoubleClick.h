// Broadcasts an event when its object is double-clicked: two releases over it, close in time and
// position.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class HbObjectDoubleClick : public engine::Component
{
    COMPONENT(HbObjectDoubleClick, engine::Component)

public:
    void SetDoubleClickTime(float seconds) { m_fDoubleClickTime = seconds; }
    void SetDoubleClickValidDistance(float pixels) { m_fDoubleClickValidDistance = pixels; }
    void SetCallFunction(std::string event) { m_strCallFunction = std::move(event); }

    void OnMouseClick();    // called for each release over the object

private:
    void OnDoubleClick();

    float m_fDoubleClickTime = 0.3f;
    float m_fDoubleClickValidDistance = 20;
    std::string m_strCallFunction;

    // When the first click of a possible double click was released.
    std::optional<double> m_fDoubleClickStartTime;
    // Where the first click was released. If the second click comes too late, it counts as a new
    // first click, but this position stays.
    glm::vec2 m_vClickPosition{0};
};
}    // namespace game
