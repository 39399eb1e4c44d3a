// Puts templates of the interface into the scene, by way of the asset manager. None, after a line
// in the log, for what is missing.
#pragma once

#include "engine/object/Template.h"

namespace game::hbPrefabLoadUtil
{
engine::SceneObject* PrefabLoad(engine::SceneObject* parent, const std::string& name);
engine::SceneObject* TutorialLoad(engine::SceneObject* parent, const std::string& name);

// The copy is turned as its parent is, and has the template's own position and scale.
engine::SceneObject* InstantiatePrefab(engine::SceneObject* parent, const std::string& name,
                                       const std::shared_ptr<engine::Template>& source);

// Lets go of the assets that nothing uses any more. The factory counts its karts anew from here.
void ClearCache();
}    // namespace game::hbPrefabLoadUtil
