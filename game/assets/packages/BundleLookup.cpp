// Looks up assets and scenes in the packages.
#include "engine/base/Text.h"
#include "game/assets/packages/BundleMgr.h"
#include "game/core/logs/Log.h"

namespace game
{
using engine::Asset;
using engine::AssetKind;

// Returns null if the file has none of the extensions of this kind.
static std::optional<std::string_view> StripExtension(const AssetKind& kind, std::string_view file)
{
    // The first matching extension is removed, but the folder stays: "ui/icon.png" gives
    // "ui/icon".
    for (const std::string& extension : kind.extensions)
        if (file.ends_with(extension))
            return file.substr(0, file.size() - extension.size());
    return std::nullopt;
}

static std::shared_ptr<Asset> LoadByBareName(const engine::Package& package, const AssetKind& kind,
                                             const std::string& bareName)
{
    // The bare name lacks the folder, so the files are compared one by one. With a kind that has
    // the extension ".png", "icon" matches "ui/Icon.png", and the package is then asked for
    // "ui/Icon".
    for (const std::string& file : package.Files())
    {
        const std::optional<std::string_view> name = StripExtension(kind, file);
        if (name && IsListedByName(file) &&
            engine::EqualsIgnoringCase(name->substr(name->rfind('/') + 1), bareName))
            return package.Load(kind, std::string(*name));
    }
    return nullptr;
}

bool BundleMgr::IsBundleAsset(const std::string& assetName)
{
    // True means only that the database lists the asset. Its package may not be loaded yet.
    return m_BundleDatabase &&
           !m_BundleDatabase->GetBundleNames(engine::ToLower(assetName)).empty();
}

bool BundleMgr::IsBundleSceneAsset(const std::string& sceneName)
{
    // The scene's name is used as a package name, so this works for scenes whose package is named
    // after them.
    const BundleData* const record =
        m_BundleDatabase ? m_BundleDatabase->GetBundleInfo(engine::ToLower(sceneName)) : nullptr;
    return record && record->isSceneAsset;
}

// A sound and a template may share a name, so this returns the first match of the right kind.
std::shared_ptr<Asset> BundleMgr::LoadAsset(const AssetKind& kind, const std::string& assetName,
                                            std::string_view bundleIdentifier)
{
    if (!m_BundleDatabase)
        return nullptr;
    const std::string name = engine::ToLower(assetName);
    for (const std::string& bundleName : m_BundleDatabase->GetBundleNames(name))
    {
        if (bundleName.find(bundleIdentifier) == std::string::npos)
            continue;
        // A package that isn't loaded, or has no asset of this kind under the name, doesn't end
        // the search; the next one is tried. `loaded` stays in scope in the else branch, where it
        // can't be null.
        if (const LoadedBundle* const loaded = GetLoadedBundle(bundleName); !loaded)
            Log::Quorin.Print("No asset bundle {0} for asset {1}", bundleName, assetName);
        else if (std::shared_ptr<Asset> asset = LoadByBareName(*loaded->bundle, kind, name))
            return asset;
    }
    return nullptr;
}

std::optional<BundleMgr::Assets> BundleMgr::LoadAllAssets(const AssetKind& kind,
                                                          const std::string& bundleName)
{
    if (!m_BundleDatabase)
        return std::nullopt;
    const LoadedBundle* const loaded = GetLoadedBundle(bundleName);
    if (!loaded)
    {
        Log::Quorin.Print("No asset bundle {0}", bundleName);
        return std::nullopt;
    }
    // From here on, an empty list means that the package is loaded but has nothing of this kind.
    // Files that fail to load are left out.
    Assets all;
    for (const std::string& file : loaded->bundle->Files())
        if (const std::optional<std::string_view> name = StripExtension(kind, file))
            if (std::shared_ptr<Asset> asset = loaded->bundle->Load(kind, std::string(*name)))
                all.push_back(std::move(asset));
    return all;
}

engine::Routine BundleMgr::LoadAndWait(std::string bundleName)
{
    const engine::Digest hash =
        m_BundleManifest ? m_BundleManifest->GetHash(bundleName) : engine::Digest();
    // In a request, a zero hash means that the version identifies the package, so an unlisted name
    // must not get as far as LoadBundle.
    if (hash.IsZero())
        co_return;
    const Operation operation = LoadBundle(BundleLoadRequest::Create(bundleName, hash));
    // IsDone is also set when a shipped package is skipped, so the caller has to check for the
    // asset itself afterwards.
    while (!operation->IsDone)
        co_await engine::NextFrame();
}

engine::Routine BundleMgr::LoadAssetAsync(const AssetKind* kind, std::string assetName,
                                          AssetCallback onAssetLoaded)
{
    std::shared_ptr<Asset> asset;
    if (m_BundleManifest && IsBundleAsset(assetName))
    {
        // Fetches only the first package that lists the asset. LoadAsset below searches all the
        // listed ones, so it can also find the asset in another package that is already loaded.
        engine::Routine fetch =
            LoadAndWait(m_BundleDatabase->GetBundleNameFromAssetName(engine::ToLower(assetName)));
        co_await std::move(fetch);
        co_await engine::NextFrame();
        asset = LoadAsset(*kind, assetName);
    }
    // The callback also runs, with null, if the asset isn't listed or can't be loaded.
    if (onAssetLoaded)
        onAssetLoaded(asset);
}

engine::Routine BundleMgr::LoadSceneBundleAsync(std::string sceneName)
{
    // LoadAndWait takes its name by value, so the lower-case copy lives on in that routine after
    // this function has returned.
    return LoadAndWait(engine::ToLower(sceneName));
}
}    // namespace game
