// A button that sends an event without arguments. Bind "Click" in its layout.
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
