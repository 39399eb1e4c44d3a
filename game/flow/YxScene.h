// The component on the root of every scene that is loaded in addition to "Global". The scene
// manager controls it, and waits for NotifySceneLoadComplete.
#pragma once

#include "game/ui/screens/BaseUI.h"

namespace engine
{
class InterfaceCamera;
class InterfaceRoot;
}    // namespace engine

namespace game
{
class YxScene : public engine::Component, public IBackButtonHandler
{
    COMPONENT(YxScene, engine::Component)

public:
    // The scene's own interface; null if it has none.
    engine::InterfaceRoot* Root() const;
    engine::InterfaceCamera* UICamera() const;

    virtual void OnChangeSceneComplete() {}    // the scene is visible and now takes input
    virtual void PreUnload() {}
    // The scene is unloaded once this is false.
    virtual bool IsUnloading() const { return false; }
    bool HandleBackButton() override { return false; }

protected:
    void OnCreate() override;
    void OnStart() override;

    virtual void InitUI();
    virtual engine::Routine StartSceneLoad();    // must eventually call NotifySceneLoadComplete
    static void NotifySceneLoadComplete();

private:
    engine::Handle<engine::InterfaceRoot> m_Root;
    engine::Handle<engine::InterfaceCamera> m_UICamera;
};
}    // namespace game
