// The component on the root of every scene that is loaded beside "Global". The scene manager
// drives it, and waits for it to say that it stands.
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
    // Of an interface that the scene has of its own; may be none.
    engine::InterfaceRoot* Root() const;
    engine::InterfaceCamera* UICamera() const;

    virtual void OnChangeSceneComplete() {}    // it is seen, and takes input from now on
    virtual void PreUnload() {}
    virtual bool IsUnloading() const { return false; }    // it is unloaded when this is over
    bool HandleBackButton() override { return false; }

protected:
    void OnCreate() override;
    void OnStart() override;

    virtual void InitUI();
    virtual engine::Routine StartSceneLoad();    // must call the next one, sooner or later
    static void NotifySceneLoadComplete();

private:
    engine::Handle<engine::InterfaceRoot> m_Root;
    engine::Handle<engine::InterfaceCamera> m_UICamera;
};
}    // namespace game
