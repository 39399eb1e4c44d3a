// A label that shows a time of the race.
#pragma once

#include "engine/widget/text/Label.h"

namespace game
{
// "01:23:45": minutes of the hour, seconds, and hundredths that are cut off, not rounded.
std::string ClockText(float seconds);

class YxIngameUILabelTime : public engine::Component
{
    COMPONENT(YxIngameUILabelTime, engine::Component)

public:
    void UI_SET_TIME(float seconds);    // to the nearest millisecond first, as the race clock does
    void StringTime(float seconds) { Show(ClockText(seconds)); }
    void ShowNoTime() { Show("--:--:--"); }

private:
    void Show(const std::string& text);

    engine::Handle<engine::Label> m_UIText;    // without one, that of its own object
};
}    // namespace game
