/*
 * Duplicates object trees and places the copies in a scene. CopyTree first builds the objects and
 * components and enters each original with its copy in a CopyMap, then copies fields, with the map
 * redirecting references between originals. The finished tree is detached, so no activation hook
 * runs until AddToScene attaches it and calls RefreshActive. The Instantiate overloads set the
 * placement before that, so hooks find the copy already in position.
 */
#include "engine/object/Copy.h"

#include "engine/object/Template.h"

namespace engine
{
namespace
{
// Counts objects and components together to size the CopyMap: an object with two components and
// one bare child gives 3 + 1 = 4.
size_t CountThings(const SceneObject& object)
{
    size_t count = 1 + object.Components().size();
    for (size_t i = 0; i < object.ChildCount(); ++i)
        count += CountThings(object.Child(i));
    return count;
}
}    // namespace

void CopyFields(const Component& source, Component& copy, const CopyMap& copies)
{
    // Fields are located from the self pointer of the class that lists them, so both pointers are
    // fetched again for each base. Only the source's chain is walked, which is why both components
    // must have the same class.
    for (const ClassInfo* info = &source.Class(); info; info = info->Base())
    {
        void* const to = info->SelfPointerTo(copy);
        void* const from = info->SelfPointerTo(const_cast<Component&>(source));
        for (const Field& field : info->Fields())
            field.type->Copy(field.locate(to), field.locate(from), copies);
    }
}

// Creates all objects and components before it copies fields, as these may refer to any of them.
std::unique_ptr<SceneObject> CopyTree(const SceneObject& source)
{
    CopyMap copies;
    copies.Reserve(CountThings(source));
    std::vector<std::pair<const Component*, Component*>> components;

    const auto copyObject = [&](const auto& self,
                                const SceneObject& original) -> std::unique_ptr<SceneObject>
    {
        std::unique_ptr<SceneObject> copy = SceneObject::CreateOriginal(original.m_Name);
        copies.Add(original, *copy);
        copy->m_Layer = original.m_Layer;
        copy->m_IsStatic = original.m_IsStatic;
        copy->m_IsActive = original.m_IsActive;
        copy->SetLocalPosition(original.LocalPosition());
        copy->SetLocalRotation(original.LocalRotation());
        copy->SetLocalScale(original.LocalScale());
        for (const auto& component : original.m_Components)
        {
            Component& added = copy->AddWithoutHooks(component->Class());
            added.m_IsEnabled = component->m_IsEnabled;
            copies.Add(*component, added);
            components.emplace_back(component.get(), &added);
        }
        for (const auto& child : original.m_Children)
            copy->AddChild(self(self, *child));
        return copy;
    };
    std::unique_ptr<SceneObject> root = copyObject(copyObject, source);
    for (const auto& [from, to] : components)
    {
        CopyFields(*from, *to, copies);
        // Components later in the list exist by now, but their fields aren't copied yet, so
        // OnCopied can't rely on their values.
        to->OnCopied(*from);
    }
    return root;
}

SceneObject* AddToScene(std::unique_ptr<SceneObject> copy, SceneObject* parent)
{
    SceneObject* const placed = copy.get();
    if (parent)
        parent->AddChild(std::move(copy));
    else
        World::Get().ActiveScene().Add(std::move(copy));
    placed->RefreshActive();
    return placed;
}

SceneObject* Instantiate(const SceneObject* source, SceneObject* parent, Keep keep)
{
    if (!source)
        return nullptr;
    std::unique_ptr<SceneObject> copy = CopyTree(*source);
    // Converts the source's world placement into the parent's space: a source at world x = 16 gets
    // local x = 3 under an unrotated parent at x = 10 with scale 2.
    if (keep == Keep::WorldPlacement && parent)
    {
        copy->SetLocalPosition(parent->PointToLocal(source->Position()));
        copy->SetLocalRotation(glm::conjugate(parent->Rotation()) * source->Rotation());
        copy->SetLocalScale(parent->ScaleToLocal(source->WorldScale()));
    }
    return AddToScene(std::move(copy), parent);
}

// Position and rotation are world values even if there is a parent, while the scale stays the
// source's local one.
SceneObject* Instantiate(const SceneObject* source, const glm::vec3& position,
                         const glm::quat& rotation, SceneObject* parent)
{
    if (!source)
        return nullptr;
    std::unique_ptr<SceneObject> copy = CopyTree(*source);
    copy->SetLocalPosition(parent ? parent->PointToLocal(position) : position);
    copy->SetLocalRotation(parent ? glm::conjugate(parent->Rotation()) * rotation : rotation);
    return AddToScene(std::move(copy), parent);
}

SceneObject* Instantiate(const std::shared_ptr<Template>& source, SceneObject* parent, Keep keep)
{
    return source ? Instantiate(&source->Root(), parent, keep) : nullptr;
}

SceneObject* Instantiate(const std::shared_ptr<Template>& source, const glm::vec3& position,
                         const glm::quat& rotation, SceneObject* parent)
{
    return source ? Instantiate(&source->Root(), position, rotation, parent) : nullptr;
}
}    // namespace engine
