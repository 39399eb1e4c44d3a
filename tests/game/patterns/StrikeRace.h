// A PatternRace with strikes and shields in its item pool. Also replaces the VehicleLooks of the
// player's car.
#pragma once

#include "tests/game/patterns/PatternRace.h"

// Test classes derive from this to get rows for attacks and defences, and items made from them.
// The base class has created the pool and the karts by the time the constructor here runs.
class StrikeRace : public PatternRace, public game::VehicleLooks
{
protected:
    using Effect = game::TagSkill::eEffects;

    StrikeRace()
    {
        for (const char* item :
             {"Ballon", "BindTarget", "GodShield", "Hammer", "Invisible", "PigShield",
              "SlipstreamSpin", "SpikeMissile", "TeamShield", "Turtle"})
            m_Pool.AddTemplate(
                engine::Content::Load<engine::Template>(std::string("Items/") + item));
        // Ranks follow the order of the slots: the leader is first and the mate last. Hammers need
        // them to find the next opponent ahead.
        int rank = 0;
        for (const auto& car : m_Master.Vehicles())
            car->m_Progress.SetRankOnRace(++rank);
        m_Player.SetLooks(this);
    }
    // The kart outlives this part of the object, so it must not keep a pointer to it.
    ~StrikeRace() override { m_Player.SetLooks(nullptr); }

    static const game::TagSkill& Attack(const char* model)
    {
        return Row(50, model, Effect::Reduced_current_speed, 2);
    }
    static const game::TagSkill& Defence(const char* model)
    {
        return Row(51, model, Effect::shield, 3);
    }
    // Creates the item without using it, so that a test can set it up first.
    game::YxItemBase& ItemOf(const game::TagSkill& row, Car& user)
    {
        return *m_Pool.Create(row, &user)->ItemBase();
    }
    static float SpeedOf(const Car& car) { return car.m_Drive->m_CurrentSpeedPerHour; }
    // Samples the speed every 0.05 s, starting with the current one.
    float LowestSpeedWithin(float seconds, const Car& car)
    {
        float lowest = SpeedOf(car);
        for (float time = 0; time < seconds; time += 0.05f)
        {
            Drive(0.05f);
            lowest = std::min(lowest, SpeedOf(car));
        }
        return lowest;
    }

    void HideVehicle() override { m_IsHidden = true; }
    void ShowVehicle() override { m_IsHidden = false; }
    engine::SceneObject* Avatar() const override { return &m_Driver; }

    engine::SceneObject& m_Driver = engine::SceneObject::Create("Driver", &m_Player.Object());
    bool m_IsHidden = false;
};
