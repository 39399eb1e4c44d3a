// A singleton component that exists as long as its scene. If there are several, the first one is
// used. A derived class X contains COMPONENT(X, HbSingleton).
#pragma once

#include "engine/object/World.h"
#include "game/core/logs/YxLog.h"

namespace game
{
template <class T> class HbSingleton : public engine::Component
{
public:
    // The instance in a loaded scene, or a new one in the active scene. Null if there is no world,
    // or the world is ending.
    static T* instance()
    {
        engine::World* const world = engine::World::Find();
        if (!world || world->IsEnding())
            return nullptr;
        if (!m_Instance)
            m_Instance = world->FindComponent<T>();
        if (!m_Instance)
        {
            const std::string name(T::StaticClass().Name());
            YxLog::Nor("No instance of ", name, ", a temporary one is created.");
            m_Instance = engine::SceneObject::Create(name).Add<T>();
        }
        return m_Instance.Get();
    }
    static bool isInstanced() { return static_cast<bool>(m_Instance); }

protected:
    virtual void Init() {}    // called once, only on the instance in use

    void OnCreate() final
    {
        if (m_Instance && m_Instance.Get() != this)    // instance() may have stored `this` already
            return;
        m_Instance = static_cast<T*>(this);
        Init();
    }

private:
    inline static engine::Handle<T> m_Instance;
};
}    // namespace game
