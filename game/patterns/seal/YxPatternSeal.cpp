/*
 * Runs one seal on one car as a chain of states: an intro clip, the lock itself, then an outro
 * clip, after which the pattern destroys itself. Spawn hands over the target, the duration and the
 * entry in the item's list, and Begin checks them before the first state. Each state waits through
 * SealSeconds and then enters the next one.
 */
#include "game/patterns/seal/YxPatternSeal.h"

#include "game/patterns/Steps.h"
#include "game/patterns/seal/YxItemSeal.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternSeal, m_ArrayAnimation)

// Waits in real time, which also passes during a pause, but only returns while the race is running.
static engine::Routine SealSeconds(float seconds)
{
    co_await engine::RealSeconds(seconds);
    co_await engine::PhysicsStep();
}

YxPatternSeal* YxPatternSeal::Spawn(const Prefab& prefab, YxVehicleBase& target,
                                    YxVehicleBase* user, YxItemSeal& item)
{
    if (target.m_Effects.m_OnItemEffectSeal)
        return nullptr;
    auto* const seal = CreateAt<YxPatternSeal>(prefab, &target);
    if (!seal)
        return nullptr;
    // Pass null as the target. Otherwise, a computer driver would waste a guard, which can't stop a
    // seal.
    seal->SetInfo(item, user, nullptr, {});
    seal->SetTargetVehicle(&target);
    seal->m_SealTime = item.m_SealTime;
    item.AddPattern(*seal);
    // The item may be gone by the time the seal ends, so the callback tests its handle before
    // using it.
    seal->OnEnd(
        [seal, owner = engine::Handle(&item)]
        {
            if (owner)
                owner->RemovePattern(*seal);
        });
    return seal;
}

void YxPatternSeal::Begin()
{
    if (!m_Animation)
        m_Animation = Object().GetInSubtree<engine::ClipPlayer>();
    // Outro is 2, so the list needs at least three clips. All checks come before the first state,
    // so a seal with a missing clip never locks the car.
    if (!TargetVehicle() ||
        !Needs(m_ArrayAnimation.size() > Outro, "three clips in m_ArrayAnimation") ||
        !std::ranges::all_of(m_ArrayAnimation,
                             [this](const auto& clip) { return NeedsClip(clip); }))
        return Leave();
    AttachTargetVehicle(Object());
    Enter(State::ACTIVATE_BEFORE);
}

engine::Routine YxPatternSeal::ACTIVATE_BEFORE_STATE()
{
    const float intro = Play(Intro);
    // The event carries the whole time until the lock ends: with a seal of 5 seconds and an intro
    // wait of 1, it is 6.
    TargetVehicle()->Notify(YxVehicleEvent::Type::ITEM_SEAL_UI_ANIMATION_START,
                            {m_SealTime + intro});
    co_await SealSeconds(intro);
    Enter(State::ACTIVATE);
}

engine::Routine YxPatternSeal::ACTIVATE_STATE()
{
    // The lock is a local of this coroutine, so it is kept throughout the wait below and needs no
    // explicit release.
    const engine::Hold lock = TargetVehicle()->m_Effects.m_OnItemEffectSeal.Take();
    TargetVehicle()->Notify(YxVehicleEvent::Type::ITEM_SEAL_START);
    Hitting(*this, *TargetVehicle());
    Play(Held, engine::ClipPlayer::StandardFade);
    co_await SealSeconds(m_SealTime);
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternSeal::DISAPEAR_STATE()
{
    if (YxVehicleBase* const car = TargetVehicle())
        car->Notify(YxVehicleEvent::Type::ITEM_SEAL_END);
    co_await SealSeconds(Play(Outro));
    DestroyPattern();
}

float YxPatternSeal::Play(Clip clip, float fadeSeconds)
{
    // If PlayClip returns 1, the result is 0.99. An index beyond the list plays nothing and gives
    // 0.
    return clip < m_ArrayAnimation.size() ? PlayClip(m_ArrayAnimation[clip], fadeSeconds) - 0.01f
                                          : 0;
}
}    // namespace game
