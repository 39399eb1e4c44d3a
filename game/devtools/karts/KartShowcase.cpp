/*
 * Builds one parked kart and plays its effects in an endless loop. OnCreate registers this object
 * as race master and race camera first, then MakeKart loads the data and assembles the kart, and
 * finally the routine Show takes over the kart, the shadow and the cameras. If the shadow, a
 * camera or the kart itself is missing, the routine isn't started.
 */
#include "game/devtools/karts/KartShowcase.h"

#include "game/context/YxGameGlobals.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/factory/YxFactory.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/presentation/kart/animation/PartEvents.h"
#include "game/presentation/kart/effects/HbVehicleAurora.h"
#include "game/presentation/kart/effects/YxVehicleShadow.h"
#include "game/presentation/showcase/CarCamAround.h"
#include "game/presentation/showcase/HbLookAtTarget.h"
#include "game/presentation/showcase/HbStartCamera.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(KartShowcase, m_Parts, m_Driver, m_Shadow, m_Circling, m_Looking, m_Filming)

engine::Component* KartShowcase::AsComponent()
{
    return m_Circling.Get();
}

void KartShowcase::OnCreate()
{
    m_GameMode = eGameMode::SPEED;
    m_eState = GameState::WAITING;
    YxGameGlobals::m_ScriptGM = this;
    YxGameGlobals::Use(static_cast<RaceCamera*>(this));
    if (!m_Shadow || !m_Circling || !m_Looking || !m_Filming)
        engine::Warn(Object().Name() + " has no shadow or camera, so no kart is shown");
    else if (YxVehicleBase* const car = MakeKart())
        Run(Show(car));
}

void KartShowcase::OnDestroy()
{
    // Another camera may have registered itself in the meantime. It must stay registered, so the
    // entry is cleared only if it is still this one.
    if (&YxGameGlobals::Camera() == this)
        YxGameGlobals::Use(static_cast<RaceCamera*>(nullptr));
}

YxVehicleBase* KartShowcase::MakeKart()
{
    // The tables must be loaded before the kart is created, as its parts are given as ids. The
    // body's entry is read from them below.
    YxCSVDataPool::Init().LoadAllData();
    HbItemDB::Instance().Load();
    engine::SceneObject* const kart = YxFactory::CreateVehicle(m_Parts, DqPlayerType::LOCAL);
    if (!kart)
        return nullptr;
    kart->SetParent(&Object(), engine::Keep::LocalPlacement);
    YxVehicleBase& car = *kart->Get<YxVehicleBase>();
    car.m_IsLocalSimulate = true;
    car.m_CarPartsInfo =
        YxCSVDataPool::Init().IfCarParts.GetValue(eVehicleParts::BODY, car.m_ArrayParts.front());
    car.m_Stops.EnablePhysics(false);
    YxGameGlobals::m_ScriptVL = car;
    AddVehicle(car);

    VehicleVisuals& visuals = *kart->Get<VehicleVisuals>();
    // The driver is optional: if none can be created, the kart is shown without one.
    if (engine::SceneObject* const driver = YxFactory::CreateCharacter(m_Driver))
        visuals.SetupChratacter(*driver);
    visuals.m_VehicleEffect->InitEffects();
    return &car;
}

engine::Routine KartShowcase::Show(engine::Handle<YxVehicleBase> car)
{
    co_await engine::Seconds(0.1f);    // until the car has found its nodes
    // The kart's own projector is removed so that it doesn't cast a second shadow beside m_Shadow.
    if (const auto* const defaultShadow = car->Object().GetInSubtree<engine::Projector>())
        defaultShadow->Object().Destroy();
    // The shadow is attached to the body and initialised with the same node before its routine
    // starts to follow the kart.
    m_Shadow->Object().SetParent(car->m_Chassis->m_BodyRoot.Get());
    m_Shadow->VehicleShadowInit(*car->m_Chassis->m_BodyRoot);
    m_Shadow->Start(&YxVehicleShadow::FollowCar);

    // Static, so that each showcase continues with the next aurora.
    static int s_AuroraLevel = HbVehicleAurora::AURORA_MAXCOUNT;
    for (;;)
    {
        const engine::Handle<HbVehicleAurora> aurora = car->Object().Add<HbVehicleAurora>();
        aurora->Play(s_AuroraLevel, car->Object());
        // Counts down to 2 and then starts again at the maximum, so level 1 is never played. With
        // a maximum of 4, the order would be 4, 3, 2, 4.
        s_AuroraLevel = s_AuroraLevel > 2 ? s_AuroraLevel - 1 : HbVehicleAurora::AURORA_MAXCOUNT;
        m_Filming->Play();
        m_Looking->IsActive(true);
        PlayBodyAnimation.Send();
        PlaySpoilerAnimation.Send();
        // A round lasts 2.2 + 0.8 + 0.9 = 3.9 seconds. The kart is told of a collision after 2.2
        // seconds, while the aurora is still playing, and the last 0.9 seconds follow its stop.
        co_await engine::Seconds(2.2f);
        car->Notify(YxVehicleEvent::Type::COLLIDE, {CollisionEvent::C4_FENCE});
        co_await engine::Seconds(0.8f);
        aurora->Stop();
        m_Looking->IsActive(false);
        co_await engine::Seconds(0.9f);
    }
}
}    // namespace game
