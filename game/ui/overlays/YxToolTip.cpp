/*
 * Fills and shows a single tooltip that is created from its layout on first use and then reused.
 * ShowToolTip sets the title and sub-title itself and leaves the description and its placement to
 * the base class, while FitBackground sizes the background to the texts.
 */
#include "game/ui/overlays/YxToolTip.h"

#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
namespace
{
constexpr size_t LayerIndex = 4;    // above the loading screen, below system popups
}

DESCRIBE(YxToolTip, _title, _subTitle)
REQUIRED(YxToolTip, _title)

void YxToolTip::ShowToolTip(const std::string& title, const std::string& subTitle,
                            const std::string& desc, const glm::vec2& offset)
{
    const YxUIMgr* const manager = YxUIMgr::Get();
    if (!Instance() && manager && manager->uiLayerInfo.size() > LayerIndex)
        InstantiateLayout("ToolTip", *manager->uiLayerInfo[LayerIndex].root);
    // Null if there is no tooltip or if the current one is of another class; nothing is shown
    // then.
    auto* const tooltip = dynamic_cast<YxToolTip*>(Instance());
    if (!tooltip)
        return;

    tooltip->Init();
    tooltip->_title->SetText(title);
    if (tooltip->_subTitle)
        tooltip->_subTitle->SetText(subTitle);
    ActiveTooltip(true);
    tooltip->SetText(desc, offset);
}

void YxToolTip::ActiveTooltip(bool isActive)
{
    if (Instance())
        Instance()->Object().SetActive(isActive);
}

void YxToolTip::DestroyToolTip()
{
    if (Instance())
        Instance()->Object().DestroyNow();
}

// Finds the sub-title label by path if the layout has not assigned it. Without such an object the
// tooltip simply has no sub-title.
void YxToolTip::Init()
{
    const engine::SceneObject* const kind = Object().FindPath("SkillName/lab_SkillKind");
    if (!_subTitle && kind)
        _subTitle = kind->Get<engine::Label>();
}

void YxToolTip::FitBackground()
{
    const float titleY = _title->Object().LocalPosition().y;
    const float descY = m_Label->Object().LocalPosition().y;
    // Counts each gap twice: with text heights 24 and 60, titleY -10, descY -40 and a border y of
    // 10, the height is 24 + 60 + 60 + 100 = 244.
    const float height = _title->PrintedSize().y + 2 * std::abs(titleY - descY) +
                         m_Label->PrintedSize().y + 2 * std::abs(descY - m_Background->Border().y);
    m_Background->SetHeight(static_cast<int>(std::lround(height)));
}
}    // namespace game
