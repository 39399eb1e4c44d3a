// A helper for scripts, which can't inspect a race. Once per race, it logs the names of all nodes
// in the player's kart: body, parts and driver.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class OwnKartReport : public engine::Component
{
    COMPONENT(OwnKartReport, engine::Component)

protected:
    void Frame(float seconds) override;

private:
    engine::Handle<engine::SceneObject> m_ReportedKart;
};
}    // namespace game
