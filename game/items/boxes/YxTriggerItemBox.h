// A box on the road. Whoever drives through it gets an item; it bursts, and comes back once the way
// is clear.
#pragma once

#include "game/triggers/YxTrigger.h"

#include <functional>

namespace game
{
class YxRoadPlane;

class YxTriggerItemBox : public YxTrigger
{
    COMPONENT(YxTriggerItemBox, YxTrigger)

public:
    // Where the box stands, if its scene says so.
    struct tagIncludedRoadInfo
    {
        RECORD(tagIncludedRoadInfo)

        engine::Handle<YxRoadPlane> roadPlane;
        int nRoadPlaneStep = 0;
    };

    const tagIncludedRoadInfo& IncludedRoadInfo() const { return m_includedRoadInfo; }
    void DeactiveItemBox();    // for a while
    void Enable(bool isOn);
    void TutorialGetItemBox(const YxVehicleBase& car) const;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    engine::Routine CoroutineRespawn();

    bool m_TirggerActive = true;    // it can be taken
    float m_RespawnTime = 1;        // seconds that it stays away at least
    std::vector<engine::Handle<engine::Renderer>> m_ArrayRenderer;    // none: its own
    std::vector<engine::Handle<engine::ParticleSystem>>
        m_ParticleSystems;    // fewer on weak devices
    tagIncludedRoadInfo m_includedRoadInfo;
};
}    // namespace game
