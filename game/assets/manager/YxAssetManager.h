// Loads assets by kind. In patch mode, most kinds come from packages of their own, which the
// patcher has put into the cache. Everything else comes from the game's content.
//
// Patch mode is off by default: BundleMgr updates the game's content instead.
#pragma once

#include "engine/object/Component.h"
#include "game/assets/manager/ContentUrls.h"
#include "game/assets/manager/PatchConfig.h"
#include "game/assets/manager/Patcher.h"

namespace engine
{
class ClipSet;
class Material;
class Sound;
class Template;
class TextAsset;
class Texture;
}    // namespace engine

namespace game
{
class YxAssetManager : public engine::Component
{
    COMPONENT(YxAssetManager, Component)

public:
    template <class T> using Ref = std::shared_ptr<T>;

    // Data about the model factory, which belongs to a higher layer and registers itself here.
    struct ModelFactory
    {
        std::span<const int> preservedVehicles;
        std::span<const int> preservedCharacters;
        void (*PreloadBoneResource)();
        int* vehicleCreateCount;    // karts created since unused assets were last released
    };
    static inline constinit ModelFactory Factory{};

    static void CreateIfNotExist(engine::SceneObject& target);

    // Releases all packages. Until this is called, LoadIfNotLoaded does nothing.
    void Initialize();

    // --- typed loaders: null if the asset is missing or has another type ---
    Ref<engine::Template> LoadCharacterDisplay(const std::string& path);
    Ref<engine::Template> LoadCharacterPlay(const std::string& path);
    Ref<engine::Template> LoadVehicle(const std::string& path);
    Ref<engine::Template> LoadUIPrefab(const std::string& path);
    Ref<engine::Template> LoadTutorial(const std::string& path);
    Ref<engine::Template> LoadIngamePrefab(const std::string& path);
    Ref<engine::ClipSet> LoadIngameAnimationClip(const std::string& path);
    Ref<engine::Sound> LoadAudioClip(const std::string& path);
    Ref<engine::Texture> LoadIconTexture(const std::string& path);
    Ref<engine::Material> LoadMaterial(const std::string& path);
    Ref<engine::Asset> LoadUIFont(const std::string& path);    // a LabelFont or a Font
    Ref<engine::TextAsset> LoadCSVText(const std::string& path);
    Ref<engine::TextAsset> LoadGameTableText(const std::string& path);
    // Loads all texts of a folder or, in patch mode, of the package TABLE.
    std::vector<Ref<engine::TextAsset>> LoadGameTables(const std::string& path);

    // --- packages ---
    // Takes the kind's package from the cache, without downloading or waiting.
    void LoadIfNotLoaded(KIND kind);
    void Preload(KIND kind);    // calls LoadIfNotLoaded, but only in patch mode
    // Only acts in patch mode. Clears the cached models, then loads the packages that the lobby,
    // room or career screen needs. For any other kind, releases the UI package.
    engine::Routine PrepareBundle(KIND next);
    // Releases the kind's package. Assets loaded from it stay valid. `force` is only logged.
    void UnloadAsset(KIND kind, bool force);
    void UnloadAssetAll(bool force);
    // Replaces the kind's package; null only releases it.
    void SetPackage(KIND kind, Ref<engine::Package> package);
    void ReleasePackages();

    // --- cached models ---
    void AddCached(const std::string& path, Ref<engine::Template> model);
    Ref<engine::Template> LoadFromCached(const std::string& path) const;
    // Keeps the models of Factory.preservedVehicles and Factory.preservedCharacters.
    void ClearPartsCached();

    // `percent` is the progress of the current step, from 0 to 100. It is mapped to the rest of the
    // progress bar, from m_ProgressBase to 100.
    void SetProgress(float percent);

    bool m_IsPatchMode = false;
    float m_ProgressBase = 0;
    float m_ProgressPercent = 0;
    std::string m_FileNameCurrent = "READY";    // the patcher's status line

    ContentUrls urls;
    PatchConfig config{*this};
    Patcher patcher{*this};

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    bool IsPatched(KIND kind) const { return m_IsPatchMode && IsBundleKind(kind); }
    template <class T> Ref<T> Load(KIND kind, const std::string& path);
    Ref<engine::Template> LoadModel(KIND kind, const std::string& path);
    Ref<engine::Asset> LoadObject(KIND kind, std::span<const engine::AssetKind* const> types,
                                  const std::string& path);

    bool m_IsInitialized = false;
    std::map<KIND, Ref<engine::Package>> m_DictionaryAssets;
    std::map<std::string, Ref<engine::Template>> m_DictionaryCached;
};
}    // namespace game
