/*
 * Resolves a template name and creates the layout under a parent.
 */
#include "game/ui/Layouts.h"

#include "game/assets/ResourceLoader.h"

namespace game
{
std::string PathOfLayout(const std::string& name)
{
    const std::string pathInFolder = "UI_Prefabs/" + name;
    // The folder takes precedence. If it has no match, the name is returned unchanged, even if
    // nothing exists there.
    return engine::Content::Find<engine::Template>(pathInFolder) ? pathInFolder : name;
}

engine::SceneObject* InstantiateLayout(const std::string& name, engine::SceneObject& parent)
{
    return ResourceLoader::Instantiate(PathOfLayout(name), &parent);
}
}    // namespace game
