// The templates of the interface lie in "UI_Prefabs", where a bare name finds them, too.
#pragma once

#include "engine/object/Template.h"

namespace game
{
std::string PathOfLayout(const std::string& name);

// None, after one line in the log, if there is no such template.
engine::SceneObject* InstantiateLayout(const std::string& name, engine::SceneObject& parent);

inline engine::SceneObject* InstantiateLayout(const std::shared_ptr<engine::Template>& layout,
                                              engine::SceneObject& parent)
{
    return engine::Instantiate(layout, &parent);
}
}    // namespace game
