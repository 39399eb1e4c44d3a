// Callbacks that know the object they belong to, so that a list can find and remove them.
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
// The bytes of a pointer to a member function. Only compare them for the same object: functions of
// different classes can have equal bytes.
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

// Returns a unique value that never equals the address of an object.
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

    // Creates a callback without an owner. Only its copies are equal to it.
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

    // Does nothing if the owner has been destroyed.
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

// Calls its callbacks in the order in which they were added. A callback may be in the list twice.
// During a call, callbacks may remove and add others: removed ones are skipped, added ones wait for
// the next call. If a callback throws, the exception is logged and the rest still run.
template <class... Arguments> class CallbackList
{
public:
    void Add(Callback<Arguments...> callback)
    {
        m_Entries.push_back(std::make_shared<Entry>(Entry{std::move(callback), false}));
    }

    // Removes one occurrence. Returns false if there is none.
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
