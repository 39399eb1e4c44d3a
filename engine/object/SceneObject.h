// An object in a scene: a name, a parent and children, a transform, and components that give it
// behaviour.
#pragma once

#include "engine/object/Component.h"
#include "engine/object/Placement.h"

#include <memory>
#include <string>
#include <vector>

namespace engine
{
class Scene;

enum class Keep
{
    WorldPlacement,
    LocalPlacement
};

enum class Search
{
    ActiveOnly,     // skips inactive objects and all below them
    WithInactive    // also finds inactive objects, such as those in templates
};

class SceneObject final : public Thing, public Placement
{
public:
    // Creates an object in the active scene or under a parent. It is active from the start, unless
    // its parent isn't.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    // Creates an object outside all scenes, where it isn't active, for templates to keep and copy.
    // Add components and children as usual.
    static std::unique_ptr<SceneObject> CreateOriginal(std::string name);
    SceneObject& AdoptOriginal(std::unique_ptr<SceneObject> child)
    {
        return AddChild(std::move(child));
    }

    ~SceneObject() override;

    const std::string& Name() const { return m_Name; }
    void SetName(std::string name) { m_Name = std::move(name); }
    int Layer() const { return m_Layer; }    // 0 to 31, not inherited
    void SetLayer(int layer) { m_Layer = layer; }
    void SetLayerOfAll(int layer);    // of the whole subtree
    bool IsStatic() const { return m_IsStatic; }
    void SetStatic(bool isStatic) { m_IsStatic = isStatic; }

    // IsActive is the object's own flag; IsActiveInTree is true only if all its parents are active,
    // too. SetActive calls the subtree's OnEnable or OnDisable hooks before it returns.
    // Deactivation ends the subtree's routines for good.
    bool IsActive() const { return m_IsActive; }
    bool IsActiveInTree() const { return m_IsActiveInTree; }
    void SetActive(bool active);

    // --- tree ---
    Scene* GetScene() const { return m_Scene; }
    SceneObject* Parent() const { return m_Parent; }
    size_t ChildCount() const { return m_Children.size(); }
    SceneObject& Child(size_t index) const { return *m_Children.at(index); }
    // A snapshot: the tree may change while you iterate.
    std::vector<SceneObject*> Children() const;
    size_t IndexInParent() const;
    bool IsBelow(const SceneObject& other) const;    // also true for the object itself

    // Moves the object to a new parent, as its last child, or to the roots of its scene if the
    // parent is null.
    void SetParent(SceneObject* parent, Keep keep = Keep::WorldPlacement);

    // Destroys the object at the end of the frame, or after some game time. Until then it works as
    // usual.
    void Destroy(float afterSeconds = 0);
    void DestroyNow();    // handles to it are null when this returns
    bool IsMarkedForDestruction() const;

    // --- components ---
    // If the object is active, the component's OnCreate and OnEnable hooks run before Add returns.
    template <class T> T& Add() { return static_cast<T&>(Add(T::StaticClass())); }
    Component& Add(const ClassInfo& kind);

    // The first component of this type, or of one derived from it. Null if there is none.
    template <class T> T* Get() const { return static_cast<T*>(Get(T::StaticClass())); }
    Component* Get(const ClassInfo& kind) const;
    std::vector<Component*> Components() const;

    template <class T> T* GetInSubtree(Search search = Search::ActiveOnly) const
    {
        std::vector<Component*> found;
        Collect(T::StaticClass(), search, true, found);
        return found.empty() ? nullptr : static_cast<T*>(found.front());
    }
    template <class T> std::vector<T*> GetAllInSubtree(Search search = Search::ActiveOnly) const
    {
        std::vector<Component*> found;
        Collect(T::StaticClass(), search, false, found);
        std::vector<T*> typed(found.size());
        std::ranges::transform(found, typed.begin(),
                               [](Component* each) { return static_cast<T*>(each); });
        return typed;
    }
    // Searches this object, then its parents.
    template <class T> T* GetAtOrAbove() const
    {
        for (const SceneObject* object = this; object; object = object->m_Parent)
            if (T* found = object->Get<T>())
                return found;
        return nullptr;
    }

    // --- other objects ---
    // Searches by name are depth-first, parents before children, and also find inactive objects.
    SceneObject* FindBelow(std::string_view name) const;    // exact match
    // `text` can be any part of the name.
    SceneObject* FindBelowContaining(std::string_view text) const;
    // Doesn't search below a match.
    std::vector<SceneObject*> FindAllBelowContaining(std::string_view text) const;
    SceneObject* FindPath(std::string_view path) const;    // "A/B": child B of child A
    // The object itself and everything below it, parents before children.
    std::vector<SceneObject*> Subtree(Search search = Search::WithInactive);

    // Finds an active object in the loaded scenes. "A/B" is child B of any object named A.
    static SceneObject* Find(std::string_view path);

    // --- messages ---
    // Call a method by name on the object's components. SendUpward continues with all its parents,
    // SendDownward with its subtree. Components without the method are skipped.
    void Send(std::string_view method, std::span<const Value> arguments = {}) const;
    void SendUpward(std::string_view method, std::span<const Value> arguments = {}) const;
    void SendDownward(std::string_view method, std::span<const Value> arguments = {}) const;

    // --- drawing ---
    void EnableInterpolation();    // see Placement::InterpolatedMatrix

private:
    friend class Component;
    friend class Placement;
    friend class Scene;
    friend class World;
    friend std::unique_ptr<SceneObject> CopyTree(const SceneObject& source);
    friend SceneObject* AddToScene(std::unique_ptr<SceneObject> copy, SceneObject* parent);

    explicit SceneObject(std::string name) : m_Name(std::move(name)) {}

    Component& AddWithoutHooks(const ClassInfo& kind);
    SceneObject& AddChild(std::unique_ptr<SceneObject> child);
    std::unique_ptr<SceneObject> Detach();    // from its parent or scene
    void EnterScene(Scene* scene);
    void RefreshActive();
    static void Activate(std::span<SceneObject* const> roots);
    void Deactivate();
    void MarkActive(std::vector<Handle<SceneObject>>& objects);
    // True while a routine still needs the memory of anything in the subtree: see Thing::IsInUse.
    bool IsSubtreeInUse() const;
    SceneObject* FindActive(std::string_view name, std::string_view pathBelow);
    void Collect(const ClassInfo& kind, Search search, bool onlyFirst,
                 std::vector<Component*>& found) const;

    std::string m_Name;
    Scene* m_Scene = nullptr;    // null for objects outside scenes, such as those in templates
    SceneObject* m_Parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> m_Children;
    std::vector<std::unique_ptr<Component>> m_Components;
    int m_Layer = 0;
    bool m_IsStatic = false;
    bool m_IsActive = true;
    bool m_IsActiveInTree = false;
    bool m_IsMarkedForDestruction = false;
};

template <class T> T* Component::Get() const
{
    return m_Object->Get<T>();
}

// --- copies ---
// Copy the whole tree of a live object or a template. References within the tree lead into the
// copy. The copy keeps the source's name and active flag and becomes the last child. If it is
// active, its OnCreate hooks have run on return, but not its OnStart hooks. A null source returns
// null.
class Template;
SceneObject* Instantiate(const SceneObject* source, SceneObject* parent = nullptr,
                         Keep keep = Keep::LocalPlacement);
SceneObject* Instantiate(const SceneObject* source, const glm::vec3& position,
                         const glm::quat& rotation, SceneObject* parent = nullptr);
SceneObject* Instantiate(const std::shared_ptr<Template>& source, SceneObject* parent = nullptr,
                         Keep keep = Keep::LocalPlacement);
SceneObject* Instantiate(const std::shared_ptr<Template>& source, const glm::vec3& position,
                         const glm::quat& rotation, SceneObject* parent = nullptr);
}    // namespace engine
