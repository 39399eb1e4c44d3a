// A drivable strip beside a road segment, such as a banked edge or a kerb. Like the segment, it is
// divided into steps along the road, but it has its own road properties.
#pragma once

#include "engine/math/Shapes.h"
#include "engine/object/SceneObject.h"
#include "game/track/RoadProperty.h"

#include <array>

namespace game
{
class HbRoadSidePlane;
class YxRoadInfo;
class YxRoadPlane;

class YxRoadSidePlane : public engine::Component
{
    COMPONENT(YxRoadSidePlane, engine::Component)

public:
    // True if the point is in this step of the strip, or if the strip has no such step.
    bool CheckItOnTheStep(int step, const glm::vec3& point) const;

    void MakeTrackData();
    void ClearTrackData();
    // Converts a strip from an older scene to this class, and destroys the original.
    void DataCopy(HbRoadSidePlane& older);

    // --- authored ---
    engine::Handle<YxRoadInfo> m_Parent;
    engine::Handle<YxRoadPlane> m_RoadPlane;
    int m_SegNum = -1;    // the segment's number, not a count
    int m_NumberOfSplit = 2;
    float m_Height = 5;
    float m_Depth = 1;
    std::vector<eRoadProperty> m_PropertyList;
    std::vector<glm::vec3> m_ArrayPosition;    // same layout as YxRoadPlane::m_ArrayPosition
    std::vector<glm::vec3> m_ArrayNoramlVector;

    // --- baked ---
    bool m_Initialized = false;
    glm::vec3 m_Min{0};
    glm::vec3 m_Max{0};
    std::vector<float> m_ArrayDistance;
    std::vector<glm::vec3> m_ArrayNormal;

protected:
    void OnStart() override;

private:
    std::array<std::vector<engine::Plane>, 6> m_Planes;
};
}    // namespace game
