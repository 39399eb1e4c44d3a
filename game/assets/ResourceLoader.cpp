#include "game/assets/ResourceLoader.h"

#include "engine/audio/Sound.h"
#include "engine/base/Text.h"

using namespace engine;

namespace game
{
// Sounds are asked for as a package holds them: by their bare name, in any case.
static std::string PathOfSound(const std::string& name)
{
    const std::string folders[] = {"Sounds/", "Sounds/BGM/"};
    for (const std::string& folder : folders)
        if (Content::Find<Sound>(folder + name))
            return folder + name;
    for (const std::string& folder : folders)
        for (const std::string& path : Content::List(Sound::Kind(), folder))
            if (EqualsIgnoringCase(path, folder + name))
                return path;
    return name;
}

// The game holds no packages: whichever is asked for, the asset is one of its own.
std::shared_ptr<Asset> ResourceLoader::LoadAsset(const AssetKind& kind, const std::string& path,
                                                 std::string_view package, bool tellIfMissing)
{
    const bool isBareSound = &kind == &Sound::Kind() && path.find('/') == std::string::npos;
    return Content::Load(kind, isBareSound ? PathOfSound(path) : path, tellIfMissing);
}

SceneObject* ResourceLoader::Instantiate(const std::string& path, SceneObject* parent, Keep keep)
{
    return engine::Instantiate(Load<Template>(path), parent, keep);
}

SceneObject* ResourceLoader::Instantiate(const std::string& path, const std::string& package,
                                         SceneObject* parent, Keep keep)
{
    return engine::Instantiate(Load<Template>(path, package), parent, keep);
}

Routine ResourceLoader::InstantiateAsync(std::string path,
                                         std::function<void(SceneObject*)> onInstantiateComplete,
                                         std::optional<Handle<SceneObject>> parent)
{
    const auto place = [onInstantiateComplete, parent](std::shared_ptr<Template> source)
    {
        if (!onInstantiateComplete)
            return;
        SceneObject* const above = parent ? parent->Get() : nullptr;
        onInstantiateComplete(parent && !above ? nullptr : engine::Instantiate(source, above));
    };
    return LoadAsync<Template>(std::move(path), place);
}
}    // namespace game
