// What happens on a click or a change. Code adds callbacks; a template names methods:
//
//     "m_OnClick": "OnPressClose"    of the nearest component at or above that lists it
//     "m_OnClick": [ { "target": "Shop", "method": "Buy" }, "PlayChime" ]
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class ActionList
{
public:
    struct Named
    {
        Handle<SceneObject> target;    // the search begins there; none: at the list's owner
        std::string method;
    };

    void Add(Callback<> action) { m_Callbacks.Add(std::move(action)); }
    void Set(Callback<> action);    // in place of all others
    bool Remove(const Callback<>& action) { return m_Callbacks.Remove(action); }
    void Clear();
    bool IsEmpty() const { return m_Named.empty() && m_Callbacks.IsEmpty(); }
    const std::vector<Named>& NamedActions() const { return m_Named; }

    // Tells of misspelt methods before anybody clicks; its owner must hang in its screen by now.
    void Check(const Component& owner) const;
    // The same for all lists at and below the root of a template that is a whole screen. What
    // nothing can carry out is left out.
    static void CheckAll(SceneObject& root, FieldReader& file);
    void Run(const Component& owner) const;

private:
    friend struct FieldKind<ActionList>;

    std::vector<Named> m_Named;
    CallbackList<> m_Callbacks;
};

template <> struct FieldKind<ActionList>
{
    static bool Read(const Json& json, ActionList& field, FieldReader& reader);
    static void Write(JsonWriter& json, const ActionList& field);
    static void Copy(ActionList& to, const ActionList& from, const CopyMap& copies);
};

// Lets handlers ask which control of a kind runs its list: Toggle::Current().
template <class Control> class RaisesActions
{
public:
    static Control* Current() { return s_Current; }    // none outside a handler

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
