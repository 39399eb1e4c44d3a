/*
 * Copies the prepared settings into the sky once, on creation, and then disables itself.
 */
#include "game/render/lights/CustomLightProbe.h"

#include "engine/object/World.h"

namespace game
{
DESCRIBE(CustomLightProbe, _lightProbes)

void CustomLightProbe::OnCreate()
{
    if (_lightProbes)
    {
        // A scene without a sky gets one on this object.
        auto* const sky = engine::World::Get().FindComponent<engine::Sky>();
        (sky ? *sky : Object().Add<engine::Sky>()).Change() = _lightProbes->Change();
    }
    SetEnabled(false);
}
}    // namespace game
