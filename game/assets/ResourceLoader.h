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
    template <class T> static std::shared_ptr<T> Load(const std::string& path)
    {
        return engine::Content::Load<T>(path);
    }

    static engine::SceneObject* Instantiate(const std::string& path,
                                            engine::SceneObject* parent = nullptr,
                                            engine::Keep keep = engine::Keep::LocalPlacement);

    // The component of that kind on the new object.
    template <class T>
    static T* Instantiate(const std::string& path, engine::SceneObject* parent = nullptr)
    {
        engine::SceneObject* const object = Instantiate(path, parent);
        return object ? object->Get<T>() : nullptr;
    }
};
}    // namespace game
