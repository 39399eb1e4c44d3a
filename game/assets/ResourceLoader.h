// Loads what the game asks for by path ("Actors/Vehicles/Play/Prefabs/BodyWedge"), and puts copies
// of templates into the scene. It looks into the held packages, by the whole path and then by the
// bare name, and last among what is built in. What is missing reads as none, after one line in the
// log.
#pragma once

#include "engine/content/Content.h"
#include "engine/object/Template.h"

namespace game
{
class ResourceLoader
{
public:
    // `package` chooses among asset packages that hold the same name: "_play", "_display".
    template <class T>
    static std::shared_ptr<T> Load(const std::string& path, std::string_view package = {})
    {
        return std::static_pointer_cast<T>(LoadAsset(T::Kind(), path, package, true));
    }

    // The same for what may well be absent: none, silently.
    template <class T> static std::shared_ptr<T> Find(const std::string& path)
    {
        return std::static_pointer_cast<T>(LoadAsset(T::Kind(), path, {}, false));
    }

    // All of the kind in a package, or else directly in a folder, in the order of their names.
    template <class T>
    static std::vector<std::shared_ptr<T>> LoadAll(const std::string& bundleNameOrPath)
    {
        std::vector<std::shared_ptr<T>> all;
        for (const auto& asset : LoadAllAssets(T::Kind(), bundleNameOrPath))
            all.push_back(std::static_pointer_cast<T>(asset));
        return all;
    }

    // Hands the asset over in a later frame; none, silently, if it is missing.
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

    // The component of that kind on the new object.
    template <class T>
    static T* Instantiate(const std::string& path, engine::SceneObject* parent = nullptr,
                          engine::Keep keep = engine::Keep::LocalPlacement)
    {
        engine::SceneObject* const object = Instantiate(path, parent, keep);
        return object ? object->Get<T>() : nullptr;
    }

    // Hands the new object over in a later frame; none if the template is missing, or if the
    // parent has gone meanwhile.
    static engine::Routine
    InstantiateAsync(std::string path,
                     std::function<void(engine::SceneObject*)> onInstantiateComplete,
                     std::optional<engine::Handle<engine::SceneObject>> parent = std::nullopt);

private:
    static std::shared_ptr<engine::Asset> LoadAsset(const engine::AssetKind& kind,
                                                    const std::string& path,
                                                    std::string_view package, bool tellIfMissing);
    static std::vector<std::shared_ptr<engine::Asset>>
    LoadAllAssets(const engine::AssetKind& kind, const std::string& bundleNameOrPath);
    static engine::Routine
    LoadAssetAsync(const engine::AssetKind* kind, std::string path,
                   std::function<void(std::shared_ptr<engine::Asset>)> onLoadComplete);
};
}    // namespace game
