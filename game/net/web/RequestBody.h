// Builds the JSON object of a request. Members keep the order in which they are added:
//
//     RequestBody(key).Encrypted("shop_index", 7).Add("nick_name", "Fox").Text()
#pragma once

#include "engine/reflect/Describe.h"
#include "game/protocol/web/Encrypt.h"

namespace game::YxNetwork
{
class RequestBody
{
public:
    explicit RequestBody(std::string cipherKey) : m_Key(std::move(cipherKey))
    {
        m_Json.BeginObject();
    }

    template <class T> RequestBody& Add(std::string_view name, const T& value)
    {
        engine::FieldTraits<T>::Write(m_Json.Member(name), value);
        return *this;
    }
    RequestBody& Add(std::string_view name, const char* text)
    {
        return Add(name, std::string(text));
    }

    RequestBody& Encrypted(std::string_view name, std::string_view text)
    {
        return Add(name, Encrypt::Encode(text, m_Key));
    }
    RequestBody& Encrypted(std::string_view name, int64_t number)
    {
        return Encrypted(name, std::to_string(number));
    }

    // Call this once, at the end.
    std::string Text()
    {
        m_Json.EndObject();
        return m_Json.Text();
    }

private:
    std::string m_Key;
    engine::JsonWriter m_Json;
};
}    // namespace game::YxNetwork
