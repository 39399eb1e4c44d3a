/*
 * PrefabLoad and TutorialLoad differ only in the method of the asset manager that they call. Both
 * hand the template, or null if there is no manager, to InstantiatePrefab, which does the copying
 * and the logging, so a missing manager is reported like a missing template.
 */
#include "game/assets/hbPrefabLoadUtil.h"

#include "engine/content/Content.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"

namespace game::hbPrefabLoadUtil
{
engine::SceneObject* PrefabLoad(engine::SceneObject* parent, const std::string& name)
{
    YxAssetManager* const assets = YxGlobals::AssetM.Get();
    return InstantiatePrefab(parent, name, assets ? assets->LoadUIPrefab(name) : nullptr);
}

engine::SceneObject* TutorialLoad(engine::SceneObject* parent, const std::string& name)
{
    YxAssetManager* const assets = YxGlobals::AssetM.Get();
    return InstantiatePrefab(parent, name, assets ? assets->LoadTutorial(name) : nullptr);
}

engine::SceneObject* InstantiatePrefab(engine::SceneObject* parent, const std::string& name,
                                       const std::shared_ptr<engine::Template>& source)
{
    // A null `source` gives a null copy, and the message below tells this case from a failed copy.
    engine::SceneObject* const copy = engine::Instantiate(source, parent);
    if (copy)
        copy->SetLocalRotation(glm::identity<glm::quat>());
    else
        YxLog::Error(YxLog::E_Category::None,
                     source ? "Prefab Instantiate is Failed : " : "Prefab Load Failed : ", name);
    return copy;
}

void ClearCache()
{
    // The counter is reached through a pointer, which may be null.
    if (int* const count = YxAssetManager::Factory.vehicleCreateCount)
        *count = 0;
    engine::Content::ReleaseUnused();
}
}    // namespace game::hbPrefabLoadUtil
