// Inactive copies of one object, made ahead and used again. They are reached by their component T.
#pragma once

#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"

namespace game
{
template <class T> class ObjectPool
{
public:
    // `overAllocate` more are made whenever none is left.
    ObjectPool(T& original, std::string name, engine::SceneObject* parentOfCopies, int count,
               int overAllocate)
        : oriObject(original),
          objName(std::move(name)),
          parent(parentOfCopies),
          overAllocateCount(overAllocate)
    {
        Allocate(count);
    }

    // Each call numbers its copies from 0.
    void Allocate(int count)
    {
        for (int i = 0; i < count && oriObject; ++i)
        {
            engine::SceneObject& copy = *engine::Instantiate(&oriObject->Object(), parent.Get(),
                                                             engine::Keep::WorldPlacement);
            copy.SetName(objName + std::to_string(i));
            Push(*copy.Get<T>());
        }
    }

    // The one that came back last. None if none is left and no more can be made.
    T* Pop(bool setActive)
    {
        while (!objectPool.empty() && !objectPool.back())
            objectPool.pop_back();    // destroyed while it was idle
        if (objectPool.empty())
        {
            engine::Log("ObjPool : Over Count Object Pop");
            Allocate(overAllocateCount);
        }
        if (objectPool.empty())
            return nullptr;
        T* const copy = objectPool.back().Get();
        objectPool.pop_back();
        copy->Object().SetActive(setActive);
        return copy;
    }

    void Push(T& copy)
    {
        copy.Object().SetActive(false);
        objectPool.push_back(copy);
    }

private:
    engine::Handle<T> oriObject;
    std::string objName;
    engine::Handle<engine::SceneObject> parent;
    int overAllocateCount;
    std::vector<engine::Handle<T>> objectPool;    // the idle ones
};
}    // namespace game
