/*
 * Drives the package update as one routine and lends the component's routines to other fetches.
 * The update's order is fixed: manifest, database, work lists, cached packages, downloads,
 * cleanup. Each step uses what the earlier ones left in BundleMgr, so none can be moved forward.
 */
#include "game/assets/packages/ResourceMgr.h"

#include "engine/widget/picture/Atlas.h"
#include "game/assets/ResourceLoader.h"
#include "game/assets/packages/BundleMgr.h"

namespace game
{
DESCRIBE(ResourceMgr)

void ResourceMgr::Initialize()
{
    BundleMgr::Initialize();
    m_IsInitialized = true;
}

engine::Routine ResourceMgr::LoadOrDownloadBundles()
{
    if (BundleMgr::Screens)
        BundleMgr::Screens->ShowDownloadScreen();
    const BundleMgr::Operation manifest = BundleMgr::InitializeBundleManifestAsync();
    // Without an operation there is nothing to wait for, and the update goes straight on.
    while (manifest && !manifest->IsDone)
        co_await engine::NextFrame();

    co_await BundleMgr::InitializeBundleDatabase();
    BundleMgr::InitializeBundleDownloadList();
    co_await BundleMgr::LoadAllCachedBundles();
    co_await BundleMgr::DownloadAndLoadBundles();
    BundleMgr::CleanupUnusedBundles();
}

void ResourceMgr::HandleLoadBundle(engine::Routine routine)
{
    // Without an instance nothing would advance the routine, so its operations could never finish
    // and are forgotten instead.
    if (ResourceMgr* const manager = Get())
        manager->Run(std::move(routine));
    else
        BundleMgr::ForgetActiveOperations();
}

void ResourceMgr::LoadUIAsync(std::string path,
                              std::function<void(engine::SceneObject*)> onComplete,
                              engine::SceneObject* parent)
{
    using Parent = engine::Handle<engine::SceneObject>;
    // The optional keeps "no parent wanted" apart from a parent that is destroyed during loading:
    // the handle is present in the second case.
    Run(ResourceLoader::InstantiateAsync(std::move(path), std::move(onComplete),
                                         parent ? std::optional<Parent>(parent) : std::nullopt));
}

std::shared_ptr<engine::Atlas> ResourceMgr::LoadAtlas(const std::string& atlasName)
{
    return ResourceLoader::Load<engine::Atlas>(atlasName);
}

void ResourceMgr::OnDestroy()
{
    BundleMgr::ForgetActiveOperations();
}
}    // namespace game
