/*
 * Plays the upgraded bolt as three timelines that run side by side: clouds, lightning and shock.
 * BeginOn hides their objects, Approach waits out the item's active time, and Hold starts the
 * timelines and outlasts them. They share isSuccess_Activate, which Strike sets when the bolt
 * lands and Shock reads to decide whether to crackle. The separate hit class brackets the driver's
 * shaking with a start and an end event.
 */
#include "game/patterns/thunder/HbPatternThunderUpgrade.h"

#include "engine/render/Screen.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/render/lights/HbMainLightControl.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(HbPatternThunderUpgrade, m_ArrayCloud, m_ArrayElectronicShock, m_CloudTimeStart,
         m_CloudTimeEnd, m_LighteningTimeStart, m_LighteningTimeEnd, m_fFastRatio,
         m_ElectronicTimeStart, m_ElectronicTimeEnd, m_MainLightDarkTime, m_MainLightDarkPercent)
DESCRIBE(HbPatternThunderUpgradeHit, m_PrefabRestoreEffect)

void HbPatternThunderUpgrade::BeginOn(YxVehicleBase& car)
{
    for (const Objects* objects : {&m_ArrayCloud, &m_ArrayLightening, &m_ArrayElectronicShock})
        Show(*objects, false);
}

engine::Routine HbPatternThunderUpgrade::Approach()
{
    co_await RaceSeconds(Info().m_ActiveTimes);
}

engine::Routine HbPatternThunderUpgrade::Hold(Victim car)
{
    constexpr float AftermathSeconds = 2.5f;
    PlayIfLocal(car.Get(), SOUND_FX::THUNDERBOLT_UP_FLY);
    if (auto* const light = engine::World::Get().FindComponent<HbMainLightControl>())
        light->DarkenLight(m_MainLightDarkTime, m_MainLightDarkPercent);
    Run(Clouds());
    Run(Lightning());
    // Start Shock after Lightning: both may act in the same step, and Shock needs to know whether
    // the bolt was blocked.
    Run(Shock());
    // Hold has to outlast the timelines that it started. With the default times, the clouds show
    // from 0 to 3 s, the lightning from 1 to 2 s and the shock from 1 to 5 s, and Hold ends at 7.5
    // s.
    co_await RaceSeconds(m_ElectronicTimeEnd + AftermathSeconds);
}

engine::Routine HbPatternThunderUpgrade::Clouds()
{
    co_await RaceSeconds(m_CloudTimeStart);
    Show(m_ArrayCloud, true);
    DimViewOnce();
    // Each wait counts from the end of the one before, so it takes the difference between the two
    // times and not m_CloudTimeEnd itself.
    co_await RaceSeconds(m_CloudTimeEnd - m_CloudTimeStart);
    Show(m_ArrayCloud, false);
}

// Lets only one cloud darken the view. Each target has a cloud, and together they would leave
// little to see.
void HbPatternThunderUpgrade::DimViewOnce() const
{
    // Static, so that all bolts share it. If the first cloud's picture is still running when a
    // second target's cloud appears, the second picture is disabled. Once the first has stopped or
    // is gone, the next cloud takes its place.
    static engine::Handle<engine::ScreenPicture> s_DarkeningPicture;
    for (const auto& cloud : m_ArrayCloud)
        if (auto* const cloudPicture = cloud ? cloud->Get<engine::ScreenPicture>() : nullptr)
        {
            if (s_DarkeningPicture && s_DarkeningPicture != cloudPicture &&
                s_DarkeningPicture->IsRunning())
                cloudPicture->SetEnabled(false);
            else
                s_DarkeningPicture = cloudPicture;
        }
}

engine::Routine HbPatternThunderUpgrade::Lightning()
{
    // Only the start moves; the end stays put. With a ratio of 0.25 the bolt strikes at 0.75 s
    // instead of 1 s, and the second wait grows to 1.25 s, so the lightning still ends at 2 s. The
    // clamp keeps the start between 0 and m_LighteningTimeStart.
    const float start = m_LighteningTimeStart * (1 - engine::Clamp(m_fFastRatio, 0.0f, 1.0f));
    co_await RaceSeconds(start);
    Strike();
    co_await RaceSeconds(m_LighteningTimeEnd - start);
    Show(m_ArrayLightening, false);
}

engine::Routine HbPatternThunderUpgrade::Shock()
{
    co_await RaceSeconds(m_ElectronicTimeStart);
    // A blocked bolt shows no shock. The flag is meaningful only after Strike, so
    // m_ElectronicTimeStart must not be earlier than the moment the lightning strikes.
    Show(m_ArrayElectronicShock, isSuccess_Activate);
    co_await RaceSeconds(m_ElectronicTimeEnd - m_ElectronicTimeStart);
    Show(m_ArrayElectronicShock, false);
}

// If the target reflects the bolt, this counts as a block. The bolt doesn't strike its user.
void HbPatternThunderUpgrade::Strike()
{
    Attack(YxVehicleEvent::Type::ITEM_THUNDER_UPGRADE_HITTED);
    // Has to follow Attack, since it asks how that attack went. The lightning below is shown
    // either way.
    isSuccess_Activate = !WasWardedOff();
    if (isSuccess_Activate)
        NotifyIfSimulated(FromVehicle(), YxVehicleEvent::Type::ITEM_ANI_RESULT_SUCCESS1);
    else
        ShowEffect(m_ArrayOptionalEffect, 0, false);
    Show(m_ArrayLightening, true);
    PlayForUserOnce(SOUND_FX::THUNDERBOLT_UP_USE);
}

void HbPatternThunderUpgrade::Show(const Objects& objects, bool shown)
{
    for (const auto& object : objects)
    {
        if (!object)
            continue;
        PlayStopPSChildren(*object, shown);
        // Objects without a ClipPlayer only have their particle systems switched; their renderers
        // are left as they are.
        if (engine::ClipPlayer* const player = object->Get<engine::ClipPlayer>())
        {
            EnableRendererRecursive(*object, shown);
            shown ? player->Play() : player->Stop();
        }
    }
}

// --- the hit ---

HbPatternThunderUpgradeHit* HbPatternThunderUpgradeHit::Spawn(const Prefab& prefab,
                                                              YxVehicleBase* car, float seconds)
{
    auto* const hit = SpawnOn<HbPatternThunderUpgradeHit>(car, prefab, nullptr);
    if (hit)
        hit->Info().m_ActiveDuration = seconds;
    return hit;
}

void HbPatternThunderUpgradeHit::Strike(YxVehicleBase& car)
{
    car.Notify(YxVehicleEvent::Type::ITEM_ANI_THUNDER_ELECTRIC_SHOCK2);
}

void HbPatternThunderUpgradeHit::Release(YxVehicleBase& car)
{
    car.Notify(YxVehicleEvent::Type::ITEM_ANI_THUNDER_ELECTRIC_SHOCK2_END);
    // A missing prefab costs only the effect. The end event has already been sent, and the hit
    // time is still recorded.
    if (Needs(m_PrefabRestoreEffect, "m_PrefabRestoreEffect"))
        PlayEffectOnce(m_PrefabRestoreEffect, car);
    RecordHitTime();
}
}    // namespace game
