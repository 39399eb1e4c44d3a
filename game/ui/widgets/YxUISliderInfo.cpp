#include "game/ui/widgets/YxUISliderInfo.h"

#include "engine/base/Text.h"
#include "game/ui/tweens/YxWidgetTweenShortcuts.h"

namespace game
{
namespace
{
constexpr float GlideSeconds = 0.5f;

float FractionOf(float value, float maximum)
{
    return maximum == 0 ? 0 : value / maximum;
}
}    // namespace

DESCRIBE(YxUISliderInfo, info, slider)
DESCRIBE(YxDoubleUISliderInfo, sliderInfo, addsliderInfo)
REQUIRED(YxDoubleUISliderInfo, sliderInfo, addsliderInfo)

void YxUISliderInfo::SetSliderInfo(const std::string& key, float value, float maxValue,
                                   bool animate)
{
    if (info)
        info->SetText(key);
    UpdateSliderValue(FractionOf(value, maxValue), animate);
}

void YxUISliderInfo::UpdateSliderValue(float fraction, bool animate)
{
    if (!slider)
        return;
    // Earlier tweens keep running, and the newest one writes last. If each update stopped them, a
    // bar that is updated every frame would never move, because a tween doesn't move in its first
    // frame.
    if (animate)
        YxWidgetTweenShortcuts::Value(*slider, fraction, GlideSeconds, false);
    else
    {
        engine::KillTweens(*slider);
        slider->SetValue(fraction);
    }
}

void YxDoubleUISliderInfo::SetSliderInfo(float value, float max, float gain)
{
    sliderInfo->SetValue(FractionOf(value, max));
    addsliderInfo->SetValue(FractionOf(value + gain, max));
    const engine::SceneObject* const thumb = addsliderInfo->Thumb();
    if (auto* const label =
            thumb ? thumb->GetInSubtree<engine::Label>(engine::Search::WithInactive) : nullptr)
        label->SetText("+" + engine::ToText(gain));
}
}    // namespace game
