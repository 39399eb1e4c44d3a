// Whether a piece of scenery is visible. Unused in races.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbCullingObj : public engine::Component
{
    COMPONENT(HbCullingObj, engine::Component)

public:
    bool IsVisible() const { return m_bVisible; }
    void SetVisible(bool visible) { m_bVisible = visible; }

private:
    bool m_bVisible = false;
};
}    // namespace game
