// Sends an event without arguments when its button is clicked. The layout must connect the button
// to Click.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class YxIngameUIButtonAction : public engine::Component
{
    COMPONENT(YxIngameUIButtonAction, engine::Component)

public:
    void Click();

private:
    std::string m_EventName;
};
}    // namespace game
