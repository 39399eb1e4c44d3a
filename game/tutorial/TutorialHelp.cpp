/*
 * Shows help panels at a step's targets and keeps them in place. HelpPrefabe pairs names with
 * targets, takes a panel for each pair from a pool and aims it; the panel then recomputes its
 * layout in every LateFrame. The hand is a panel from the same pool. Hidden panels stay in the
 * pool for later steps, until DestroyAll empties it.
 */
#include "game/tutorial/TutorialHelp.h"

#include "engine/content/Content.h"
#include "engine/widget/InterfaceRoot.h"
#include "engine/widget/Widget.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
using namespace engine;

DESCRIBE(TutorialHelpPrefab, _activeObject, m_Frame, m_Bubble)

void TutorialHelpPrefab::PointAt(SceneObject& target)
{
    m_Target = target;
    Follow();
}

void TutorialHelpPrefab::ActiveTouchObject(bool isActive)
{
    if (_activeObject)
        _activeObject->SetActive(isActive);
}

// Returns the bounds of the target's visible widgets, because a touch area can be larger than its
// image.
static Box VisibleBounds(SceneObject& target)
{
    Box bounds;
    // Objects whose class is exactly Widget, not a subclass, are left out like disabled and
    // transparent ones.
    for (Widget* const widget : target.GetAllInSubtree<Widget>())
        if (widget->IsEnabled() && widget->Alpha() > 0 &&
            &widget->Class() != &Widget::StaticClass())
            for (const glm::vec3& corner : widget->WorldCorners())
                bounds.Grow(corner);
    // Without a visible widget, the box becomes a single point at the target's position, so the
    // layout still has a centre.
    if (bounds.IsEmpty())
        bounds.Grow(target.Position());
    return bounds;
}

void TutorialHelpPrefab::Follow()
{
    constexpr float Gap = 12;
    constexpr float Edge = 4;
    // The frame's "Breathing" style enlarges it by this fraction on each side.
    constexpr float PulseFraction = 0.02f;
    constexpr float Margin = 24;
    constexpr float HandLength = 104;
    if (!m_Target)
        return;
    const Box bounds = VisibleBounds(*m_Target);
    const glm::vec2 centre = YxUIMgr::Get()->Object().PointToLocal(bounds.Centre());
    const glm::vec2 size = bounds.Size();
    Object().SetPosition(bounds.Centre());
    const glm::vec2 screen = InterfaceRoot::ScreenSizeFor(Object());
    if (m_Frame)
    {
        // Example: on a screen 1280 wide, a target 200 wide gives an edge of 640 - 4 - 4 = 632.
        // With its centre at 560, the frame runs from 448 to 632 instead of 672, so it is 184 wide
        // and its middle lies 20 left of the target's centre.
        const glm::vec2 edge = screen / 2.0f - Edge - size * PulseFraction;
        const glm::vec2 low = glm::clamp(centre - size / 2.0f - Gap, -edge, edge);
        const glm::vec2 high = glm::clamp(centre + size / 2.0f + Gap, -edge, edge);
        m_Frame->SetSize(high - low);
        m_Frame->Object().SetLocalPosition({(low + high) / 2.0f - centre, 0});
    }
    if (!m_Bubble)
        return;
    // Example: a bubble 600 wide on a screen 1280 wide may be up to 340 - 24 = 316 off the middle.
    // For a target at 560 it moves 244 to the left.
    const float maxOffset = (screen.x - m_Bubble->Size().x) / 2 - Margin;
    // Below the target, the bubble leaves room for the hand, which hangs down from the target's
    // centre.
    const bool standsAbove = centre.y < 0;
    // Example: for a target 60 high and a bubble 200 high, the distance is 54 + 100 = 154 above,
    // but 104 + 100 = 204 below, where the hand needs more room than the gap.
    const float distance =
        std::max(size.y / 2 + 2 * Gap, standsAbove ? 0 : HandLength) + m_Bubble->Size().y / 2;
    m_Bubble->Object().SetLocalPosition(
        {Clamp(centre.x, -maxOffset, maxOffset) - centre.x, standsAbove ? distance : -distance, 0});
}

// --- the pool ---

std::string TutorialHelp::TemplatePath(const std::string& name)
{
    // The parameter is unsigned because std::isalnum is undefined for negative values. Refusing
    // slashes and dots keeps the path inside the folder.
    const auto isWordCharacter = [](unsigned char letter)
    { return std::isalnum(letter) || letter == '_'; };
    return !name.empty() && std::ranges::all_of(name, isWordCharacter)
               ? "UI_Prefabs/Tutorial/" + name
               : "";
}

void TutorialHelp::HelpPrefabe(const Names& names, std::span<const Handle<SceneObject>> targets,
                               bool withHand)
{
    for (size_t i = 0; !IsNone(names) && i < std::min(names.size(), targets.size()); ++i)
    {
        // A skipped target still uses up its name, so later pairs stay aligned.
        if (!targets[i])
            continue;
        TutorialHelpPrefab& panel = CreateHelpPrefab(names[i]);
        panel.ShowUI();
        panel.ActiveTouchObject(withHand);
        panel.PointAt(*targets[i]);
        if (!withHand)
            continue;
        TutorialHelpPrefab& hand = CreateHelpPrefab("Tutorial_Hand");
        hand.RemovePanelDepth();
        // Starts one above the panel's highest depth, so that the panel doesn't cover the hand.
        hand.RefreshPanels(panel.MaxPanelDepth() + 1);
        hand.ShowUI();
        hand.PointAt(*targets[i]);
    }
}

TutorialHelpPrefab& TutorialHelp::CreateHelpPrefab(const std::string& name)
{
    // Drops entries whose panel no longer exists; the loop below dereferences the rest without a
    // check.
    std::erase_if(_helpPrefabList, [](const auto& entry) { return !entry.second; });
    for (const auto& [each, panel] : _helpPrefabList)
        if (each == name && !panel->Object().IsActive())
        {
            // HideHelpPrefabAll moved the panel to another parent, so it has to return to the
            // layer here.
            panel->Object().SetParent(YxUIMgr::Get()->GetLayerRootObject(YxUILayer::Scenario));
            return *panel;
        }

    const std::string path = TemplatePath(name);
    const auto layout = path.empty() ? nullptr : Content::Find<Template>(path);
    TutorialHelpPrefab* const panel =
        layout && layout->Root().Get<TutorialHelpPrefab>()
            ? YxUIMgr::Get()->LoadUI<TutorialHelpPrefab>(layout, YxUILayer::Scenario)
            : nullptr;
    if (!panel)
        throw RowFailure("there is no help panel " + name);
    // A name can have several entries, because two targets of one step can need the same panel at
    // once.
    _helpPrefabList.emplace(name, panel);
    return *panel;
}

void TutorialHelp::HideHelpPrefabAll(SceneObject& parentWhileHidden)
{
    for (const auto& [name, panel] : _helpPrefabList)
        if (panel && panel->Object().IsActive())
        {
            panel->Object().SetParent(&parentWhileHidden);
            panel->CloseUI();
        }
}

void TutorialHelp::DestroyAll()
{
    // The pool is emptied first, and the loop runs over the list taken from it.
    for (const auto& [name, panel] : std::exchange(_helpPrefabList, {}))
        if (panel)
            panel->Object().Destroy();
}
}    // namespace game
