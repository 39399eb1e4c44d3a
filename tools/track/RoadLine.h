// The centre line of a road with its frame: which way is forward, right and up at each metre.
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
    float width = 0;        // along the surface, without strips
    float curvature = 0;    // one over the radius that a driver feels; positive to the right
    float curl = 0;         // radians that the surface turns from one edge to the other
    glm::vec2 strips{0};    // metres between its edges and the fences, left and right

    // On the surface, so many metres along it from the centre.
    glm::vec3 Beside(float metresToTheRight) const;
    glm::vec3 UpAt(float metresToTheRight) const;
    // Where the left (-1) or the right (1) fence stands.
    float Fence(int side) const { return side * (width / 2 + strips[side > 0]); }
};

class RoadLine
{
public:
    // What is wrong with the plan, a line each; the line is of use only if there is nothing.
    RoadLine(const TrackPlan& plan, std::vector<std::string>& faults);
    // An open line. It begins and ends on the main road, flush with one of its fences.
    RoadLine(const SideRoad& side, const RoadLine& main);

    float Length() const { return m_Length; }
    // From its start: around as often as needed, or up to the ends of an open line.
    RoadFrame At(float metres) const;
    // The place between these two that is nearest to the point.
    float Nearest(const glm::vec3& point, float from, float to) const;

private:
    struct Bend
    {
        float turn;     // degrees, positive to the right
        float reach;    // of the arc, before the point and behind it
    };

    static std::vector<Bend> BendsOf(const std::vector<Corner>& points,
                                     std::vector<std::string>& faults);
    void Round(const std::vector<Corner>& points, const std::vector<Bend>& bends);
    void Smooth(int samples);
    void Measure();
    void Raise(const TrackPlan& plan);
    void Lean(const TrackPlan& plan);
    std::pair<float, float> WidthAndLeanAt(float metres, const TrackPlan& plan) const;
    void Shape(const std::vector<Section>& sections);
    size_t Intervals() const { return m_Samples.size() - (m_IsClosed ? 0 : 1); }

    bool m_IsClosed = true;
    std::vector<RoadFrame> m_Samples;    // at equal distances, the first one on the start line
    std::vector<float> m_MetresOfPoint;
    std::vector<std::pair<float, float>> m_Corners;    // begin and end of each point's arc
    float m_Length = 0;
};
}    // namespace track
