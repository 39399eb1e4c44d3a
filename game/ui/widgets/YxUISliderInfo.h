// A bar with a caption, which shows a value against a maximum. Either part may be absent.
#pragma once

#include "engine/widget/control/Slider.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
class YxUISliderInfo : public engine::Component
{
    COMPONENT(YxUISliderInfo, engine::Component)

public:
    engine::Handle<UILocalizedLabel> info;
    engine::Handle<engine::Slider> slider;

    // Without a maximum the bar is empty.
    void SetSliderInfo(const std::string& key, float value, float maxValue, bool animate);
    void UpdateSliderValue(float share, bool animate);
};

// Two bars in one track: a value, and behind it the value with a gain, whose thumb may say "+5".
class YxDoubleUISliderInfo : public engine::Component
{
    COMPONENT(YxDoubleUISliderInfo, engine::Component)

public:
    engine::Handle<engine::Slider> sliderInfo;
    engine::Handle<engine::Slider> addsliderInfo;

    void SetSliderInfo(float value, float max, float gain);
};
}    // namespace game
