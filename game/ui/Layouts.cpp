#include "game/ui/Layouts.h"

#include "game/assets/ResourceLoader.h"

namespace game
{
engine::SceneObject* InstantiateLayout(const std::string& name, engine::SceneObject& parent)
{
    const std::string inFolder = "UI_Prefabs/" + name;
    const bool isInFolder = engine::Content::Find<engine::Template>(inFolder) != nullptr;
    return ResourceLoader::Instantiate(isInFolder ? inFolder : name, &parent);
}
}    // namespace game
