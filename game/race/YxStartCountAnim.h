// Scenery that plays a clip when the countdown begins: start lights, a gate.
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
    engine::Handle<engine::SceneObject> m_CountObject;    // with all below it; none: its own
    std::string m_CountAnimation;                         // empty: what plays there stops
};
}    // namespace game
