/*
 * Sets up the global services that screens rely on: input, localisation, the lobby as current
 * scene type and a login.
 */
#include "game/devtools/InterfaceTestScene.h"

#include "engine/object/SceneObject.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/net/login/YxLogin.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"
#include "game/session/YxInputMgr.h"
#include "game/ui/UIServices.h"

namespace game
{
DESCRIBE(InterfaceTestScene)

void InterfaceTestScene::OnCreate()
{
    Object().Add<YxInputMgr>();
    YxLocalization::Get().Initialize();
    UIServices::scenes.CurSceneType = SceneType::Lobby;
    // An existing login is kept; otherwise a new one is put in offline mode.
    if (!YxGlobals::login)
        YxLogin::Create({}, std::make_shared<WebCallbacks>()).m_OfflineMode = true;
}

void InterfaceTestScene::OnDestroy()
{
    // These stores are global and outlive the scene, so leftovers would reach the next one.
    YxInventory::Get().ClearInventory();
    YxDataManager::Get().ClearAllData();
    YxShareData::ClearTables();
}
}    // namespace game
