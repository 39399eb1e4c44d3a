// A bar that shows a value relative to a maximum, with a caption. The bar or the caption can be
// null.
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

    // The bar is empty if `maxValue` is 0.
    void SetSliderInfo(const std::string& key, float value, float maxValue, bool animate);
    void UpdateSliderValue(float fraction, bool animate);
};

// Two overlapping bars: a value, and behind it the value plus a gain. The rear bar's thumb can show
// the gain, such as "+5".
class YxDoubleUISliderInfo : public engine::Component
{
    COMPONENT(YxDoubleUISliderInfo, engine::Component)

public:
    engine::Handle<engine::Slider> sliderInfo;
    engine::Handle<engine::Slider> addsliderInfo;

    void SetSliderInfo(float value, float max, float gain);
};
}    // namespace game
