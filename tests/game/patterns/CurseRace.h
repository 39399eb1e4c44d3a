// A PatternRace whose item pool contains curses, magnetic fields and ice.
#pragma once

#include "tests/game/patterns/PatternRace.h"

class CurseRace : public PatternRace
{
protected:
    using Effect = game::TagSkill::eEffects;

    CurseRace()
    {
        for (const char* item : {"Thunder", "UFO", "UFOGold", "SkullBomb", "SkullCurse",
                                 "MagneticField", "Seal", "Remover", "Paint", "IceBall"})
            m_Pool.AddTemplate(
                engine::Content::Load<engine::Template>(std::string("Items/") + item));
    }

    // A slowing skill. Its code depends only on the model, so that effects of the same model
    // replace each other.
    static const game::TagSkill& SlowingSkill(const char* model, float seconds = 2)
    {
        return Row(100 + int(std::hash<std::string_view>()(model) % 100000), model,
                   Effect::Reduced_current_speed, seconds);
    }
    static const game::TagSkill& PlainSkill(const char* model)
    {
        return Row(99, model, Effect::Reduced_current_speed2, 1);
    }
    static bool IsSlowed(const Car& car) { return car.m_SlowDowns->m_OnSlowDownState; }

    // Runs the race for the given time and returns the slots of the cars that were slowed or
    // stopped.
    std::set<int> SlotsSlowedWithin(float seconds)
    {
        std::set<int> slots;
        for (float time = 0; time < seconds; time += 0.1f)
        {
            Drive(0.1f);
            for (const auto& car : m_Master.Vehicles())
                if (car && (IsSlowed(*car) || car->m_Stops->m_OnStopState))
                    slots.insert(car->m_PlayerSlot);
        }
        return slots;
    }

    static void PutBeside(Car& car, const Car& other, float metres)
    {
        car.Object().SetPosition(other.BodyPosition() + glm::vec3(metres, 0, 0));
        car.SetVelocity(other.Velocity());
    }

    // Sets fields of a component in an item's template.
    void ChangeItemTemplate(const std::string& item, const std::string& kind,
                            const std::string& fields)
    {
        m_Pool.AddTemplate(engine::Template::FromText(
            R"({"name": ")" + item + R"(", "template": "Items/)" + item +
                R"(", "components": [{"type": ")" + kind + "\", " + fields + "}]}",
            "test"));
    }
};
