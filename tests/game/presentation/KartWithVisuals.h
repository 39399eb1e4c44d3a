// Karts as the factory builds them for a race, with drivers and effects, on a flat plain.
#pragma once

#include "game/factory/YxFactory.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/presentation/kart/animation/YxCharacterAnimation.h"
#include "tests/game/vehicle/KartTest.h"

class KartWithVisuals : public KartTest
{
protected:
    using Event = game::YxVehicleEvent::Type;
    enum Model
    {
        Classic = 1,
        Wedge
    };

    // The kart is a member and is therefore built before this body runs; the ground is put under
    // it afterwards, before any time passes.
    KartWithVisuals()
    {
        AddFlatGround();
        m_Master.Enter(game::GameState::WAITING);
        Drive(1);    // lets the kart settle on the road
    }

    game::YxVehicleBase& AddKartWithVisuals(game::DqPlayerType type, Model model = Classic)
    {
        using namespace game;
        const int parts[] = {model, model, model, 0, 0};
        engine::SceneObject& kart = *YxFactory::CreateVehicle(parts, type);
        // Karts stand in a row, 5 metres apart for each vehicle counted so far: with none it is at
        // x = 0, with one at x = 5.
        kart.SetPosition({5.0f * float(m_Master.CountVehicles()), 0.1f, 0});
        YxVehicleBase& car = *kart.Get<YxVehicleBase>();
        AddToRace(car, type);
        VehicleVisuals& visuals = *kart.Get<VehicleVisuals>();
        visuals.SetupChratacter(*YxFactory::CreateCharacter(1));
        visuals.m_VehicleEffect->InitEffects();
        return car;
    }

    // Needs a kart that has been given its driver, as AddKartWithVisuals does; the avatar isn't
    // checked for null.
    static game::YxCharacterAnimation& DriverOf(const game::YxVehicleBase& car)
    {
        return *car.Looks().Avatar()->Get<game::YxCharacterAnimation>();
    }
    static engine::ClipPlayer& DriverClipsOf(const game::YxVehicleBase& car)
    {
        return *car.Looks().Avatar()->Get<engine::ClipPlayer>();
    }
    // The name must exist somewhere below the kart, because the result of the search is
    // dereferenced unchecked.
    engine::SceneObject& Part(const char* name) { return *m_Kart.Object().FindBelow(name); }

    game::YxVehicleBase& m_Kart = AddKartWithVisuals(game::DqPlayerType::LOCAL);
};
