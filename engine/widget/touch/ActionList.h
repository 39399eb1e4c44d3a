// What happens on a click or a change. Code adds callbacks, and templates name methods:
//
//     "m_OnClick": "OnPressClose"
//     "m_OnClick": [ { "target": "Shop", "method": "Buy" }, "PlayChime" ]
//
// Methods must be named in DESCRIBE. They are searched for on the target, by default the list's own
// object, and then on its parents.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class ActionList
{
public:
    struct Named
    {
        // Where the search for the method begins; null: at the list's owner.
        Handle<SceneObject> target;
        std::string method;
    };

    void Add(Callback<> action) { m_Callbacks.Add(std::move(action)); }
    void Set(Callback<> action);    // replaces all others
    bool Remove(const Callback<>& action) { return m_Callbacks.Remove(action); }
    void Clear();
    bool IsEmpty() const { return m_NamedActions.empty() && m_Callbacks.IsEmpty(); }
    const std::vector<Named>& NamedActions() const { return m_NamedActions; }

    // Logs misspelt methods before anybody clicks. Call it once the owner is part of its screen.
    void Check(const Component& owner) const;
    // Reports and removes all actions in this subtree whose method isn't found. Use it only on
    // complete screens, because the method may be on a parent.
    static void RemoveUnresolved(SceneObject& root, FieldReader& file);
    void Run(const Component& owner) const;

private:
    friend struct FieldTraits<ActionList>;

    std::vector<Named> m_NamedActions;
    CallbackList<> m_Callbacks;
};

template <> struct FieldTraits<ActionList>
{
    static bool Read(const Json& json, ActionList& field, FieldReader& reader);
    static void Write(JsonWriter& json, const ActionList& field);
    static void Copy(ActionList& to, const ActionList& from, const CopyMap& copies);
};

// Lets callbacks find out which control has called them: Toggle::Current().
template <class Control> class ActionRaiser
{
public:
    static Control* Current() { return s_Current; }    // null outside handlers

protected:
    void Raise(const ActionList& actions)
    {
        Control* const self = static_cast<Control*>(this);
        Control* const outer = std::exchange(s_Current, self);
        actions.Run(*self);
        s_Current = outer;
    }

private:
    static inline Control* s_Current = nullptr;
};
}    // namespace engine
