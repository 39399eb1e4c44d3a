// Tweens for any value with a getter and a setter: float, int, int64_t, 2D and 3D vectors, colours,
// rectangles, text. The start value is read when the tween first starts.
//
//     TweenValue(*this, [this] { return m_Gold; }, [this](int gold) { Show(gold); }, 500, 1.0f);
//     TweenProperty(light, &Light::Intensity, &Light::SetIntensity, 0, 0.5f);
//
// The getter and setter are only called while the target exists, so they may hold plain pointers to
// it.
#pragma once

#include "engine/math/Math.h"
#include "engine/tween/Tween.h"

#include <cmath>
#include <functional>

namespace engine
{
// All numeric tweens use this type. A double holds whole numbers up to 2^53 exactly.
using Numbers = glm::dvec4;
Tween TweenNumbers(Thing& target, std::function<Numbers()> get,
                   std::function<void(const Numbers&)> set, const Numbers& end, float seconds);

template <class T> Numbers ToNumbers(const T& value)
{
    if constexpr (std::is_arithmetic_v<T>)
        return {double(value), 0, 0, 0};
    else if constexpr (std::is_same_v<T, glm::vec2>)
        return {value.x, value.y, 0, 0};
    else if constexpr (std::is_same_v<T, glm::vec3>)
        return {value.x, value.y, value.z, 0};
    else if constexpr (std::is_same_v<T, Colour>)
        return {value.r, value.g, value.b, value.a};
    else
        return {value.x, value.y, value.width, value.height};
}

template <class T> T FromNumbers(const Numbers& numbers)
{
    if constexpr (std::is_integral_v<T>)
        return T(std::llround(numbers.x));
    else if constexpr (std::is_floating_point_v<T>)
        return T(numbers.x);
    else if constexpr (std::is_same_v<T, glm::vec2> || std::is_same_v<T, glm::vec3>)
        return T(numbers);
    else
        return {float(numbers.x), float(numbers.y), float(numbers.z), float(numbers.w)};
}

template <class Get, class Set, class T = std::decay_t<std::invoke_result_t<Get>>>
Tween TweenValue(Thing& target, Get get, Set set, const std::type_identity_t<T>& end, float seconds)
{
    return TweenNumbers(
        target, [get] { return ToNumbers<T>(get()); },
        [set](const Numbers& numbers) { set(FromNumbers<T>(numbers)); }, ToNumbers(end), seconds);
}

template <class Target, class Get, class Set,
          class T = std::decay_t<std::invoke_result_t<Get, Target&>>>
Tween TweenProperty(Target& target, Get get, Set set, const std::type_identity_t<T>& end,
                    float seconds)
{
    return TweenValue(
        target, [&target, get] { return T(std::invoke(get, target)); },
        [&target, set](const T& value) { std::invoke(set, target, value); }, end, seconds);
}

// The random characters to show in place of those that aren't revealed yet.
DESCRIBED_ENUM(Scramble, None, All, Uppercase, Lowercase, Digits, Custom)

struct TextReveal
{
    bool hasMarkup = false;    // if true, colour tags don't count as characters and appear whole
    Scramble scramble = Scramble::None;
    std::string characters = {};    // for Scramble::Custom
};

// Replaces the old text character by character. A relative tween appends instead.
Tween TweenText(Thing& target, std::function<std::string()> get,
                std::function<void(const std::string&)> set, std::string end, float seconds,
                TextReveal reveal = {});
}    // namespace engine
