// A helper for scripts, which can't see into a race: once in each, it logs the names of all nodes
// of the player's kart, and so of its body, its parts and its driver.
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
    engine::Handle<engine::SceneObject> m_Reported;
};
}    // namespace game
