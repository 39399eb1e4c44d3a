#include "game/assets/ResourceLoader.h"

namespace game
{
engine::SceneObject* ResourceLoader::Instantiate(const std::string& path,
                                                 engine::SceneObject* parent, engine::Keep keep)
{
    return engine::Instantiate(Load<engine::Template>(path), parent, keep);
}
}    // namespace game
