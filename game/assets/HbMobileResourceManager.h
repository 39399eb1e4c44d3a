// Finds content by its name within the folder of its type. Missing content isn't logged.
#pragma once

#include "engine/audio/Sound.h"
#include "engine/content/Content.h"
#include "engine/object/Template.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"

namespace game::HbMobileResourceManager
{
inline std::shared_ptr<engine::Template> GetObject(const std::string& path)
{
    return engine::Content::Find<engine::Template>("Prefabs/" + path);
}

inline std::shared_ptr<engine::Texture> GetTexture(const std::string& path)
{
    return engine::Content::Find<engine::Texture>("Textures/" + path);
}

inline std::shared_ptr<engine::Material> GetMaterial(const std::string& path)
{
    return engine::Content::Find<engine::Material>("Materials/" + path);
}

inline std::shared_ptr<engine::Sound> GetAudioSource(const std::string& path)
{
    return engine::Content::Find<engine::Sound>("Sound/" + path);
}

inline std::vector<std::shared_ptr<engine::Sound>> GetAudioSources(const std::string& folder)
{
    std::vector<std::shared_ptr<engine::Sound>> sounds;
    for (const std::string& name : engine::Content::List(engine::Sound::Kind(), "Sound/" + folder))
        if (auto sound = engine::Content::Find<engine::Sound>(name))
            sounds.push_back(std::move(sound));
    return sounds;
}

// Returns a name for Material::SetShader, because materials refer to shaders by name.
inline std::string GetShader(const std::string& path)
{
    return "Shaders/" + path;
}
}    // namespace game::HbMobileResourceManager
