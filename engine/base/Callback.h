// Functions bound to the object that they belong to, so that they can be taken out of a list again.
#pragma once

#include "engine/base/Log.h"
#include "engine/base/Thing.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace engine
{
// The bytes of a pointer to a member function: two are the same function exactly if these are
// equal.
struct MemberKey
{
    std::array<std::byte, 16> bytes{};

    MemberKey() = default;
    template <class Function, class Owner> explicit MemberKey(Function Owner::*function)
    {
        static_assert(sizeof function <= sizeof bytes);
        std::memcpy(bytes.data(), &function, sizeof function);
    }
    bool operator==(const MemberKey&) const = default;
};

// Differs from every object's address and from all that it gave before.
inline const void* NewIdentity()
{
    static uintptr_t last = 0;
    return reinterpret_cast<const void*>(++last);
}

template <class... Arguments> class Callback
{
public:
    Callback() = default;

    template <class Owner, class Base, class... Parameters>
    requires std::is_base_of_v<Base, Owner> Callback(Owner* owner,
                                                     void (Base::*function)(Parameters...))
        : m_Object(owner),
          m_Function(function),
          m_Call([owner, function](Arguments... arguments) { (owner->*function)(arguments...); })
    {
        if constexpr (std::is_base_of_v<Thing, Owner>)
        {
            m_Owner = owner;
            m_HasOwner = true;
        }
    }

    // A function of nobody's; every copy is the same one.
    template <class Function>
    requires std::is_invocable_v<Function, Arguments...> &&
        (!std::is_same_v<std::decay_t<Function>, Callback>)Callback(Function function)
        : m_Call(std::move(function))
    {
        m_Object = NewIdentity();
    }

    explicit operator bool() const { return static_cast<bool>(m_Call); }
    bool IsAlive() const { return !m_HasOwner || m_Owner; }
    Thing* Owner() const { return m_Owner.Get(); }

    // Does nothing when the owner is gone.
    void operator()(Arguments... arguments) const
    {
        if (m_Call && IsAlive())
            m_Call(arguments...);
    }

    bool operator==(const Callback& other) const
    {
        return m_Object == other.m_Object && m_Function == other.m_Function &&
               m_Owner.Id() == other.m_Owner.Id();
    }

private:
    const void* m_Object = nullptr;
    MemberKey m_Function;
    Handle<Thing> m_Owner;
    bool m_HasOwner = false;
    std::function<void(Arguments...)> m_Call;
};

// Calls in the order in which they were added. A callback may stand in the list twice, and may
// remove itself or others while the list is called: who was removed meanwhile is passed over, who
// was added waits for the next call. An error in one ends only that one.
template <class... Arguments> class CallbackList
{
public:
    void Add(Callback<Arguments...> callback)
    {
        m_Entries.push_back(std::make_shared<Entry>(Entry{std::move(callback), false}));
    }

    // Takes out one occurrence; false if there is none.
    bool Remove(const Callback<Arguments...>& callback)
    {
        const auto found = std::ranges::find_if(m_Entries, [&](const auto& entry)
                                                { return entry->callback == callback; });
        if (found == m_Entries.end())
            return false;
        (*found)->isRemoved = true;
        m_Entries.erase(found);
        return true;
    }

    void Clear()
    {
        for (const auto& entry : m_Entries)
            entry->isRemoved = true;
        m_Entries.clear();
    }

    bool IsEmpty() const { return m_Entries.empty(); }
    size_t Count() const { return m_Entries.size(); }

    void operator()(Arguments... arguments) const
    {
        const auto entries = m_Entries;
        for (const auto& entry : entries)
            if (!entry->isRemoved)
                CallGuarded("callback", [&] { entry->callback(arguments...); });
    }

private:
    struct Entry
    {
        Callback<Arguments...> callback;
        bool isRemoved;
    };
    std::vector<std::shared_ptr<Entry>> m_Entries;
};
}    // namespace engine
