// A JSON file of named records, which keep their order: { "Network": { "LogConsole": true }, ... }.
// If a name occurs twice, the later record counts. Unknown fields and values of the wrong type are
// logged and ignored.
#pragma once

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/ContentSource.h"
#include "engine/reflect/Describe.h"

namespace engine
{
template <Record T> class Configuration : public Asset
{
public:
    const std::vector<std::pair<std::string, T>>& Records() const { return m_Records; }

    const T* Find(std::string_view key) const
    {
        const auto found = std::ranges::find(m_Records, key, &std::pair<std::string, T>::first);
        return key.empty() || found == m_Records.end() ? nullptr : &found->second;
    }

    static const AssetKind& Kind()
    {
        static const AssetKind kind{"configuration", {".json"}, &Read};
        return kind;
    }

private:
    struct StrictReader : PlainReader
    {
        using PlainReader::PlainReader;
        bool IsLenient() const override { return false; }
    };

    static std::shared_ptr<Asset> Read(const std::string& path)
    {
        const std::optional<Json> json = Json::Parse(ReadContentFile(path).value_or(""), path);
        if (!json)
            return nullptr;
        const auto configuration = std::make_shared<Configuration>();
        for (const auto& [key, value] : json->Members())
        {
            StrictReader reader(path + ": " + key);
            T& record = configuration->m_Records.emplace_back(key, T()).second;
            if (!FieldTraits<T>::Read(value, record, reader))
                reader.ReportProblem("expected an object, the defaults are used");
        }
        return configuration;
    }

    std::vector<std::pair<std::string, T>> m_Records;
};
}    // namespace engine
