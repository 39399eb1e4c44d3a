// A value of any type, for calls by name.
#pragma once

#include "engine/base/Thing.h"
#include "engine/math/Math.h"

#include <any>
#include <cstdint>
#include <optional>
#include <string>
#include <type_traits>
#include <variant>

namespace engine
{
// Holds one value of a type chosen at run time, so that callers can pass arguments and results
// without templates. The constructor folds related types into a few stored kinds, and Find
// reverses this by asking for a concrete type, with Get adding a default. Types without a kind of
// their own go into std::any and are found only under their exact type.
class Value
{
public:
    Value() = default;
    // The text must not be null, since a std::string is built from it.
    Value(const char* text) : m_Value(std::string(text)) {}

    // Numbers, flags, strings, vectors, colours, objects and components are stored as such; other
    // types as records.
    template <class T>
    requires(!std::is_same_v<std::decay_t<T>, Value>) Value(T&& value)
    {
        using Kind = std::decay_t<T>;
        // The first match wins, so bool must come before the integers, which include it. A short 7
        // is stored as int64_t 7, an enum as its number, and a double loses precision as a float.
        if constexpr (std::is_same_v<Kind, bool>)
            m_Value = value;
        else if constexpr (std::is_integral_v<Kind> || std::is_enum_v<Kind>)
            m_Value = static_cast<int64_t>(value);
        else if constexpr (std::is_floating_point_v<Kind>)
            m_Value = static_cast<float>(value);
        else if constexpr (std::is_convertible_v<T, std::string>)
            m_Value = std::string(std::forward<T>(value));
        else if constexpr (std::is_constructible_v<Handle<Thing>, T>)
            m_Value = Handle<Thing>(std::forward<T>(value));
        else if constexpr (std::is_same_v<Kind, glm::vec2> || std::is_same_v<Kind, glm::vec3> ||
                           std::is_same_v<Kind, glm::quat> || std::is_same_v<Kind, Colour>)
            m_Value = value;
        else
            m_Value = std::any(std::forward<T>(value));
    }

    // A stored null handle doesn't count as none.
    bool IsNone() const { return std::holds_alternative<std::monostate>(m_Value); }

    // The value if it has this type. Integers convert to floats, and an empty value to a null
    // object.
    template <class T> std::optional<T> Find() const;

    // Like Find, with a default for other types.
    template <class T> T Get(T defaultValue = {}) const
    {
        // When T is a handle or object pointer, an empty value gives null rather than the default,
        // because Find succeeds there.
        return Find<T>().value_or(std::move(defaultValue));
    }

private:
    // The first alternative is what a default-constructed Value holds.
    std::variant<std::monostate, bool, int64_t, float, std::string, glm::vec2, glm::vec3, glm::quat,
                 Colour, Handle<Thing>, std::any>
        m_Value;
};

// Has no Type, which sends Find to the std::any branch for types that are neither handles nor
// pointers to a Thing.
template <class T> struct HandleTarget
{
};
template <class T> struct HandleTarget<Handle<T>>
{
    using Type = T;
};
template <class T>
requires std::is_base_of_v<Thing, T>
struct HandleTarget<T*>
{
    using Type = T;
};

template <class T> std::optional<T> Value::Find() const
{
    if constexpr (std::is_same_v<T, Value>)
        return *this;
    else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::string> ||
                       std::is_same_v<T, glm::vec2> || std::is_same_v<T, glm::vec3> ||
                       std::is_same_v<T, glm::quat> || std::is_same_v<T, Colour>)
    {
        // Needs the exact kind: a stored integer 1 isn't found as a bool.
        if (const T* held = std::get_if<T>(&m_Value))
            return *held;
    }
    else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
    {
        // Floats aren't converted to integers, so 2.0f isn't found as an int.
        if (const int64_t* held = std::get_if<int64_t>(&m_Value))
            return static_cast<T>(*held);
    }
    else if constexpr (std::is_floating_point_v<T>)
    {
        if (const float* held = std::get_if<float>(&m_Value))
            return static_cast<T>(*held);
        if (const int64_t* held = std::get_if<int64_t>(&m_Value))
            return static_cast<T>(*held);
    }
    else if constexpr (requires { typename HandleTarget<T>::Type; })
    {
        if (IsNone())
            return T(nullptr);
        if (const Handle<Thing>* held = std::get_if<Handle<Thing>>(&m_Value))
        {
            // A null reference fits every target type, whereas an object of another class fails
            // the cast below and counts as not found.
            if (!*held)
                return T(nullptr);
            if (auto* target = dynamic_cast<typename HandleTarget<T>::Type*>(held->Get()))
                return T(target);
        }
    }
    else if (const std::any* held = std::get_if<std::any>(&m_Value))
    {
        if (const T* record = std::any_cast<T>(held))
            return *record;
    }
    return std::nullopt;
}
}    // namespace engine
