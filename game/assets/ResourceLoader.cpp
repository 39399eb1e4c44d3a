#include "game/assets/ResourceLoader.h"

using namespace engine;

namespace game
{
// The game holds no packages: whichever is asked for, the asset is one of its own.
std::shared_ptr<Asset> ResourceLoader::LoadAsset(const AssetKind& kind, const std::string& path,
                                                 std::string_view package, bool tellIfMissing)
{
    return Content::Load(kind, path, tellIfMissing);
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
