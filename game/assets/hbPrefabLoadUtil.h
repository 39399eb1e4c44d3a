// Creates copies of UI and tutorial templates, which the asset manager loads. Logs and returns null
// if a template is missing.
#pragma once

#include "engine/object/Template.h"

namespace game::hbPrefabLoadUtil
{
engine::SceneObject* PrefabLoad(engine::SceneObject* parent, const std::string& name);
engine::SceneObject* TutorialLoad(engine::SceneObject* parent, const std::string& name);

// The copy has its parent's rotation, and the template's position and scale.
engine::SceneObject* InstantiatePrefab(engine::SceneObject* parent, const std::string& name,
                                       const std::shared_ptr<engine::Template>& source);

// Releases unused assets, and resets the model factory's count of karts.
void ClearCache();
}    // namespace game::hbPrefabLoadUtil
