// For layouts that are seen both in a race and outside: hides, once, what doesn't belong there.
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
    std::vector<engine::Handle<engine::SceneObject>> m_UnActiveObject;       // in a race
    std::vector<engine::Handle<engine::SceneObject>> m_UnActiveObjectOut;    // outside
};
}    // namespace game
