/*
 * Reads the presets from a configuration file into a map, which callers then query by eKey. Load
 * passes each record's text through ParseKey, so the map holds only keys from None to Max.
 */
#include "game/showroom/CameraTransformConfig.h"

#include "engine/object/Configuration.h"
#include "game/assets/ResourceLoader.h"

namespace game
{
CameraTransformConfig CameraTransformConfig::Load(const std::string& name)
{
    CameraTransformConfig config;
    const auto file = ResourceLoader::Load<engine::Configuration<TransformConfigInfo>>(name);
    if (!file)
        return config;
    for (const auto& [text, preset] : file->Records())
    {
        if (text.empty())
            continue;
        const std::optional<eKey> key = ParseKey(text);
        // emplace keeps the first preset of a key. A name and a number for the same eKey count as
        // duplicates, such as "Default" and "1".
        if (!key || !config._transinfoDictionary.emplace(*key, preset).second)
            engine::Warn(name + ": " + text + (key ? " is listed twice" : " isn't a preset") +
                         ", so it is skipped");
    }
    return config;
}

std::optional<CameraTransformConfig::eKey> CameraTransformConfig::ParseKey(std::string_view text)
{
    const std::optional<eKey> key = engine::ParseEnum<eKey>(text);
    // A number can lie outside the enum, hence the range check. An empty key compares as less than
    // None, so it gives nullopt too.
    return key >= eKey::None && key <= eKey::Max ? key : std::nullopt;
}

const TransformConfigInfo* CameraTransformConfig::GetTransInfo(eKey key) const
{
    const auto found = _transinfoDictionary.find(key);
    return found == _transinfoDictionary.end() ? nullptr : &found->second;
}
}    // namespace game
