// Describes a chip's effects, one per line.
#pragma once

#include "game/ui/lists/YxScrollViewController.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
struct ChipOption
{
    std::string text;
    engine::Colour colour;
};

class YxChipOptionDescriptionScrollViewItemContents : public YxScrollViewItemContentsOf<ChipOption>
{
    COMPONENT(YxChipOptionDescriptionScrollViewItemContents, YxScrollViewItemContentsOf)

public:
    void SetInfo(std::optional<ChipOption> info) override;

private:
    engine::Handle<UILocalizedLabel> m_LabelOption;
};

class YxChipOptionDescriptionScrollView
    : public YxScrollViewController<YxChipOptionDescriptionScrollViewItemContents>
{
    COMPONENT(YxChipOptionDescriptionScrollView, YxScrollViewController)

public:
    // `option` contains the lines, separated by ':'. The first `mainLineCount` lines are the main
    // effects. An empty string is ignored.
    void SetOptionDescriptionScrollView(const std::string& option, size_t mainLineCount);

protected:
    std::vector<ChipOption> GetScrollListData() override { return m_ListstrOption; }

private:
    engine::Colour m_MainColor;
    engine::Colour m_SubColor;
    std::vector<ChipOption> m_ListstrOption;
};
}    // namespace game
