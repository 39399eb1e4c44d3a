// A developer tool: shows a car at the origin, and lists the parts in the item database.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbViewer : public engine::Component
{
    COMPONENT(HbViewer, engine::Component)

public:
    std::array<int, 5> m_ArrayParts{20000000};    // in the order that YxFactory expects
    engine::Handle<engine::SceneObject> m_Vehicle;
    // Ids in ascending order.
    std::vector<int> m_ListIDBody, m_ListIDWheel, m_ListIDWing, m_ListIDPaint, m_ListIDCostume;

    void CreateVehicle();    // replaces the previous car
    // Each function refills its list.
    void CollectBodyID();
    void CollectWheelID();
    void CollectWingID();
    void CollectPaintID();
    void CollectCostumeID();

protected:
    void OnStart() override;
};
}    // namespace game
