// Loads assets by path ("Actors/Vehicles/Play/Prefabs/BodyWedge"), and creates copies of templates
// in the scene. Searches the loaded packages by full path, then by bare name, and finally the
// built-in content. Load and Instantiate log a missing asset and return null.
#pragma once

#include "engine/content/Content.h"
#include "engine/object/Template.h"

namespace game
{
class ResourceLoader
{
public:
    // If several packages contain the name, `package` selects one by a part of the package's name:
    // "_play", "_display".
    template <class T>
    static std::shared_ptr<T> Load(const std::string& path, std::string_view package = {})
    {
        return std::static_pointer_cast<T>(LoadAsset(T::Kind(), path, package, true));
    }

    // For assets that may be missing: returns null without logging.
    template <class T> static std::shared_ptr<T> Find(const std::string& path)
    {
        return std::static_pointer_cast<T>(LoadAsset(T::Kind(), path, {}, false));
    }

    // Loads all assets of this type, sorted by name, from the loaded package with this name. If
    // there is none, loads them from the content folder with this path, without its subfolders.
    template <class T>
    static std::vector<std::shared_ptr<T>> LoadAll(const std::string& bundleNameOrPath)
    {
        std::vector<std::shared_ptr<T>> all;
        for (const auto& asset : LoadAllAssets(T::Kind(), bundleNameOrPath))
            all.push_back(std::static_pointer_cast<T>(asset));
        return all;
    }

    // Passes the asset to `onLoadComplete` in a later frame. A missing asset is passed as null and
    // not logged.
    template <class T>
    static engine::Routine LoadAsync(std::string path,
                                     std::function<void(std::shared_ptr<T>)> onLoadComplete)
    {
        return LoadAssetAsync(&T::Kind(), std::move(path),
                              [onLoadComplete](const std::shared_ptr<engine::Asset>& asset)
                              {
                                  if (onLoadComplete)
                                      onLoadComplete(std::static_pointer_cast<T>(asset));
                              });
    }

    static engine::SceneObject* Instantiate(const std::string& path,
                                            engine::SceneObject* parent = nullptr,
                                            engine::Keep keep = engine::Keep::LocalPlacement);
    static engine::SceneObject* Instantiate(const std::string& path, const std::string& package,
                                            engine::SceneObject* parent = nullptr,
                                            engine::Keep keep = engine::Keep::LocalPlacement);

    // Returns the component of this type on the new object.
    template <class T>
    static T* Instantiate(const std::string& path, engine::SceneObject* parent = nullptr,
                          engine::Keep keep = engine::Keep::LocalPlacement)
    {
        engine::SceneObject* const object = Instantiate(path, parent, keep);
        return object ? object->Get<T>() : nullptr;
    }

    // Passes the new object to `onInstantiateComplete` in a later frame, or null if the template is
    // missing or the parent has been destroyed.
    static engine::Routine
    InstantiateAsync(std::string path,
                     std::function<void(engine::SceneObject*)> onInstantiateComplete,
                     std::optional<engine::Handle<engine::SceneObject>> parent = std::nullopt);

private:
    static std::shared_ptr<engine::Asset> LoadAsset(const engine::AssetKind& kind,
                                                    const std::string& path,
                                                    std::string_view package, bool logIfMissing);
    static std::vector<std::shared_ptr<engine::Asset>>
    LoadAllAssets(const engine::AssetKind& kind, const std::string& bundleNameOrPath);
    static engine::Routine
    LoadAssetAsync(const engine::AssetKind* kind, std::string path,
                   std::function<void(std::shared_ptr<engine::Asset>)> onLoadComplete);
};
}    // namespace game
