// For developers: puts one car at the origin, and lists the parts that the item database knows.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbViewer : public engine::Component
{
    COMPONENT(HbViewer, engine::Component)

public:
    std::array<int, 5> m_ArrayParts{20000000};    // as YxFactory takes them
    engine::Handle<engine::SceneObject> m_Vehicle;
    // In rising order.
    std::vector<int> m_ListIDBody, m_ListIDWheel, m_ListIDWing, m_ListIDPaint, m_ListIDCostume;

    void CreateVehicle();    // in place of the one before
    // Each fills its list anew.
    void CollectBodyID();
    void CollectWheelID();
    void CollectWingID();
    void CollectPaintID();
    void CollectCostumeID();

protected:
    void OnStart() override;
};
}    // namespace game
