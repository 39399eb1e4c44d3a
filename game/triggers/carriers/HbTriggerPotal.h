// A portal. A car that drives in comes out at another place, with a short boost.
#pragma once

#include "game/triggers/YxTrigger.h"

namespace game
{
struct tagCarPartsInfo;

class HbTriggerPotal : public YxTrigger
{
    COMPONENT(HbTriggerPotal, YxTrigger)

public:
    enum class ePotalOutBodyEffectType    // level of the boost at the exit; selects its flames
    {
        Boost1 = 1,
        Boost2,
        Boost3,
        KESTOEFFECT
    };
    DESCRIBE_NESTED_ENUM(ePotalOutBodyEffectType, Boost1, Boost2, Boost3, KESTOEFFECT)

    // Sets the boost of all portals from the local player's kart.
    static void TuneFor(const tagCarPartsInfo& body);

protected:
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    bool IsGrazedInRush(const YxVehicleBase& car) const;
    void MoveToExit(YxVehicleBase& car) const;
    void Boost(YxVehicleBase& car) const;

    static inline float m_PecentOfSpeedUp = 0.3f;      // km/h, despite the name
    static inline float m_SpeedUpRatioPerHour = 70;    // km/h per second
    static inline float m_SpeedUpDuration = 2;         // seconds

    engine::Handle<engine::SceneObject> m_TargetTransform;    // the exit
    ePotalOutBodyEffectType is_body_effect_Type = ePotalOutBodyEffectType::Boost1;
};
}    // namespace game
