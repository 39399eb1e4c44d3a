// A mine that blinks for as long as its idle clip lasts. It hits the first unguarded opponent who
// drives into it. If nobody does, it explodes when the clip ends, and in team races hits the
// opponents nearby.
#pragma once

#include "game/patterns/Steps.h"
#include "game/patterns/families/RoadTrap.h"

namespace engine
{
class Renderer;
}

namespace game
{
class YxPatternMoneyBomb_Throw : public RoadTrap
{
    COMPONENT(YxPatternMoneyBomb_Throw, RoadTrap)

public:
    void OnStop() override;    // explodes, unless it has already exploded or hasn't appeared yet

protected:
    void Begin() override;
    engine::Routine THROW_STATE() override;
    engine::Routine WAIT_STATE() override;
    engine::Routine DISAPEAR_STATE() override;    // goes off by itself, and hits opponents nearby
    engine::Routine ACTIVATE_STATE() override;    // shows the explosion
    Exemptions HitExemptions() const override { return {.mates = true, .guarded = true}; }
    YxVehicleEvent::Type HitAnimationEvent() const override
    {
        return YxVehicleEvent::Type::ITEM_ANI_MISSILE_HIT1;
    }
    void Spring(YxVehicleBase& car) override;

private:
    enum Effect : size_t
    {
        Explosion,
        Fuse,
        Glitter,
        EffectCount
    };

    bool IsComplete() const;    // checks the template and logs what it lacks
    void ShowArmed(bool shown) const;

    std::string m_AnimFall = "MoneyBombFallB1";
    std::string m_AnimWait = "MoneyBombIdleB1";
    Effects m_ObjEffect;    // indexed by Effect
    engine::Handle<engine::SceneObject> m_ObjMoneyMesh;
    engine::Handle<engine::Renderer> m_ObjMoneyRenderer;    // the part that blinks
};
}    // namespace game
