// Preallocated, inactive copies of an object for reuse. They are accessed through their component
// T.
#pragma once

#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"

namespace game
{
template <class T> class ObjectPool
{
public:
    // When the pool is empty, `growthCount` more copies are created.
    ObjectPool(T& original, std::string name, engine::SceneObject* parentOfCopies, int count,
               int growthCount)
        : oriObject(original),
          objName(std::move(name)),
          parent(parentOfCopies),
          overAllocateCount(growthCount)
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

    // Returns the copy that was pushed last. Null if the pool is empty and no more can be created.
    T* Pop(bool setActive)
    {
        while (!objectPool.empty() && !objectPool.back())
            objectPool.pop_back();    // skips copies destroyed while unused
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
    std::vector<engine::Handle<T>> objectPool;    // the unused copies
};
}    // namespace game
