// A mine that blinks for as long as its idle clip lasts. It strikes the first opponent who drives
// into it; if none comes, it goes off by itself and strikes those who are near.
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
    void OnStop() override;    // it goes off, unless it has already

protected:
    void Begin() override;
    engine::Routine THROW_STATE() override;
    engine::Routine WAIT_STATE() override;
    engine::Routine DISAPEAR_STATE() override;    // the blast of a mine that nobody has touched
    engine::Routine ACTIVATE_STATE() override;    // the explosion, either way
    Spared Spares() const override { return {.mates = true, .guarded = true}; }
    YxVehicleEvent::Type HitLook() const override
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

    bool IsWhole() const;    // its template; if not, a line in the log says what it lacks
    void ShowArmed(bool shown) const;

    std::string m_AnimFall = "MoneyBombFallB1";
    std::string m_AnimWait = "MoneyBombIdleB1";
    Effects m_ObjEffect;    // by Effect
    engine::Handle<engine::SceneObject> m_ObjMoneyMesh;
    engine::Handle<engine::Renderer> m_ObjMoneyRenderer;    // the part that blinks
};
}    // namespace game
