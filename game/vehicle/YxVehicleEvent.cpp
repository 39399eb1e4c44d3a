#include "game/vehicle/YxVehicleEvent.h"

#include "game/core/YxEventManager.h"

namespace game
{
void YxVehicleEvent::SetValue(const engine::Value& value)
{
    if (const std::optional<int32_t> number = value.Find<int32_t>())
        m_ValueINT.push_back(*number);
    else if (const std::optional<float> fraction = value.Find<float>())
        m_ValueFLT.push_back(*fraction);
}

void YxVehicleNotify::SendNotify(YxVehicleEvent::Type type, engine::SceneObject* car,
                                 std::initializer_list<engine::Value> values)
{
    if (!car)
        return;
    YxVehicleNotify notification{car, type, {}};
    for (const engine::Value& value : values)
        notification.m_Event.SetValue(value);
    YxEventManager::Init().ObserverVehicle(*car, notification);
}

void YxVehicleNotify::SendNotify(YxVehicleEvent::Type type, engine::SceneObject* car,
                                 engine::Component* pattern)
{
    if (!car)
        return;
    YxVehicleNotify notification{car, type, {}};
    notification.m_Event.m_Script = pattern;
    YxEventManager::Init().ObserverVehicle(*car, notification);
}
}    // namespace game
