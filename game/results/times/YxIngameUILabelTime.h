#pragma once

#include "engine/widget/text/Label.h"

namespace game
{
// "01:23:45": minutes, seconds and truncated hundredths. Hours are not shown.
std::string ClockText(float seconds);

class YxIngameUILabelTime : public engine::Component
{
    COMPONENT(YxIngameUILabelTime, engine::Component)

public:
    void UI_SET_TIME(float seconds);    // like StringTime, but rounds to milliseconds first
    void StringTime(float seconds) { Show(ClockText(seconds)); }
    void ShowNoTime() { Show("--:--:--"); }

private:
    void Show(const std::string& text);

    engine::Handle<engine::Label> m_UIText;    // defaults to the label on the same object
};
}    // namespace game
