// A component of which there is one as long as its scene is loaded. The first one counts. In the
// class stands COMPONENT(HbSoundControlManager, HbSingleton).
#pragma once

#include "engine/object/World.h"
#include "game/core/logs/YxLog.h"

namespace game
{
template <class T> class HbSingleton : public engine::Component
{
public:
    // The one that stands in a loaded scene, or a new one in the active scene. None while the game
    // ends.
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
    virtual void Init() {}    // once, on the one that counts

    void OnCreate() final
    {
        if (m_Instance &&
            m_Instance.Get() != this)    // it may have been asked for before this call
            return;
        m_Instance = static_cast<T*>(this);
        Init();
    }

private:
    inline static engine::Handle<T> m_Instance;
};
}    // namespace game
