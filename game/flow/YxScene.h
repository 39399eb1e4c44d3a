// Controls a scene that is loaded in addition to "Global". While loading, YxSceneMgr waits until
// this component calls NotifySceneLoadComplete.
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
    // The root and the camera of the scene's own UI; null if it has none.
    engine::InterfaceRoot* Root() const;
    engine::InterfaceCamera* UICamera() const;

    virtual void OnChangeSceneComplete() {}    // called when the scene has faded in
    virtual void PreUnload() {}
    // Return true to postpone the scene's unloading. Checked every frame after PreUnload.
    virtual bool IsUnloading() const { return false; }
    bool HandleBackButton() override { return false; }

protected:
    void OnCreate() override;
    void OnStart() override;

    virtual void InitUI();
    // Overrides must eventually call NotifySceneLoadComplete.
    virtual engine::Routine StartSceneLoad();
    static void NotifySceneLoadComplete();

private:
    engine::Handle<engine::InterfaceRoot> m_Root;
    engine::Handle<engine::InterfaceCamera> m_UICamera;
};
}    // namespace game
