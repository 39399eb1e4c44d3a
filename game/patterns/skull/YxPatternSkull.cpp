/*
 * Supplies the steps that the base class Curse runs for three patterns. The bomb marks a car,
 * waits and falls, and from then on its collider brings in more cars through OnTriggerEnter. For
 * each caught car, LayCurse asks the bomb's item to spawn a separate yxPatternSkullBombActive, so
 * those curses are patterns of their own. The plain curse lays nothing further and watches for a
 * guard in each frame.
 */
#include "game/patterns/skull/YxPatternSkull.h"

#include "engine/physics/Collider.h"
#include "game/patterns/Steps.h"
#include "game/patterns/skull/YxItemSkull.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternSkullBomb, effect_area, effect_meteor, _collider)
DESCRIBE(yxPatternSkullBombActive)
DESCRIBE(yxPatternSkullCurse)

// --- the bomb ---

void YxPatternSkullBomb::Begin()
{
    OnEnd([this] { EndUsersAura(); });
    Curse::Begin();
}

// Ends the user's aura, which burns from the throw until the bomb strikes or ends early.
void YxPatternSkullBomb::EndUsersAura()
{
    // The flag is cleared as it is read, so when OnEnd calls this again after Approach has done
    // so, no second event is sent.
    if (YxVehicleBase* const user = OrgFromVehicle(); user && std::exchange(m_HasUsersAura, false))
        user->Notify(YxVehicleEvent::Type::ITEM_SKULL_BOMB_END);
}

bool YxPatternSkullBomb::IsComplete()
{
    return Needs(effect_area, "effect_area") && Needs(effect_meteor, "effect_meteor") &&
           Needs(_collider, "_collider");
}

void YxPatternSkullBomb::BeginOn(YxVehicleBase& car)
{
    effect_meteor->SetActive(false);
    _collider->SetEnabled(false);
    Target_list_.clear();
    // The marked car goes into the list at once, so OnTriggerEnter skips it later. Land lays its
    // curse, and it would otherwise get two.
    Catch(car);
}

engine::Routine YxPatternSkullBomb::Approach()
{
    constexpr float WarningSeconds = 2;
    effect_area->SetActive(true);
    // The collider is still off, so cars that pass by during the warning aren't caught.
    co_await engine::Seconds(WarningSeconds);
    effect_area->SetActive(false);
    effect_meteor->SetActive(true);
    _collider->SetEnabled(true);
    EndUsersAura();
}

engine::Routine YxPatternSkullBomb::Land(Victim car)
{
    constexpr float FallSeconds = 0.2f;
    constexpr float ShakeTime = 1;    // seconds
    // The curse is laid before the wait, so it begins 0.2 seconds before the camera shakes.
    LayCurse(*car);
    co_await engine::Seconds(FallSeconds);
    car->m_Hits.ShakeCamera(true, ShakeTime);
}

engine::Routine YxPatternSkullBomb::Depart()
{
    if (effect_area)
        effect_area->SetActive(false);
    PlayEnd();
    co_await engine::Seconds(1);
}

void YxPatternSkullBomb::OnTriggerEnter(engine::Collider& other)
{
    // The user is never caught. Cars stay in the list, so one that leaves the volume and comes
    // back isn't cursed again by the same bomb.
    YxVehicleBase* const car = CarOf(other);
    if (!car || car == FromVehicle() || std::ranges::count(Target_list_, engine::Handle(car)) > 0)
        return;
    Catch(*car);
    LayCurse(*car);
}

void YxPatternSkullBomb::Catch(YxVehicleBase& car)
{
    Target_list_.push_back(car);
    car.m_Boosts.AllCancelSpeedUp();
}

void YxPatternSkullBomb::LayCurse(YxVehicleBase& car)
{
    // If the item is gone or of another type, the cast gives null and no curse is laid.
    if (auto* const item = dynamic_cast<YxItemSkullBomb*>(Info().m_YxItemBase.Get()))
        item->ActiveSkullBomb(car, m_PatternInfo);
}

// --- the bomb's curse ---

Curse::Traits yxPatternSkullBombActive::CurseTraits() const
{
    return {.blockedHit = YxVehicleEvent::Type::ITEM_SKULL_BOMB_HIT,
            .replacesOlder = false,
            .recordsHitTime = false};
}

engine::Routine yxPatternSkullBombActive::Hold(Victim car)
{
    // This method isn't a coroutine itself: it plays the sound as soon as it is called, then hands
    // back the base class's routine.
    PlayIfLocal(car.Get(), SOUND_FX::TURTLES_ING);
    return Curse::Hold(car);
}

// --- the plain curse ---

engine::Routine yxPatternSkullCurse::Approach()
{
    if (YxVehicleBase* const user = FromVehicle())
        user->Notify(YxVehicleEvent::Type::ITEM_SKULL_BOMB_END);
    co_return;
}

void yxPatternSkullCurse::Frame(float seconds)
{
    if (CurrentState() == State::ACTIVATE && TargetVehicle() &&
        TargetVehicle()->m_Effects.IsGuardPattern())
    {
        // Cancel the slow-down, or it would outlast the curse.
        TargetVehicle()->m_SlowDowns.CancelSlowDown();
        Enter(State::DISAPEAR);
    }
}

engine::Routine yxPatternSkullCurse::Depart()
{
    // Returns at once, where the bomb waits a second. This curse sets lingerSeconds in its traits
    // instead.
    PlayEnd();
    co_return;
}
}    // namespace game
