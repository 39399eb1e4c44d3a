// Car and driver vanish, and a dragon flies in their place.
#pragma once

#include "game/patterns/families/Rush.h"

namespace game
{
class YxPatternDragonRush : public Rush
{
    COMPONENT(YxPatternDragonRush, Rush)

protected:
    Traits RushTraits() const override
    {
        return {.camera = eVehicleState::DRAGON, .hidesDriver = true};
    }
    bool IsComplete() const override;
    void Appear(YxVehicleBase& car) override;
    void Vanish() override;
    engine::Routine DISAPEAR_STATE() override;

private:
    static constexpr float m_PostChangeTime = 0.5f;    // seconds for the last cloud to fade

    engine::Handle<engine::SceneObject> m_MeshDragon;
    std::string m_AnimForward = "idle";
};
}    // namespace game
