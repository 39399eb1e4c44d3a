// The game's tooltip: a title, a sub-title and a description beside the finger. It comes and goes
// at once.
#pragma once

#include "engine/widget/text/Tooltip.h"

namespace game
{
class YxToolTip : public engine::Tooltip
{
    COMPONENT(YxToolTip, engine::Tooltip)

public:
    // Texts, not keys. The offset is added when it has found its place on the screen.
    static void ShowToolTip(const std::string& title, const std::string& subTitle,
                            const std::string& desc, const glm::vec2& offset = glm::vec2(0));
    static void ActiveTooltip(bool isActive);
    static void DestroyToolTip();

    void SetText(const std::string& tooltipText) override;

protected:
    void OnStart() override {}
    void Frame(float seconds) override {}

private:
    void Init();
    void FitBackground();

    engine::Handle<engine::Label> _title;
    engine::Handle<engine::Label> _subTitle;
};
}    // namespace game
