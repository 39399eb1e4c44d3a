// A singleton component for the whole game:
//
//     class ResourceMgr : public YxComponentSingleton<ResourceMgr>
//     {
//         COMPONENT(ResourceMgr, YxComponentSingleton)
//     };
//
// If you override OnCreate, call Super::OnCreate.
#pragma once

#include "engine/object/World.h"

namespace game
{
template <class T> class YxComponentSingleton : public engine::Component
{
public:
    static constexpr const char* DefaultSceneName = "Global";

    // The instance in a loaded scene, or a new one that survives scene changes. Null if there is no
    // world, or the world is ending.
    static T* Get()
    {
        engine::World* const world = engine::World::Find();
        if (!world || world->IsEnding())
            return nullptr;
        if (!s_Instance)
            s_Instance = world->FindComponent<T>();
        if (!s_Instance)
        {
            engine::SceneObject& object =
                engine::SceneObject::Create(std::string(T::StaticClass().Name()));
            s_Instance = object.Add<T>();
            if (engine::Scene* const global = world->FindScene(DefaultSceneName))
                world->MoveToScene(object, *global);
            else
                world->KeepAcrossScenes(object);
        }
        return s_Instance.Get();
    }

protected:
    // The latest instance is used.
    void OnCreate() override { s_Instance = static_cast<T*>(this); }

private:
    inline static engine::Handle<T> s_Instance;
};
}    // namespace game
