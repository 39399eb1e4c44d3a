/*
 * Registers a scene with YxSceneMgr when it is created and reports the end of loading from a
 * routine started in OnStart. The default routine reports at once; derived scenes can do their own
 * loading first.
 */
#include "game/flow/YxScene.h"

#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/InterfaceRoot.h"
#include "game/flow/YxSceneMgr.h"

namespace game
{
DESCRIBE(YxScene, m_Root, m_UICamera, StartSceneLoad)

engine::InterfaceRoot* YxScene::Root() const
{
    return m_Root.Get();
}

engine::InterfaceCamera* YxScene::UICamera() const
{
    return m_UICamera.Get();
}

void YxScene::OnCreate()
{
    InitUI();
    if (YxSceneMgr* const scenes = YxSceneMgr::Get())
        scenes->SetCurrentScene(*this);
}

void YxScene::OnStart()
{
    // Stopping first ensures that no earlier run of the routine continues beside the new one.
    Stop(&YxScene::StartSceneLoad);
    Start(&YxScene::StartSceneLoad);
}

void YxScene::InitUI()
{
    // References that are already set take precedence over the search.
    if (!m_Root)
        m_Root = Object().GetInSubtree<engine::InterfaceRoot>();
    if (!m_UICamera)
        m_UICamera = Object().GetInSubtree<engine::InterfaceCamera>();
}

engine::Routine YxScene::StartSceneLoad()
{
    NotifySceneLoadComplete();
    co_return;
}

void YxScene::NotifySceneLoadComplete()
{
    if (YxSceneMgr* const scenes = YxSceneMgr::Get())
        scenes->HandleSceneLoadComplete();
}
}    // namespace game
