// Scenery that plays a clip when the countdown starts, such as start lights or a gate.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxStartCountAnim : public engine::Component
{
    COMPONENT(YxStartCountAnim, engine::Component)

public:
    void OnStartCount();

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    // The clip plays in the whole subtree of m_CountObject. If m_CountObject is null, the
    // component's own object is used.
    engine::Handle<engine::SceneObject> m_CountObject;
    std::string m_CountAnimation;    // if empty, the countdown stops the subtree's clips
};
}    // namespace game
