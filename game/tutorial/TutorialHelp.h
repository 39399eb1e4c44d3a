// The panels and the hand that point at a step's targets.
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
// Stays on its target, whatever becomes of the window.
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

    // Each may be absent.
    engine::Handle<engine::SceneObject> _activeObject;    // the touch marker
    engine::Handle<engine::Widget> m_Frame;               // grows around the target
    engine::Handle<engine::Widget> m_Bubble;              // above or below it, and on the screen

    engine::Handle<engine::SceneObject> m_Target;
};

class TutorialHelp
{
public:
    static std::string TemplateOf(const std::string& name);    // empty unless the name is plain

    // One panel for each target, as far as both lists go. Fails the row if one can't be loaded.
    void HelpPrefabe(const Names& names,
                     std::span<const engine::Handle<engine::SceneObject>> targets, bool withHand);
    void HideHelpPrefabAll(engine::SceneObject& keeper);    // under whom they outlive the scene
    void DestroyAll();

private:
    TutorialHelpPrefab& CreateHelpPrefab(const std::string& name);    // a free one, or a new one

    std::multimap<std::string, engine::Handle<TutorialHelpPrefab>> _helpPrefabList;
};
}    // namespace game
