// One thing in a scene: a name, a place in the tree and in space, and components that make it do
// something.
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
    ActiveOnly,     // in the tree: nothing below what is switched off
    WithInactive    // also what is being built, and templates
};

class SceneObject final : public Thing, public Placement
{
public:
    // In the active scene, or under a parent. Active from the start.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    // In no scene, never active: what templates keep and copy. Components and children are added as
    // to any other.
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

    // The object's own flag, and whether all above it are active, too. Switching runs the enabled
    // and disabled hooks of the subtree inside the call; routines on what becomes inactive end for
    // good.
    bool IsActive() const { return m_IsActive; }
    bool IsActiveInTree() const { return m_IsActiveInTree; }
    void SetActive(bool active);

    // --- tree ---
    Scene* GetScene() const { return m_Scene; }
    SceneObject* Parent() const { return m_Parent; }
    size_t ChildCount() const { return m_Children.size(); }
    SceneObject& Child(size_t index) const { return *m_Children.at(index); }
    // As they are now: the tree may change while you walk them.
    std::vector<SceneObject*> Children() const;
    size_t IndexInParent() const;
    bool IsBelow(const SceneObject& other) const;    // also true for the object itself

    // Becomes the last child; without a parent a root of its scene.
    void SetParent(SceneObject* parent, Keep keep = Keep::WorldPlacement);

    // At the end of the frame, or after some game time. Until then the object answers as alive.
    void Destroy(float afterSeconds = 0);
    void DestroyNow();    // none everywhere when the call returns
    bool IsMarkedForDestruction() const;

    // --- components ---
    // The creation hook has run when this returns, if the object is active.
    template <class T> T& Add() { return static_cast<T&>(Add(T::StaticClass())); }
    Component& Add(const ClassInfo& kind);

    // The first one of a kind, in stored order; a base class finds what derives from it.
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
    // The nearest at or above this object.
    template <class T> T* GetAtOrAbove() const
    {
        for (const SceneObject* object = this; object; object = object->m_Parent)
            if (T* found = object->Get<T>())
                return found;
        return nullptr;
    }

    // --- other objects ---
    // All searches run depth-first, parents before children. These find inactive objects, too.
    SceneObject* FindBelow(std::string_view name) const;              // with exactly this name
    SceneObject* FindBelowContaining(std::string_view text) const;    // in its name
    // Not below a match.
    std::vector<SceneObject*> FindAllBelowContaining(std::string_view text) const;
    SceneObject* FindPath(std::string_view path) const;    // "A/B": a child, its child
    std::vector<SceneObject*> Subtree(Search search = Search::WithInactive);    // itself first

    // "Root/A/B" or a name anywhere in the loaded scenes; active objects only.
    static SceneObject* Find(std::string_view path);

    // --- messages: call a method by name on all components that have it; no receiver is no error
    // ---
    void Send(std::string_view method, std::span<const Value> arguments = {}) const;
    void SendUpward(std::string_view method, std::span<const Value> arguments = {}) const;
    void SendDownward(std::string_view method, std::span<const Value> arguments = {}) const;

    // --- drawing ---
    void DrawBetweenSteps();    // see Placement

private:
    friend class Component;
    friend class Placement;
    friend class Scene;
    friend class World;
    friend std::unique_ptr<SceneObject> CopyTree(const SceneObject& source);
    friend SceneObject* Place(std::unique_ptr<SceneObject> copy, SceneObject* parent);

    explicit SceneObject(std::string name) : m_Name(std::move(name)) {}

    Component& AddSilently(const ClassInfo& kind);
    SceneObject& AddChild(std::unique_ptr<SceneObject> child);
    std::unique_ptr<SceneObject> TakeOut();    // of its parent or scene
    void EnterScene(Scene* scene);
    void RefreshActive();
    static void Activate(std::span<SceneObject* const> roots);
    void Deactivate();
    void CollectActive(std::vector<Handle<SceneObject>>& objects);
    bool IsStoodInAnywhere() const;    // in the subtree: see Thing
    SceneObject* FindActive(std::string_view name, std::string_view pathBelow);
    void Collect(const ClassInfo& kind, Search search, bool onlyFirst,
                 std::vector<Component*>& found) const;

    std::string m_Name;
    Scene* m_Scene = nullptr;    // none for what templates keep as their original
    SceneObject* m_Parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> m_Children;
    std::vector<std::unique_ptr<Component>> m_Components;
    int m_Layer = 0;
    bool m_IsStatic = false;
    bool m_IsActive = true;
    bool m_IsActiveInTree = false;
    bool m_IsMarked = false;
};

template <class T> T* Component::Get() const
{
    return m_Object->Get<T>();
}

// --- copies ---
// Of a live object or of a template: the whole tree with its fields. References inside the tree
// point into the copy. The copy keeps the source's name and active flag and becomes the last child.
// Its creation hooks have run on return, its start hooks not. No source gives none.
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
