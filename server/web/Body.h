// The JSON object of a request. Reading a member that is missing or has the wrong type throws a
// Refusal.
#pragma once

#include "engine/reflect/Json.h"

#include <limits>

namespace server
{
class Body
{
public:
    Body(engine::Json json, std::string_view cipherKey) : m_Json(std::move(json)), m_Key(cipherKey)
    {
    }

    std::string Text(std::string_view name) const;
    std::string TextOrEmpty(std::string_view name) const;
    bool Flag(std::string_view name) const;

    // Numbers are non-negative integers, and can be sent as decimal text.
    template <class T = int64_t>
    T Number(std::string_view name, T max = std::numeric_limits<T>::max()) const
    {
        return T(ToNumber(m_Json[name], uint64_t(max)));
    }
    // Like Number, but also accepts -1, which clients send for unknown values.
    int32_t NumberOrUnknown(std::string_view name, int32_t max) const
    {
        return m_Json[name].Write() == "-1" ? -1 : Number(name, max);
    }
    std::vector<int64_t> Numbers(std::string_view name, size_t maxItems) const;
    std::vector<Body> Objects(std::string_view name, size_t maxItems) const;

    // Decrypts a member that is encrypted individually.
    std::string DecryptText(std::string_view name) const;
    template <class T = int64_t> T DecryptNumber(std::string_view name) const
    {
        return T(ToNumber(DecryptText(name), uint64_t(std::numeric_limits<T>::max())));
    }

private:
    static uint64_t ToNumber(const engine::Json& value, uint64_t max);
    static uint64_t ToNumber(const std::string& text, uint64_t max);
    std::vector<engine::Json> List(std::string_view name, size_t maxItems) const;

    engine::Json m_Json;
    std::string m_Key;
};
}    // namespace server
