/*
 * Takes an item box through its cycle of being taken, hidden and shown again. When a car is
 * accepted, the box starts CoroutineRespawn, and what the car then gets depends on who drives it.
 * The routine and the trigger events share m_TirggerActive: Enable(false) clears it, OnTriggerExit
 * sets it, and the routine waits for that before it shows the box again.
 */
#include "game/items/boxes/YxTriggerItemBox.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Renderer.h"
#include "game/context/TutorialLink.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/items/boxes/BoxEvents.h"
#include "game/settings/YxInGameOption.h"
#include "game/track/YxRoadPlane.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(YxTriggerItemBox::tagIncludedRoadInfo, roadPlane, nRoadPlaneStep)
DESCRIBE(YxTriggerItemBox, m_TirggerActive, m_RespawnTime, m_ArrayRenderer, m_ParticleSystems,
         m_includedRoadInfo, CoroutineRespawn)

void YxTriggerItemBox::OnCreate()
{
    m_TriggerType = TriggerType::TRIGGER_ITEMBOX;
    if (!m_Animation)
        m_Animation = Get<ClipPlayer>();
    if (m_ArrayRenderer.empty())
        m_ArrayRenderer.push_back(Get<Renderer>());

    std::vector<ParticleSystem*> particles;
    for (const Handle<ParticleSystem>& system : m_ParticleSystems)
        if (system)
            particles.push_back(system.Get());
    YxInGameOption::Get().CheckItemBox(particles);
}

void YxTriggerItemBox::OnStart()
{
    YxTrigger::OnStart();
    if (m_Animation)
    {
        if (m_Animation->Has("Ani_ItemBox"))
            m_Animation->Play("Ani_ItemBox");
        m_Animation->Play();
    }
}

void YxTriggerItemBox::OnTriggerEnter(Collider& other)
{
    YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    YxVehicleBase* const car = CarOf(other);
    if (!m_TirggerActive || !master || !master->IsGameState(GameState::ON_GAME) || !car ||
        car->m_Effects.m_OnItemBox || car->IsInRush())
        return;
    // An accepted car uses up the box even if it gets no item below, as with another player's car
    // or a computer driver that already holds an item.
    DeactiveItemBox();

    if (car->IsVehicleLocal())
    {
        if (master->IsTutorial() && TutorialLink::Get().CheckingEvent())
            return;    // the tutorial decides which item the box gives
        master->DetermineItem();
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::ITEM_GET);
    }
    else if (car->IsPlayerTypeAI() && car->m_Slots.CheckRaceItemNull())
        master->DetermineItemAI(*car);
    car->m_Slots.CollisionItemBox();
    YxTrigger::OnTriggerEnter(other);
}

void YxTriggerItemBox::OnTriggerExit(Collider& other)
{
    m_TirggerActive = true;
    YxTrigger::OnTriggerExit(other);
}

void YxTriggerItemBox::DeactiveItemBox()
{
    // Stops a wait that is still running, so that the box has a single routine and its time starts
    // over.
    Stop(&YxTriggerItemBox::CoroutineRespawn);
    Start(&YxTriggerItemBox::CoroutineRespawn);
}

Routine YxTriggerItemBox::CoroutineRespawn()
{
    Enable(false);
    // With m_RespawnTime at 1, a car that leaves after 0.4 s brings the box back after 1 s. If it
    // leaves after 2.5 s, the box returns about a frame later.
    co_await Seconds(m_RespawnTime);
    while (!m_TirggerActive)    // set when a car leaves the box
        co_await NextFrame();
    Enable(true);
}

void YxTriggerItemBox::Enable(bool isOn)
{
    m_TirggerActive = isOn;
    for (const Handle<Renderer>& renderer : m_ArrayRenderer)
        if (renderer)
            renderer->SetEnabled(isOn);
    ActivateTargetArray(isOn);
}

void YxTriggerItemBox::TutorialGetItemBox(const YxVehicleBase& car) const
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // With 3 laps in total, the event is sent while m_CurrentLap is 2, and only for a box that has
    // a road plane.
    if (master && master->m_TotalLaps == car.m_Progress->m_CurrentLap + 1 &&
        m_includedRoadInfo.roadPlane)
        LastLapBoxTaken.Send(1);
}
}    // namespace game
