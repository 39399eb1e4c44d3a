// Base of scene objects and components: they may be destroyed while others still refer to them.
#pragma once

#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace engine
{
class Thing;

// Records whether a thing still exists. Outlives the thing for as long as handles refer to it.
struct Life
{
    int32_t id = 0;
    bool isAlive = true;
    uint32_t handles = 0;
    uint32_t keepAliveCount = 0;
};

class Thing
{
public:
    Thing();
    virtual ~Thing();
    Thing(const Thing&) = delete;
    Thing& operator=(const Thing&) = delete;

    // Never 0, constant, and never reused in this process.
    int32_t InstanceId() const { return m_Life->id; }

protected:
    // Makes all handles null, although the memory still exists.
    void Die() { m_Life->isAlive = false; }
    bool IsDead() const { return !m_Life->isAlive; }
    // True while a routine is inside one of the thing's functions, so its memory must be kept even
    // if it is dead.
    bool IsInUse() const { return m_Life->keepAliveCount > 0; }

private:
    template <class T> friend class Handle;
    friend class KeepAlive;

    Life* m_Life;
};

// Thrown when a null handle is dereferenced. Ends only the hook or routine that dereferenced it.
class NullHandleError : public std::logic_error
{
public:
    NullHandleError() : std::logic_error("used an object or component that is null or destroyed") {}
};

// Refers to a thing, and becomes null when the thing is destroyed. Comparing and hashing still work
// afterwards.
template <class T> class Handle
{
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* target) : m_Target(target), m_Life(target ? LifeOf(*target) : nullptr) { Hold(); }
    Handle(T& target) : Handle(&target) {}
    Handle(const Handle& other) : m_Target(other.m_Target), m_Life(other.m_Life) { Hold(); }
    Handle(Handle&& other) noexcept
        : m_Target(std::exchange(other.m_Target, nullptr)),
          m_Life(std::exchange(other.m_Life, nullptr))
    {
    }
    template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Handle(const Handle<U>& other)
        : m_Target(other.m_Target), m_Life(other.m_Life)
    {
        Hold();
    }
    ~Handle() { Release(); }

    Handle& operator=(Handle other) noexcept
    {
        std::swap(m_Target, other.m_Target);
        std::swap(m_Life, other.m_Life);
        return *this;
    }

    // Null if the thing has been destroyed. Don't keep the pointer beyond the current call.
    T* Get() const { return m_Life && m_Life->isAlive ? m_Target : nullptr; }
    explicit operator bool() const { return m_Life && m_Life->isAlive; }

    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (T* target = Get())
            return *target;
        throw NullHandleError();
    }

    // The thing's instance id, even after the thing was destroyed. 0 for a handle that is unset or
    // was set to null.
    int32_t Id() const { return m_Life ? m_Life->id : 0; }

    template <class U> bool operator==(const Handle<U>& other) const { return Id() == other.Id(); }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return !*this; }
    bool operator<(const Handle& other) const { return Id() < other.Id(); }

private:
    template <class U> friend class Handle;

    static Life* LifeOf(const Thing& thing) { return thing.m_Life; }

    void Hold()
    {
        if (m_Life)
            ++m_Life->handles;
    }
    void Release()
    {
        if (m_Life && --m_Life->handles == 0 && !m_Life->isAlive)
            delete m_Life;
    }

    T* m_Target = nullptr;
    Life* m_Life = nullptr;
};

// Prevents a thing's memory from being freed while a routine is inside one of its functions.
class KeepAlive
{
public:
    KeepAlive() = default;
    explicit KeepAlive(const Thing& thing) : m_Life(thing.m_Life)
    {
        ++m_Life->handles;
        ++m_Life->keepAliveCount;
    }
    ~KeepAlive()
    {
        if (!m_Life)
            return;
        --m_Life->keepAliveCount;
        if (--m_Life->handles == 0)
            delete m_Life;
    }
    KeepAlive(const KeepAlive&) = delete;
    KeepAlive& operator=(const KeepAlive&) = delete;

private:
    Life* m_Life = nullptr;
};
}    // namespace engine

template <class T> struct std::hash<engine::Handle<T>>
{
    size_t operator()(const engine::Handle<T>& handle) const
    {
        return std::hash<int32_t>()(handle.Id());
    }
};
