// A play of light around a kart that tells its body's level. Add one to the car for each showing:
// it takes itself away with its effect.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbVehicleAurora : public engine::Component
{
    COMPONENT(HbVehicleAurora, engine::Component)

public:
    static constexpr int AURORA_MAXCOUNT = 9;    // higher levels look the same

    // Levels below 2 have none. It stays until it is stopped, or for five seconds.
    void Play(int bodyLevel, engine::SceneObject& parent, bool isOnce = false);
    void PlayOnce(int bodyLevel, engine::SceneObject& parent) { Play(bodyLevel, parent, true); }
    void Stop();

    static engine::SceneObject* InstantiateAurora(const std::string& path);    // none if missing

private:
    engine::Routine Begin(bool isOnce);
    engine::Routine End();

    engine::Handle<engine::SceneObject> m_RootAurora;
    bool m_IsEnding = false;
};
}    // namespace game
