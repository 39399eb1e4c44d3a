// The name, type and four stat bars of a car or a car part.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/garage/filters/YxCommonUIDefine.h"
#include "game/ui/widgets/YxUISliderInfo.h"

namespace game
{
class YxCarStatUIInfo : public engine::Component
{
    COMPONENT(YxCarStatUIInfo, engine::Component)

public:
    DESCRIBED_NESTED_ENUM(StatUIType, Default, Bg)
    using Stat = YxCommonUIDefine::tagCarPartsStatUIInfo;

    StatUIType layoutType = StatUIType::Default;
    void SetSortType();    // moves title and bars into the frame of layoutType

    void SetActiveInfo(bool state);    // shows or hides the contents, but not the frame

    // Shows a body, spoiler, wheel or car set. If it doesn't exist, logs a warning and changes
    // nothing.
    void SetCarPartsStatInfo(eSHARE_INDEX category, int32_t index);
    void SetStatInfo(int32_t itemType, const std::string& name, std::span<const Stat> stats);
    void SetName(const std::string& text);
    void SetType(int32_t itemType);
    void SetLabelColor(const engine::Colour& colour);    // sets the colour of the name

protected:
    void OnStart() override;

private:
    using Objects = std::vector<engine::Handle<engine::SceneObject>>;

    // One entry per layout.
    Objects statTypeParentArr;
    Objects titleBaseArr;
    Objects statInfoBaseArr;

    engine::Handle<engine::SceneObject> titleInfo;
    engine::Handle<engine::SceneObject> statInfo;
    engine::Handle<engine::Sprite> statType;
    engine::Handle<UILocalizedLabel> info;
    std::vector<engine::Handle<YxUISliderInfo>> sliderInfoArr;    // in the order of arrStatType
    bool m_Active = true;
};
}    // namespace game
