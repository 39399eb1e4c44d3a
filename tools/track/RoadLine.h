// The centre line of a road, with the forward, right and up directions along it.
#pragma once

#include "tools/track/TrackPlan.h"

namespace track
{
struct RoadFrame
{
    glm::vec3 centre{0};
    glm::vec3 right{0};
    glm::vec3 up{0};
    glm::vec3 forward{0};
    float width = 0;        // metres along the surface, without side strips
    float curvature = 0;    // 1 / radius, reduced on walls; positive to the right
    float curl = 0;         // radians that the surface curls up from edge to edge
    glm::vec2 strips{0};    // metres between the edges and the fences, left and right

    // The point on the surface this far to the right of the centre, measured along the surface.
    glm::vec3 Beside(float metresToTheRight) const;
    glm::vec3 UpAt(float metresToTheRight) const;
    // Position of the left (-1) or right (1) fence, in metres to the right of the centre.
    float Fence(int side) const { return side * (width / 2 + strips[side > 0]); }
};

class RoadLine
{
public:
    // Adds one line to `faults` for each error in the plan's points. The road line is only usable
    // if there are none.
    RoadLine(const TrackPlan& plan, std::vector<std::string>& faults);
    // A side road: an open line from the main road back to it. At both ends, its outer edge meets
    // the main road's fence.
    RoadLine(const SideRoad& side, const RoadLine& main);

    float Length() const { return m_Length; }
    // `metres` counts from the start. It wraps around on a closed line, and is clamped to the ends
    // of an open one.
    RoadFrame At(float metres) const;
    // Returns the position along the line, in metres, that is nearest to the point. Only searches
    // from `from` to `to`.
    float Nearest(const glm::vec3& point, float from, float to) const;

private:
    struct Bend
    {
        float turn;     // degrees, positive to the right
        float reach;    // metres from the corner to either end of the arc that rounds it
    };

    static std::vector<Bend> BendsOf(const std::vector<Corner>& points,
                                     std::vector<std::string>& faults);
    void BuildLine(const std::vector<Corner>& points, const std::vector<Bend>& bends);
    void Smooth(int samples);
    void Resample();
    void SetHeights(const TrackPlan& plan);
    void SetFrames(const TrackPlan& plan);
    std::pair<float, float> WidthAndLeanAt(float metres, const TrackPlan& plan) const;
    void ApplySections(const std::vector<Section>& sections);
    size_t IntervalCount() const { return m_Samples.size() - (m_IsClosed ? 0 : 1); }

    bool m_IsClosed = true;
    std::vector<RoadFrame> m_Samples;    // equally spaced, from the start of the road
    std::vector<float> m_MetresOfPoint;
    // Start and end of each point's arc, in metres along the line.
    std::vector<std::pair<float, float>> m_Arcs;
    float m_Length = 0;
};
}    // namespace track
