// A box on the road. It gives an item to a car that drives through it, bursts, and reappears after
// the car has left it.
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
    // Where the box is on the road, if the scene specifies it.
    struct tagIncludedRoadInfo
    {
        RECORD(tagIncludedRoadInfo)

        engine::Handle<YxRoadPlane> roadPlane;
        int nRoadPlaneStep = 0;
    };

    const tagIncludedRoadInfo& IncludedRoadInfo() const { return m_includedRoadInfo; }
    void DeactiveItemBox();    // hides the box until it respawns
    void Enable(bool isOn);
    void TutorialGetItemBox(const YxVehicleBase& car) const;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    engine::Routine CoroutineRespawn();

    bool m_TirggerActive = true;    // the box can be taken
    float m_RespawnTime = 1;        // minimum time until a taken box reappears, in seconds
    // Defaults to the box's own renderer.
    std::vector<engine::Handle<engine::Renderer>> m_ArrayRenderer;
    // These emit fewer particles below GraphicsQuality::High.
    std::vector<engine::Handle<engine::ParticleSystem>> m_ParticleSystems;
    tagIncludedRoadInfo m_includedRoadInfo;
};
}    // namespace game
