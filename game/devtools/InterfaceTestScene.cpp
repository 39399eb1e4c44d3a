#include "game/devtools/InterfaceTestScene.h"

#include "engine/input/Input.h"
#include "engine/widget/InterfaceCamera.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/net/login/YxLogin.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(InterfaceTestScene)

void InterfaceTestScene::OnCreate()
{
    YxLocalization::Get().Initialize();
    UINeighbours::scenes.CurSceneType = SceneType::Lobby;
    if (!YxGlobals::login)
        YxLogin::Create({}, std::make_shared<WebNeighbours>()).m_OfflineMode = true;
}

void InterfaceTestScene::OnDestroy()
{
    YxInventory::Get().ClearInventory();
    YxDataManager::Get().ClearAllData();
    YxShareData::ClearTables();
}

void InterfaceTestScene::LateFrame(float)
{
    YxUIMgr* const manager = YxUIMgr::Get();
    if (!manager)
        return;
    if (manager->UpdateInput() && engine::Input::Get().WasReleased(engine::Key::Escape))
        manager->HandleBackButton();
    for (engine::InterfaceCamera* const camera : engine::InterfaceCamera::FrontFirst())
        camera->SetTakesInput(manager->UpdateInput());
}
}    // namespace game
