// Loads what the game asks for by path ("Actors/Vehicles/Play/Prefabs/BodyWedge"), and puts copies
// of templates into the scene. What is missing reads as none, after one line in the log.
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

    // All of the kind that lie directly in a folder, in the order of their names.
    template <class T> static std::vector<std::shared_ptr<T>> LoadAll(const std::string& folder)
    {
        std::vector<std::shared_ptr<T>> all;
        for (const std::string& path : engine::Content::List(T::Kind(), folder))
            if (std::shared_ptr<T> asset = Load<T>(path))
                all.push_back(std::move(asset));
        return all;
    }

    // Hands the asset over in a later frame; none, silently, if it is missing.
    template <class T>
    static engine::Routine LoadAsync(std::string path,
                                     std::function<void(std::shared_ptr<T>)> onLoadComplete)
    {
        co_await engine::NextFrame();
        const std::shared_ptr<T> asset = Find<T>(path);
        if (onLoadComplete)
            onLoadComplete(asset);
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
};
}    // namespace game
