/*
 * Implements the object tree: ownership, activation, components, searches and messages. A parent,
 * or the scene for a root, owns its objects through unique_ptr, while m_Parent and m_Scene point
 * back. m_IsActive is the object's own switch, and m_IsActiveInTree is derived from it, the scene
 * and the ancestors. Linking functions such as AddChild and Detach run no hooks, so whoever
 * changes the tree calls RefreshActive afterwards, which activates or deactivates the whole
 * subtree if the derived state has changed. Loops that run hooks hold handles and check them
 * again, because hooks may change the tree.
 */
#include "engine/object/SceneObject.h"

#include "engine/base/Log.h"
#include "engine/object/World.h"

namespace engine
{
SceneObject& SceneObject::Create(std::string name, SceneObject* parent)
{
    if (!parent)
        return World::Get().ActiveScene().Add(std::move(name));
    SceneObject& child =
        parent->AddChild(std::unique_ptr<SceneObject>(new SceneObject(std::move(name))));
    child.RefreshActive();
    return child;
}

std::unique_ptr<SceneObject> SceneObject::CreateOriginal(std::string name)
{
    return std::unique_ptr<SceneObject>(new SceneObject(std::move(name)));
}

SceneObject::~SceneObject() = default;

void SceneObject::SetLayerOfAll(int layer)
{
    m_Layer = layer;
    for (const auto& child : m_Children)
        child->SetLayerOfAll(layer);
}

// --- active or not ---

void SceneObject::SetActive(bool active)
{
    if (m_IsActive == active)
        return;
    m_IsActive = active;
    RefreshActive();
}

// Must be called after a change to the object's own flag, its scene or its parent. An object
// switched on below an inactive parent stays inactive here and is picked up by MarkActive when
// that parent is activated.
void SceneObject::RefreshActive()
{
    const bool isActiveInTree =
        m_IsActive && m_Scene && !IsDead() && (!m_Parent || m_Parent->m_IsActiveInTree);
    if (isActiveInTree == m_IsActiveInTree)
        return;
    if (isActiveInTree)
        Activate(std::array{this});
    else
        Deactivate();
}

// Sets the flags of the whole subtree before any hook runs, so that hooks see a consistent state.
// Children that are switched off are skipped with all that is below them.
void SceneObject::MarkActive(std::vector<Handle<SceneObject>>& objects)
{
    m_IsActiveInTree = true;
    objects.push_back(this);
    for (const auto& child : m_Children)
        if (child->m_IsActive && !child->m_IsActiveInTree)
            child->MarkActive(objects);
}

// Runs all OnCreate hooks, parents before children, and then all OnEnable hooks, which may rely on
// them. Hooks may change the tree.
void SceneObject::Activate(std::span<SceneObject* const> roots)
{
    std::vector<Handle<SceneObject>> objects;
    for (SceneObject* root : roots)
        root->MarkActive(objects);
    World& world = World::Get();
    // The handle and the flag are tested before each component, as an earlier hook may have
    // destroyed or deactivated the object. An index is used because a hook may add components,
    // which can reallocate the vector.
    for (const auto wake : {&World::Create, &World::Enable})
        for (const Handle<SceneObject>& object : objects)
            for (size_t i = 0;
                 object && object->m_IsActiveInTree && i < object->m_Components.size(); ++i)
                (world.*wake)(*object->m_Components[i]);
}

void SceneObject::Deactivate()
{
    // The list must be taken before the flags are cleared, since an ActiveOnly search would then
    // stop at this object and find nothing.
    const std::vector<SceneObject*> subtree = Subtree(Search::ActiveOnly);
    std::vector<Handle<SceneObject>> objects(subtree.begin(), subtree.end());
    for (SceneObject* object : subtree)
        object->m_IsActiveInTree = false;
    // An object that a hook has activated again is left alone. Routines are stopped here rather
    // than when a component is disabled, so they end only with the object's activity.
    for (const Handle<SceneObject>& object : objects)
        for (size_t i = 0; object && !object->m_IsActiveInTree && i < object->m_Components.size();
             ++i)
        {
            Component& component = *object->m_Components[i];
            World::Get().Disable(component);
            component.StopAllRoutines();
        }
}

// --- tree ---

std::vector<SceneObject*> SceneObject::Children() const
{
    std::vector<SceneObject*> children;
    children.reserve(m_Children.size());
    for (const auto& child : m_Children)
        children.push_back(child.get());
    return children;
}

// The object must have a parent or be a root of a scene.
size_t SceneObject::IndexInParent() const
{
    const auto& siblings = m_Parent ? m_Parent->m_Children : m_Scene->m_Roots;
    return std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) - siblings.begin();
}

// An object counts as below itself, which lets SetParent reject both itself and its descendants
// with one test.
bool SceneObject::IsBelow(const SceneObject& other) const
{
    for (const SceneObject* object = this; object; object = object->m_Parent)
        if (object == &other)
            return true;
    return false;
}

// Takes ownership and links both the tree pointer and the transform's parent pointer. The local
// values are kept, so the world placement may change.
SceneObject& SceneObject::AddChild(std::unique_ptr<SceneObject> child)
{
    SceneObject& added = *child;
    added.m_Parent = this;
    added.SetParentTransform(this);
    m_Children.push_back(std::move(child));
    added.EnterScene(m_Scene);
    return added;
}

std::unique_ptr<SceneObject> SceneObject::Detach()
{
    if (!m_Parent && !m_Scene)
        return nullptr;
    auto& siblings = m_Parent ? m_Parent->m_Children : m_Scene->m_Roots;
    const auto place = std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get);
    // Ownership is taken out before the erase, which would otherwise delete the object. m_Scene is
    // left as it is, and EnterScene corrects it if the new parent is in another scene.
    std::unique_ptr<SceneObject> self = std::move(*place);
    siblings.erase(place);
    m_Parent = nullptr;
    SetParentTransform(nullptr);
    return self;
}

void SceneObject::EnterScene(Scene* scene)
{
    // A subtree shares one scene, so if this object is already there, its children are too.
    if (m_Scene == scene)
        return;
    m_Scene = scene;
    for (const auto& child : m_Children)
        child->EnterScene(scene);
}

void SceneObject::SetParent(SceneObject* parent, Keep keep)
{
    if (parent == m_Parent || IsDead())
        return;
    if (parent && parent->IsBelow(*this))
    {
        assert(!"an object can't be moved below itself");
        return;
    }
    // Read as copies before the move, because these getters give results relative to the new
    // parent afterwards.
    const glm::vec3 position = Position();
    const glm::quat rotation = Rotation();
    const glm::vec3 scale = WorldScale();

    Scene* const scene = m_Scene;
    std::unique_ptr<SceneObject> self = Detach();
    if (parent)
        parent->AddChild(std::move(self));
    else
        scene->m_Roots.push_back(std::move(self));

    // Runs after the object is linked, as SetPose converts through the new parent, and before
    // RefreshActive, so that hooks see the final placement.
    if (keep == Keep::WorldPlacement)
    {
        SetPose(position, rotation);
        SetLocalScale(parent ? parent->ScaleToLocal(scale) : scale);
    }
    RefreshActive();
}

void SceneObject::Destroy(float afterSeconds)
{
    World& world = World::Get();
    if (afterSeconds > 0)
        world.CallAfter(this, afterSeconds, "Destroy", [this] { Destroy(); });
    else if (!m_IsMarkedForDestruction)
    {
        // The flag keeps the object from being queued twice. Its descendants aren't flagged
        // themselves; IsMarkedForDestruction finds the mark by walking up.
        m_IsMarkedForDestruction = true;
        world.m_ObjectsToDestroy.push_back(this);
    }
}

void SceneObject::DestroyNow()
{
    World::Get().DestroyNow(*this);
}

bool SceneObject::IsMarkedForDestruction() const
{
    return m_IsMarkedForDestruction || (m_Parent && m_Parent->IsMarkedForDestruction());
}

void SceneObject::EnableInterpolation()
{
    // Keeps the object from being listed twice in the world, which would record two poses per
    // step.
    if (IsInterpolated())
        return;
    StartInterpolation();
    World::Get().m_InterpolatedObjects.push_back(this);
}

// --- components ---

Component& SceneObject::AddWithoutHooks(const ClassInfo& kind)
{
    std::unique_ptr<Thing> created = kind.Create();
    if (!created)
        throw std::logic_error(std::string(kind.Name()) + " is abstract and can't be added");
    std::unique_ptr<Component> component(static_cast<Component*>(created.release()));
    component->m_Object = this;
    m_Components.push_back(std::move(component));
    return *m_Components.back();
}

Component& SceneObject::Add(const ClassInfo& kind)
{
    Component& component = AddWithoutHooks(kind);
    // On an inactive object both calls wait until Activate reaches the component.
    if (m_IsActiveInTree)
    {
        World::Get().Create(component);
        World::Get().Enable(component);
    }
    return component;
}

// Returns the first match in the order of adding; a component of a derived class also matches.
Component* SceneObject::Get(const ClassInfo& kind) const
{
    for (const auto& component : m_Components)
        if (component->Class().IsKindOf(kind))
            return component.get();
    return nullptr;
}

std::vector<Component*> SceneObject::Components() const
{
    std::vector<Component*> components;
    for (const auto& component : m_Components)
        components.push_back(component.get());
    return components;
}

// Searches depth first, with an object's own components before those of its children. With
// onlyFirst, `found` must be empty at the start, because any entry in it ends the search after the
// first child.
void SceneObject::Collect(const ClassInfo& kind, Search search, bool onlyFirst,
                          std::vector<Component*>& found) const
{
    if (search == Search::ActiveOnly && !m_IsActiveInTree)
        return;
    for (const auto& component : m_Components)
        if (component->Class().IsKindOf(kind))
        {
            found.push_back(component.get());
            if (onlyFirst)
                return;
        }
    for (const auto& child : m_Children)
    {
        child->Collect(kind, search, onlyFirst, found);
        if (onlyFirst && !found.empty())
            return;
    }
}

// --- other objects ---

SceneObject* SceneObject::FindBelow(std::string_view name) const
{
    for (const auto& child : m_Children)
    {
        if (child->m_Name == name)
            return child.get();
        if (SceneObject* found = child->FindBelow(name))
            return found;
    }
    return nullptr;
}

SceneObject* SceneObject::FindBelowContaining(std::string_view text) const
{
    for (const auto& child : m_Children)
    {
        if (child->m_Name.find(text) != std::string::npos)
            return child.get();
        if (SceneObject* found = child->FindBelowContaining(text))
            return found;
    }
    return nullptr;
}

std::vector<SceneObject*> SceneObject::FindAllBelowContaining(std::string_view text) const
{
    std::vector<SceneObject*> found;
    for (const auto& child : m_Children)
    {
        if (child->m_Name.find(text) != std::string::npos)
        {
            found.push_back(child.get());
            // Nothing below a match is searched: for "Slot", a child Slot1 is returned but its own
            // child SlotIcon is not.
            continue;
        }
        const auto below = child->FindAllBelowContaining(text);
        found.insert(found.end(), below.begin(), below.end());
    }
    return found;
}

// Follows one name per level: "Panel/Title" finds the child Panel, then its child Title. An empty
// path returns this object. Only the first child of each name is tried, so a later sibling of the
// same name is never reached.
SceneObject* SceneObject::FindPath(std::string_view path) const
{
    const SceneObject* object = this;
    while (object && !path.empty())
    {
        const size_t end = std::min(path.find('/'), path.size());
        const auto child =
            std::ranges::find(object->m_Children, path.substr(0, end),
                              [](const auto& each) -> std::string_view { return each->m_Name; });
        object = child == object->m_Children.end() ? nullptr : child->get();
        path.remove_prefix(std::min(end + 1, path.size()));
    }
    return const_cast<SceneObject*>(object);
}

// Lists this object first and parents before their children.
std::vector<SceneObject*> SceneObject::Subtree(Search search)
{
    std::vector<SceneObject*> all;
    const auto collect = [&](const auto& self, SceneObject& object) -> void
    {
        if (search == Search::ActiveOnly && !object.m_IsActiveInTree)
            return;
        all.push_back(&object);
        for (const auto& child : object.m_Children)
            self(self, *child);
    };
    collect(collect, *this);
    return all;
}

bool SceneObject::IsSubtreeInUse() const
{
    return std::ranges::any_of(m_Components, [](const auto& each) { return each->IsInUse(); }) ||
           std::ranges::any_of(m_Children, [](const auto& each) { return each->IsSubtreeInUse(); });
}

// If the name matches but the path below it leads to nothing active, the search goes on among the
// children, so a later object of the same name can still match.
SceneObject* SceneObject::FindActive(std::string_view name, std::string_view pathBelow)
{
    if (!m_IsActiveInTree)
        return nullptr;
    if (m_Name == name)
        if (SceneObject* found = FindPath(pathBelow); found && found->m_IsActiveInTree)
            return found;
    for (const auto& child : m_Children)
        if (SceneObject* found = child->FindActive(name, pathBelow))
            return found;
    return nullptr;
}

// The first name may match an active object at any depth, not just a root; the rest is followed
// step by step. "/Canvas/Panel" searches for Canvas and then takes its child Panel.
SceneObject* SceneObject::Find(std::string_view path)
{
    while (path.starts_with('/'))
        path.remove_prefix(1);
    const size_t end = std::min(path.find('/'), path.size());
    const std::string_view first = path.substr(0, end);
    const std::string_view rest = path.substr(std::min(end + 1, path.size()));
    if (first.empty())
        return nullptr;

    for (const auto& scene : World::Get().m_Scenes)
        for (const auto& root : scene->m_Roots)
            if (SceneObject* found = root->FindActive(first, rest))
                return found;
    return nullptr;
}

// --- messages ---

void SceneObject::Send(std::string_view method, std::span<const Value> arguments) const
{
    // Components() returns a copy of the list, so a method that adds components doesn't disturb
    // the loop. The CallResult is dropped, so components without the method are simply passed
    // over.
    for (Component* component : Components())
        CallGuarded(m_Name + ": " + std::string(method),
                    [&] { component->Call(method, arguments); });
}

void SceneObject::SendUpward(std::string_view method, std::span<const Value> arguments) const
{
    for (const SceneObject* object = this; object; object = object->m_Parent)
        object->Send(method, arguments);
}

void SceneObject::SendDownward(std::string_view method, std::span<const Value> arguments) const
{
    Send(method, arguments);
    // The children are listed after this object's own components have been called, so children
    // added by those calls get the message too.
    for (SceneObject* child : Children())
        child->SendDownward(method, arguments);
}
}    // namespace engine
