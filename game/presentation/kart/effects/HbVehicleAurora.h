// An aurora that shows the level of a kart's body. Add a new component each time, because it
// destroys itself when the effect ends.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbVehicleAurora : public engine::Component
{
    COMPONENT(HbVehicleAurora, engine::Component)

public:
    static constexpr int AURORA_MAXCOUNT = 9;    // higher levels show the aurora of this level

    // Does nothing for levels below 2. The effect lasts until Stop, or a few seconds if
    // `playsOnce`.
    void Play(int bodyLevel, engine::SceneObject& parent, bool playsOnce = false);
    void PlayOnce(int bodyLevel, engine::SceneObject& parent) { Play(bodyLevel, parent, true); }
    void Stop();

    static engine::SceneObject* InstantiateAurora(const std::string& path);    // null if missing

private:
    engine::Routine Begin(bool playsOnce);
    engine::Routine End();

    engine::Handle<engine::SceneObject> m_RootAurora;
    bool m_IsEnding = false;
};
}    // namespace game
