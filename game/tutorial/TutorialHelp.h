// The panels and the hand that point at the targets of a tutorial step.
#pragma once

#include "game/tutorial/TutorialRow.h"
#include "game/ui/screens/BaseUI.h"

#include <map>

namespace engine
{
class Widget;
}

namespace game
{
// A panel that follows its target, even if the window is resized.
class TutorialHelpPrefab : public BaseUI
{
    COMPONENT(TutorialHelpPrefab, BaseUI)

public:
    void PointAt(engine::SceneObject& target);
    void ActiveTouchObject(bool isActive);

protected:
    void LateFrame(float seconds) override { Follow(); }

private:
    void Follow();

    // Any of these can be null.
    engine::Handle<engine::SceneObject> _activeObject;    // the touch marker
    engine::Handle<engine::Widget> m_Frame;               // sized to fit the target
    // The speech bubble: above or below the target, and moved sideways to stay on the screen.
    engine::Handle<engine::Widget> m_Bubble;

    engine::Handle<engine::SceneObject> m_Target;
};

class TutorialHelp
{
public:
    // Returns the path of a panel's template, or an empty string unless the name consists of
    // letters, digits and underscores.
    static std::string TemplatePath(const std::string& name);

    // Shows the panel names[i] at targets[i], up to the end of the shorter list. Throws RowFailure
    // if a panel can't be loaded.
    void HelpPrefabe(const Names& names,
                     std::span<const engine::Handle<engine::SceneObject>> targets, bool withHand);
    // Hides the panels and moves them to `parentWhileHidden`, where they outlive the scene.
    void HideHelpPrefabAll(engine::SceneObject& parentWhileHidden);
    void DestroyAll();

private:
    // Reuses a hidden panel if possible.
    TutorialHelpPrefab& CreateHelpPrefab(const std::string& name);

    std::multimap<std::string, engine::Handle<TutorialHelpPrefab>> _helpPrefabList;
};
}    // namespace game
