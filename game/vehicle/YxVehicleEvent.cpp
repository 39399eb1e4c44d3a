/*
 * Packs something that happened to a car into a notification and hands it to YxEventManager for
 * that car. One SendNotify fills the event with numbers through SetValue, the other attaches a
 * component instead.
 */
#include "game/vehicle/YxVehicleEvent.h"

#include "game/core/YxEventManager.h"

namespace game
{
void YxVehicleEvent::SetValue(const engine::Value& value)
{
    // Integers and floats go to separate lists, so their relative order is lost. A value that
    // holds neither type is dropped silently.
    if (const std::optional<int32_t> number = value.Find<int32_t>())
        SetIntValue(*number);
    else if (const std::optional<float> fraction = value.Find<float>())
        SetFloatValue(*fraction);
}

void YxVehicleEvent::SetIntValue(std::span<const int32_t> values)
{
    // Appends, so values from earlier calls stay in front.
    m_ValueINT.insert(m_ValueINT.end(), values.begin(), values.end());
}

void YxVehicleEvent::SetFloatValue(std::span<const float> values)
{
    m_ValueFLT.insert(m_ValueFLT.end(), values.begin(), values.end());
}

void YxVehicleNotify::SendNotify(YxVehicleEvent::Type type, engine::SceneObject* car,
                                 std::initializer_list<engine::Value> values)
{
    // Without a car there is nothing to dereference below, so the event is dropped.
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
