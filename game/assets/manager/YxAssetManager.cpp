/*
 * Loads the game's assets by kind and path, either from the built-in content or from a downloaded
 * package, as IsPatched decides for the kind. The typed loaders lead to LoadObject, which mounts
 * the kind's package on first use through LoadIfNotLoaded. That needs Initialize to have run and
 * the patcher to have read a version file. m_DictionaryAssets holds the mounted package of each
 * kind and changes through SetPackage, which the patcher calls too. Models can also come from a
 * separate cache, which PrepareBundle clears when the game moves on.
 */
#include "game/assets/manager/YxAssetManager.h"

#include "engine/animation/Clip.h"
#include "engine/audio/Sound.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Font.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/widget/text/LabelFont.h"
#include "game/core/logs/CrashReport.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"

namespace game
{
using engine::Template;
using engine::TextAsset;
using std::shared_ptr;

DESCRIBE(YxAssetManager, m_IsPatchMode)

void YxAssetManager::CreateIfNotExist(engine::SceneObject& target)
{
    // Adds nothing if the world already has a manager. A second one would replace the first in
    // YxGlobals::AssetM when created.
    if (!engine::World::Find()->FindComponent<YxAssetManager>())
        target.Add<YxAssetManager>();
}

void YxAssetManager::OnCreate()
{
    YxGlobals::AssetM = this;
    CrashReport::UsesDevelopmentServer = urls.m_Server != SERVER::LIVE;
}

void YxAssetManager::OnDestroy()
{
    ReleasePackages();
}

// Drops the mounted packages and allows loading: until m_IsInitialized is set, LoadIfNotLoaded
// does nothing.
void YxAssetManager::Initialize()
{
    UnloadAssetAll(true);
    m_ProgressPercent = 0;
    m_IsInitialized = true;
    m_FileNameCurrent = YxLocalization::Get().GetFormattedText("AssetMGameAssetReady");
}

// Maps 0 to 100 onto the range from m_ProgressBase to 100, so a retried download continues where
// the last attempt stopped. With a base of 40, 50 percent shows as 40 + 60 * 0.5 = 70. Values
// outside 0 to 100 are clamped.
void YxAssetManager::SetProgress(float percent)
{
    m_ProgressPercent = std::lerp(m_ProgressBase, 100.0f, std::clamp(percent / 100, 0.0f, 1.0f));
}

// --- typed loaders ---

// Tries the types in order.
shared_ptr<engine::Asset>
YxAssetManager::LoadObject(KIND kind, std::span<const engine::AssetKind* const> types,
                           const std::string& path)
{
    if (!IsPatched(kind))
    {
        for (const engine::AssetKind* const type : types)
            if (auto asset = engine::Content::Load(*type, path, false))
                return asset;
        return nullptr;
    }

    // May leave the kind without a package, for example before the version file has been read. The
    // lookup below then fails and the function ends with the warning.
    LoadIfNotLoaded(kind);
    const std::string fullPath = PatchPackageRoot + path;
    if (const auto found = m_DictionaryAssets.find(kind); found != m_DictionaryAssets.end())
    {
        const engine::Package& package = *found->second;
        for (const engine::AssetKind* const type : types)
            if (auto asset = package.Load(*type, path))
                return asset;
        // Paths have no extension, but the package's file names do. The first name not below
        // "ui/title." is "ui/title.png" if that file exists, while "ui/title2.png" doesn't match.
        // A hit means that the file is there but has none of the wanted types, which is logged as
        // an error instead of as a missing file.
        const auto next = package.Files().lower_bound(path + '.');
        if (next != package.Files().end() && next->starts_with(path + '.'))
        {
            engine::LogError(fullPath + " is no " + types.front()->name);
            return nullptr;
        }
    }
    YxLog::Warning(YxLog::E_Category::None, "LoadObject Error - ", fullPath);
    return nullptr;
}

// The cast is valid because T's own kind is the only type passed to LoadObject. A null result
// stays null.
template <class T> shared_ptr<T> YxAssetManager::Load(KIND kind, const std::string& path)
{
    return std::static_pointer_cast<T>(LoadObject(kind, std::array{&T::Kind()}, path));
}

// A cached model wins over the package and is found by path alone, whatever the kind.
shared_ptr<Template> YxAssetManager::LoadModel(KIND kind, const std::string& path)
{
    const shared_ptr<Template> cached = LoadFromCached(path);
    return cached ? cached : Load<Template>(kind, path);
}

shared_ptr<Template> YxAssetManager::LoadCharacterDisplay(const std::string& path)
{
    return LoadModel(KIND::CHARACTER_D, path);
}

shared_ptr<Template> YxAssetManager::LoadCharacterPlay(const std::string& path)
{
    return LoadModel(KIND::CHARACTER_P, path);
}

shared_ptr<Template> YxAssetManager::LoadVehicle(const std::string& path)
{
    return LoadModel(KIND::VEHICLE, path);
}

shared_ptr<Template> YxAssetManager::LoadUIPrefab(const std::string& path)
{
    return Load<Template>(KIND::UIPREFAB, path);
}

shared_ptr<Template> YxAssetManager::LoadTutorial(const std::string& path)
{
    return Load<Template>(KIND::TUTORIAL, path);
}

shared_ptr<Template> YxAssetManager::LoadIngamePrefab(const std::string& path)
{
    return Load<Template>(KIND::INGAME_PREFABS, path);
}

shared_ptr<engine::ClipSet> YxAssetManager::LoadIngameAnimationClip(const std::string& path)
{
    return Load<engine::ClipSet>(KIND::INGAME_ANIMATIONS, path);
}

shared_ptr<engine::Sound> YxAssetManager::LoadAudioClip(const std::string& path)
{
    return Load<engine::Sound>(KIND::SOUND, path);
}

shared_ptr<engine::Texture> YxAssetManager::LoadIconTexture(const std::string& path)
{
    return Load<engine::Texture>(KIND::ICON, path);
}

shared_ptr<engine::Material> YxAssetManager::LoadMaterial(const std::string& path)
{
    return Load<engine::Material>(KIND::MATERIAL, path);
}

// Prefers a label font and falls back to a plain font. The caller gets the common base type and
// has to find out which one it is.
shared_ptr<engine::Asset> YxAssetManager::LoadUIFont(const std::string& path)
{
    return LoadObject(KIND::UIPREFAB, std::array{&engine::LabelFont::Kind(), &engine::Font::Kind()},
                      path);
}

shared_ptr<TextAsset> YxAssetManager::LoadCSVText(const std::string& path)
{
    return Load<TextAsset>(KIND::CSV, path);
}

shared_ptr<TextAsset> YxAssetManager::LoadGameTableText(const std::string& path)
{
    return Load<TextAsset>(KIND::TABLE, path);
}

std::vector<shared_ptr<TextAsset>> YxAssetManager::LoadGameTables(const std::string& path)
{
    std::vector<std::string> names;
    // Mounts the package before its file list is read below. If that fails, the list of names
    // stays empty and so does the result.
    Preload(KIND::TABLE);
    // `path` selects the tables in the built-in content only. From a package, every file is taken,
    // with its extension removed because the loaders expect paths without one: "a/b.csv" becomes
    // "a/b".
    if (!IsPatched(KIND::TABLE))
        names = engine::Content::List(TextAsset::Kind(), path);
    else if (const auto found = m_DictionaryAssets.find(KIND::TABLE);
             found != m_DictionaryAssets.end())
        for (const std::string& file : found->second->Files())
            names.push_back(std::filesystem::path(file).replace_extension());

    std::vector<shared_ptr<TextAsset>> tables;
    // Files that don't load as text are left out, so the result can be shorter than the list of
    // names.
    for (const std::string& name : names)
        if (shared_ptr<TextAsset> table = LoadGameTableText(name))
            tables.push_back(std::move(table));
    return tables;
}

// --- packages ---

void YxAssetManager::LoadIfNotLoaded(KIND kind)
{
    // A mounted package is kept as it is, even if `versions` has changed since.
    if (!m_IsInitialized || m_DictionaryAssets.contains(kind) || !patcher.versions)
        return;
    if (kind == KIND::TRACK)    // the kind alone doesn't tell which track to load
        return YxLog::Err("에러 확인 필요");
    // Finds at most one match, because Read adds a single package for each kind other than TRACK.
    const auto package = std::ranges::find(patcher.versions->packages, kind, &PatchPackage::kind);
    if (package == patcher.versions->packages.end())
        return;
    const std::string url = urls.GetURL(package->name);
    YxLog::Normal(YxLog::E_Category::Asset,
                  engine::Format("LoadAsset {0} {1}", package->name, url));
    // If the request yields no package, the kind gets no entry, so the next load tries again.
    SetPackage(kind, engine::PackageRequest(package->Order(url)).GetPackage());
}

void YxAssetManager::Preload(KIND kind)
{
    if (IsPatched(kind))
        LoadIfNotLoaded(kind);
}

// Swaps packages for the part of the game that comes next. The lobby, the waiting room and the
// career mode keep the UI prefabs mounted; for other kinds they are unloaded and nothing is loaded
// in advance.
engine::Routine YxAssetManager::PrepareBundle(KIND next)
{
    if (!m_IsPatchMode)
        co_return;
    ClearPartsCached();
    co_await engine::NextFrame();
    if (next != KIND::LOBBY && next != KIND::WAIT_ROOM && next != KIND::CAREERMODE)
    {
        UnloadAsset(KIND::UIPREFAB, true);
        co_return;
    }
    Preload(KIND::UIPREFAB);
    if (next == KIND::CAREERMODE)
        Preload(KIND::ICON);
    // The lobby gets the UI prefabs and no package of its own.
    if (next != KIND::LOBBY)
        Preload(next);
}

// Replaces the kind's package; null just removes it. Keeps the rule that a package is in
// m_DictionaryAssets exactly while it is mounted, so other code should not change the map
// directly.
void YxAssetManager::SetPackage(KIND kind, shared_ptr<engine::Package> package)
{
    // The extracted node still owns the package, which keeps it alive until Unmount has returned.
    if (const auto found = m_DictionaryAssets.extract(kind))
        engine::Unmount(*found.mapped());
    if (!package)
        return;
    package->SetRoot(PatchPackageRoot);
    engine::Mount(m_DictionaryAssets[kind] = std::move(package));
}

void YxAssetManager::ReleasePackages()
{
    // SetPackage erases the entry, which would invalidate an iterator over the map, so the loop
    // starts from the beginning each time.
    while (!m_DictionaryAssets.empty())
        SetPackage(m_DictionaryAssets.begin()->first, nullptr);
}

void YxAssetManager::UnloadAsset(KIND kind, bool force)
{
    if (!m_DictionaryAssets.contains(kind))
        return;
    YxLog::Normal(YxLog::E_Category::Asset,
                  engine::Format("UnloadAsset {0} {1}", engine::EnumName(kind), force));
    SetPackage(kind, nullptr);
}

void YxAssetManager::UnloadAssetAll(bool force)
{
    while (!m_DictionaryAssets.empty())
        UnloadAsset(m_DictionaryAssets.begin()->first, force);
}

// --- cached models ---

void YxAssetManager::AddCached(const std::string& path, shared_ptr<Template> model)
{
    // A model that is already cached under this path is replaced.
    m_DictionaryCached[path] = std::move(model);
}

shared_ptr<Template> YxAssetManager::LoadFromCached(const std::string& path) const
{
    const auto cached = m_DictionaryCached.find(path);
    return cached == m_DictionaryCached.end() ? nullptr : cached->second;
}

// Drops the cached models except those whose path contains the number of a preserved vehicle or
// character. The number is matched as plain text, so 12 preserves "car_12" and also "car_120".
void YxAssetManager::ClearPartsCached()
{
    std::erase_if(m_DictionaryCached,
                  [](const auto& entry)
                  {
                      const auto isInPath = [&](int id)
                      { return entry.first.find(std::to_string(id)) != std::string::npos; };
                      if (std::ranges::any_of(Factory.preservedVehicles, isInPath) ||
                          std::ranges::any_of(Factory.preservedCharacters, isInPath))
                          return false;
                      YxLog::Err("ClearPartsCached - ", entry.first);
                      return true;
                  });
}
}    // namespace game
