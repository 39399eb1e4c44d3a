/*
 * Loads of a single asset, including those for Instantiate and the asynchronous functions, end in
 * LoadAsset, which asks BundleMgr first where needed and then falls back to Content. LoadAllAssets
 * takes its list from either a package or a folder, and never mixes the two.
 */
#include "game/assets/ResourceLoader.h"

#include "engine/audio/Sound.h"
#include "engine/base/Text.h"
#include "game/assets/packages/BundleMgr.h"

using namespace engine;

namespace game
{
// Finds a built-in sound by its bare name, ignoring case.
static std::string FindSoundPath(const std::string& name)
{
    // An exact match in either folder wins over one that differs in case: "click" gives
    // "Sounds/Click" only if neither folder has "click".
    const std::string folders[] = {"Sounds/", "Sounds/BGM/"};
    for (const std::string& folder : folders)
        if (Content::Find<Sound>(folder + name))
            return folder + name;
    for (const std::string& folder : folders)
        for (const std::string& path : Content::List(Sound::Kind(), folder))
            if (EqualsIgnoringCase(path, folder + name))
                return path;
    return name;
}

std::shared_ptr<Asset> ResourceLoader::LoadAsset(const AssetKind& kind, const std::string& path,
                                                 std::string_view package, bool logIfMissing)
{
    // A named package is asked even if the path is mounted, since the caller's choice must count.
    // If it has no match, the search still goes on to Content.
    if (!package.empty() || !IsMounted(kind, path))
        if (std::shared_ptr<Asset> asset = BundleMgr::LoadAsset(kind, BareName(path), package))
            return asset;
    // Kinds are compared by address. "Click" is looked up in the sound folders, but "Sounds/Click"
    // is used as it is.
    const bool isBareSound = &kind == &Sound::Kind() && path.find('/') == std::string::npos;
    return Content::Load(kind, isBareSound ? FindSoundPath(path) : path, logIfMissing);
}

std::vector<std::shared_ptr<Asset>>
ResourceLoader::LoadAllAssets(const AssetKind& kind, const std::string& bundleNameOrPath)
{
    if (auto packedAssets = BundleMgr::LoadAllAssets(kind, bundleNameOrPath))
        return std::move(*packedAssets);
    std::vector<std::shared_ptr<Asset>> all;
    // An asset that fails to load is logged and left out, so the result can be shorter than the
    // list.
    for (const std::string& path : Content::List(kind, bundleNameOrPath))
        if (std::shared_ptr<Asset> asset = Content::Load(kind, path, true))
            all.push_back(std::move(asset));
    return all;
}

Routine ResourceLoader::LoadAssetAsync(const AssetKind* kind, std::string path,
                                       std::function<void(std::shared_ptr<Asset>)> onLoadComplete)
{
    const std::string name = BareName(path);
    // Fetches the asset's package first, unless a loaded package already contains the path.
    Routine fetch = BundleMgr::LoadAssetAsync(kind, name, nullptr);
    // Without the wait in the second branch, `onLoadComplete` could be called in the current
    // frame.
    if (BundleMgr::IsBundleAsset(name) && !IsMounted(*kind, path))
        co_await std::move(fetch);
    else
        co_await NextFrame();
    onLoadComplete(LoadAsset(*kind, path, {}, false));
}

SceneObject* ResourceLoader::Instantiate(const std::string& path, SceneObject* parent, Keep keep)
{
    return engine::Instantiate(Load<Template>(path), parent, keep);
}

SceneObject* ResourceLoader::Instantiate(const std::string& path, const std::string& package,
                                         SceneObject* parent, Keep keep)
{
    return engine::Instantiate(Load<Template>(path, package), parent, keep);
}

Routine ResourceLoader::InstantiateAsync(std::string path,
                                         std::function<void(SceneObject*)> onInstantiateComplete,
                                         std::optional<Handle<SceneObject>> parent)
{
    const auto instantiate = [onInstantiateComplete, parent](std::shared_ptr<Template> source)
    {
        if (!onInstantiateComplete)
            return;
        // A missing `parent` and a destroyed one both give a null pointer, but only the second
        // cancels the copy, which would otherwise end up outside its intended parent.
        SceneObject* const parentObject = parent ? parent->Get() : nullptr;
        onInstantiateComplete(parent && !parentObject ? nullptr
                                                      : engine::Instantiate(source, parentObject));
    };
    return LoadAsync<Template>(std::move(path), instantiate);
}
}    // namespace game
