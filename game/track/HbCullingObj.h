// A visibility flag for scenery. Nothing reads it.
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
