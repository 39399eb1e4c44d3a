/*
 * Builds a pool of inactive copies of one vehicle and sends them out one at a time while the race
 * runs. OnStart sizes the pool from the clip's length and the mean interval, then starts
 * CreateVehicle, which waits for the countdown and alternates random pauses with StartNextVehicle.
 * A copy's active state tells whether it is in use: Frame and HideStoppedVehicles deactivate
 * copies that have finished, and StartNextVehicle takes the first inactive one.
 */
#include "game/track/scenery/HbVehicleObj.h"

#include "engine/base/Log.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(HbVehicleObj, vehicleObj, m_RestartTimeMin, m_RestartTimeMax, CreateVehicle,
         DisableVehicle)

namespace
{
bool HasRaceReached(GameState state)
{
    // Also false while there is no game master, so loops that wait for a state keep waiting. The
    // comparison depends on the order of the values in GameState.
    return YxGameGlobals::m_ScriptGM && YxGameGlobals::m_ScriptGM->GetGameState() >= state;
}
}    // namespace

void HbVehicleObj::OnStart()
{
    constexpr float MinInterval = 0.1f;    // seconds; anything less would need too many vehicles
    const auto* const vehicleAni = vehicleObj ? vehicleObj->Get<engine::ClipPlayer>() : nullptr;
    if (!vehicleAni || !vehicleAni->Has(vehicleAni->DefaultClip()))
        return engine::Warn(Object().Name() +
                            ": no vehicle with a default clip, there is no traffic");
    const float interval = (m_RestartTimeMin + m_RestartTimeMax) / 2;
    // This also keeps zero and negative intervals out of the division below.
    if (interval < MinInterval)
        return engine::Warn(Object().Name() + ": no time between vehicles, there is no traffic");

    m_fAnimationLength = vehicleAni->Length(vehicleAni->DefaultClip());
    // The cast rounds down, and the extra copy covers the remainder. A 20-second clip with pauses
    // of 3 to 5 seconds has a mean interval of 4, which gives 20 / 4 + 1 = 6 copies.
    const int m_iNumOfVehicle = static_cast<int>(m_fAnimationLength / interval) + 1;
    for (int i = 0; i < m_iNumOfVehicle; ++i)
    {
        engine::SceneObject& copy = *engine::Instantiate(vehicleObj.Get(), vehicleObj->Parent());
        copy.SetActive(false);
        vehiclePool.push_back({copy.Get<engine::ClipPlayer>()});
    }
    // Different seeds give neighbouring objects different intervals.
    m_Random.Seed(Object().IndexInParent() + 1);
    Start(&HbVehicleObj::CreateVehicle);
    // If the maximum is below the minimum, the spread is 0: with a minimum of 5 and a maximum of
    // 3, the pause is 5 seconds.
    m_fMaxInterval = std::max(0.0f, m_RestartTimeMax - m_RestartTimeMin);
}

engine::Routine HbVehicleObj::CreateVehicle()
{
    while (!HasRaceReached(GameState::START_COUNT))
        co_await engine::EndOfFrame();
    while (!HasRaceReached(GameState::RETIRED))
    {
        const float pause = m_RestartTimeMin + m_Random.Range(0.0f, m_fMaxInterval);
        co_await engine::Seconds(pause);
        // The race may have ended during the pause.
        if (!HasRaceReached(GameState::RETIRED))
            StartNextVehicle();
    }
}

void HbVehicleObj::StartNextVehicle()
{
    // Frees copies whose clip has stopped, so that the search below can reuse them. If all are
    // still driving, this departure is skipped.
    HideStoppedVehicles();
    for (Vehicle& vehicle : vehiclePool)
        if (engine::ClipPlayer* const player = vehicle.player.Get();
            player && !player->Object().IsActive())
        {
            // Without this reset, Frame would add to the time of the previous trip and hide the
            // vehicle too early.
            vehicle.m_fPlayedTime = 0;
            player->Object().SetActive(true);
            player->SetLoop(player->DefaultClip(), false);
            return player->Play();
        }
}

void HbVehicleObj::Frame(float seconds)
{
    // The time only grows while the clip plays, because the conditions are evaluated from left to
    // right.
    for (Vehicle& vehicle : vehiclePool)
        if (vehicle.player && vehicle.player->IsPlaying() &&
            (vehicle.m_fPlayedTime += seconds) > m_fAnimationLength)
            vehicle.player->Object().SetActive(false);
}

void HbVehicleObj::HideStoppedVehicles()
{
    for (const Vehicle& vehicle : vehiclePool)
        if (vehicle.player && !vehicle.player->IsPlaying())
            vehicle.player->Object().SetActive(false);
}

engine::Routine HbVehicleObj::DisableVehicle()
{
    while (!HasRaceReached(GameState::RETIRED))
    {
        co_await engine::PhysicsStep();
        HideStoppedVehicles();
    }
}
}    // namespace game
