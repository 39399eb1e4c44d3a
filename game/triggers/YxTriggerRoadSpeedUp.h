// A stretch of road that makes cars faster, or gives them a dragon rush.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/reflect/Enum.h"

namespace game
{
class YxVehicleBase;

class YxTriggerRoadSpeedUp : public engine::Component
{
    COMPONENT(YxTriggerRoadSpeedUp, engine::Component)

public:
    enum class eRoadType
    {
        NONE,
        SPEED1,
        DRAGON    // gives a dragon rush and starts it at once
    };
    DESCRIBE_NESTED_ENUM(eRoadType, NONE, SPEED1, DRAGON)

protected:
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    eRoadType m_eRoadType = eRoadType::SPEED1;
    float m_MaxSpeedVal = 50;    // km/h
    float m_AccelVal = 100;      // km/h per second
};
}    // namespace game
