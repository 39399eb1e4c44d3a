/*
 * Runs the methods that templates name, then the callbacks that code has added. A named action
 * stores no receiver: each run searches again from its target or the owner's object upwards, so
 * the result follows changes in the hierarchy. Check and RemoveUnresolved use the same search
 * ahead of time, the first to warn and the second to report and erase.
 */
#include "engine/widget/touch/ActionList.h"

#include "engine/object/NamedMethod.h"

namespace engine
{
// The nearest object wins, and on one object the first component that lists the method. A null
// start gives null.
static Component* FindReceiver(const std::string& method, const SceneObject* start)
{
    for (const SceneObject* object = start; object; object = object->Parent())
        for (Component* component : object->Components())
            if (NamedMethod(component->Class(), method))
                return component;
    return nullptr;
}

static const SceneObject* SearchStartOf(const ActionList::Named& action,
                                        const SceneObject& ownerObject)
{
    // Tests the id rather than the pointer, to tell a target that was never set from one that is
    // gone. The latter gives null instead of falling back to the owner, which might have a method
    // of the same name.
    return action.target.Id() != 0 ? action.target.Get() : &ownerObject;
}

static std::string MissingMethodMessage(const std::string& method, const SceneObject& start)
{
    return start.Name() + ": nothing at or above it lists " + method + ", the action does nothing";
}

// Null if the target is gone, or if no object has the method. Only a missing method is logged.
static Component* ReceiverOf(const ActionList::Named& action, const SceneObject& ownerObject)
{
    const SceneObject* const start = SearchStartOf(action, ownerObject);
    Component* const receiver = FindReceiver(action.method, start);
    if (start && !receiver)
        WarnOnce(MissingMethodMessage(action.method, *start));
    return receiver;
}

// Walks up the base classes too, so lists declared in a base class are found. Each field is
// located from the pointer to the class that declares it, hence SelfPointerTo.
static std::vector<ActionList*> ListsOn(const SceneObject& object)
{
    std::vector<ActionList*> lists;
    for (Component* component : object.Components())
        for (const ClassInfo* info = &component->Class(); info; info = info->Base())
            for (const Field& field : info->Fields())
                if (field.type == &FieldTypeOf<ActionList>())
                    lists.push_back(
                        static_cast<ActionList*>(field.locate(info->SelfPointerTo(*component))));
    return lists;
}

void ActionList::Set(Callback<> action)
{
    // Also drops the actions named by the template, not just callbacks.
    Clear();
    Add(std::move(action));
}

void ActionList::Clear()
{
    m_NamedActions.clear();
    m_Callbacks.Clear();
}

void ActionList::Check(const Component& owner) const
{
    // Called for its warning; the receiver isn't needed here.
    for (const Named& action : m_NamedActions)
        ReceiverOf(action, owner.Object());
}

void ActionList::RemoveUnresolved(SceneObject& root, FieldReader& file)
{
    for (const SceneObject* object : root.Subtree())
    {
        const auto isLost = [&](const Named& action)
        {
            const SceneObject* const start = SearchStartOf(action, *object);
            // An action whose target is gone is kept without a report, since there is no object to
            // search from.
            if (!start || FindReceiver(action.method, start))
                return false;
            file.ReportProblem(MissingMethodMessage(action.method, *start));
            return true;
        };
        for (ActionList* list : ListsOn(*object))
            std::erase_if(list->m_NamedActions, isLost);
    }
}

void ActionList::Run(const Component& owner) const
{
    // A handle, because an action may destroy the owner's object. The remaining named actions are
    // then skipped.
    const Handle<SceneObject> ownerObject = owner.Object();
    // Uses a copy, as an action may change the list.
    for (const Named& action : std::vector(m_NamedActions))
        if (Component* receiver = ownerObject ? ReceiverOf(action, *ownerObject) : nullptr)
            CallGuarded(action.method, [&] { receiver->Call(action.method); });
    m_Callbacks();
}

// Accepts a single entry or a list, and each entry may be a plain method name or an object.
// "OnPressClose" gives one action, null gives none. An entry without a method name makes the whole
// read fail.
bool FieldTraits<ActionList>::Read(const Json& json, ActionList& field, FieldReader& reader)
{
    // Creates all elements first, because they mustn't move: their targets are assigned later, by
    // reference.
    field.m_NamedActions.assign(json.IsList() ? json.Size() : json.IsNull() ? 0 : 1, {});
    for (size_t i = 0; i < field.m_NamedActions.size(); ++i)
    {
        const Json entry = json.IsList() ? json.At(i) : json;
        ActionList::Named& action = field.m_NamedActions[i];
        action.method = (entry.IsObject() ? entry["method"] : entry).Text();
        if (action.method.empty())
            return false;
        if (entry.Has("target"))
            FieldTraits<Handle<SceneObject>>::Read(entry["target"], action.target, reader);
    }
    return true;
}

void FieldTraits<ActionList>::Write(JsonWriter& json, const ActionList& field)
{
    json.BeginList();
    for (const ActionList::Named& action : field.m_NamedActions)
        json.Value(std::string_view(action.method));
    json.EndList();
}

// Callbacks added by code aren't copied.
void FieldTraits<ActionList>::Copy(ActionList& to, const ActionList& from, const CopyMap& copies)
{
    // This also copies the targets as they are in the source. The loop then sets each of them
    // again with the map of copies.
    to.m_NamedActions = from.m_NamedActions;
    for (size_t i = 0; i < to.m_NamedActions.size(); ++i)
        FieldTraits<Handle<SceneObject>>::Copy(to.m_NamedActions[i].target,
                                               from.m_NamedActions[i].target, copies);
}
}    // namespace engine
