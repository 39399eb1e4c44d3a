// Hides the objects that the current scene doesn't need, once at the start. For layouts that races
// share with other scenes.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxIngameUnActiveObj : public engine::Component
{
    COMPONENT(YxIngameUnActiveObj, engine::Component)

protected:
    void OnStart() override;

private:
    std::vector<engine::Handle<engine::SceneObject>> m_UnActiveObject;       // hidden in a race
    std::vector<engine::Handle<engine::SceneObject>> m_UnActiveObjectOut;    // hidden outside races
};
}    // namespace game
