/*
 * Performs a spin as one short pass. Spawn creates the pattern at the target and sets both cars,
 * Begin checks them, and ACTIVATE_STATE attacks, reports the result and moves on to DISAPEAR.
 */
#include "game/patterns/slipstream/HbPatternSlipstreamSpin.h"

#include "engine/object/Template.h"
#include "engine/particles/ParticleSystem.h"
#include "game/context/RaceLayers.h"
#include "game/core/logs/YxLog.h"
#include "game/core/scene/Layers.h"

namespace game
{
DESCRIBE(HbPatternSlipstreamSpin, m_Whirl)

void HbPatternSlipstreamSpin::Spawn(const Prefab& prefab, YxVehicleBase* user,
                                    YxVehicleBase* target)
{
    if (!user || !target)
        return;
    // A prefab without this component is refused before any object is created from it.
    if (prefab && !prefab->Root().Get(StaticClass()))
        return YxLog::Err("HbPatternSpin::Spawn Error!!");
    if (auto* const spin = CreateAt<HbPatternSlipstreamSpin>(prefab, target))
    {
        spin->SetFromVehicle(user);
        spin->SetTargetVehicle(target);
    }
}

void HbPatternSlipstreamSpin::Begin()
{
    Enter(FromVehicle() && TargetVehicle() ? State::ACTIVATE : State::DISAPEAR);
}

engine::Routine HbPatternSlipstreamSpin::ACTIVATE_STATE()
{
    AttachTargetVehicle(Object());
    ChangeLayer(Object(), m_LayerVehicle);
    // The attack comes before the test of m_IsShield_Defence_Block, which decides whether the
    // target gets the defence event or the user the success event.
    Attack(YxVehicleEvent::Type::ITEM_SLIPSTREAM_SPIN_HITTED);
    if (m_IsShield_Defence_Block)
        NotifyIfSimulated(TargetVehicle(), YxVehicleEvent::Type::ITEM_HIT_DEFENSE_EFFECT);
    else
    {
        NotifyIfSimulated(FromVehicle(), YxVehicleEvent::Type::ITEM_ANI_RESULT_SUCCESS1);
        // Detached, so that the whirl outlives this pattern, which leaves its active state a frame
        // later.
        DetachAndPlay(m_Whirl, TargetVehicle());
        co_await engine::NextFrame();
    }
    Enter(State::DISAPEAR);
}
}    // namespace game
