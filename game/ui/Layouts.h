// Loads UI templates. Names may leave out the folder "UI_Prefabs".
#pragma once

#include "engine/object/Template.h"

namespace game
{
std::string PathOfLayout(const std::string& name);

// Logs and returns null if there is no such template.
engine::SceneObject* InstantiateLayout(const std::string& name, engine::SceneObject& parent);

inline engine::SceneObject* InstantiateLayout(const std::shared_ptr<engine::Template>& layout,
                                              engine::SceneObject& parent)
{
    return engine::Instantiate(layout, &parent);
}
}    // namespace game
