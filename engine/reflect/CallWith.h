// Calls a function with arguments of type Value.
#pragma once

#include "engine/reflect/ClassInfo.h"

#include <tuple>

namespace engine
{
template <class Parameter> auto Unbox(const Value& value)
{
    using Plain = std::remove_cvref_t<Parameter>;
    if constexpr (std::is_base_of_v<Thing, Plain>)
    {
        std::optional<Plain*> thing = value.Find<Plain*>();
        return thing && *thing ? thing : std::nullopt;
    }
    else
        return value.Find<Plain>();
}

template <class Parameter, class Unboxed> auto& PassUnboxed(Unboxed& unboxed)
{
    if constexpr (std::is_base_of_v<Thing, std::remove_cvref_t<Parameter>>)
        return *unboxed;
    else
        return unboxed;
}

// Converts the values to the parameter types and calls the function. Parameters that are references
// to a Thing reject null.
template <class... Parameters, class Call>
CallResult CallWith(std::span<const Value> values, Call&& call)
{
    if (values.size() != sizeof...(Parameters))
        return CallResult::WrongCount;
    return [&]<size_t... I>(std::index_sequence<I...>)
    {
        [[maybe_unused]] auto unboxed = std::make_tuple(Unbox<Parameters>(values[I])...);
        if (!(std::get<I>(unboxed).has_value() && ...))
            return CallResult::WrongArgument;
        call(PassUnboxed<Parameters>(*std::get<I>(unboxed))...);
        return CallResult::Done;
    }
    (std::index_sequence_for<Parameters...>());
}
}    // namespace engine
