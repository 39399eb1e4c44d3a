// The game's tooltip: a title, a sub-title and a description beside the finger.
#pragma once

#include "engine/widget/text/Tooltip.h"

namespace game
{
class YxToolTip : public engine::Tooltip
{
    COMPONENT(YxToolTip, engine::Tooltip)

public:
    // `title`, `subTitle` and `desc` are texts, not text keys. The tooltip appears at `offset` from
    // the touch, but within the screen.
    static void ShowToolTip(const std::string& title, const std::string& subTitle,
                            const std::string& desc, const glm::vec2& offset = glm::vec2(0));
    static void ActiveTooltip(bool isActive);
    static void DestroyToolTip();

private:
    void Init();
    void FitBackground() override;

    engine::Handle<engine::Label> _title;
    engine::Handle<engine::Label> _subTitle;
};
}    // namespace game
