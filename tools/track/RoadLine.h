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
    float width = 0;        // between the fences
    float curvature = 0;    // one over the radius, seen from above; positive to the right

    glm::vec3 Beside(float metresToTheRight) const { return centre + right * metresToTheRight; }
};

class RoadLine
{
public:
    // What is wrong with the plan, a line each; the line is of use only if there is nothing.
    RoadLine(const TrackPlan& plan, std::vector<std::string>& faults);

    float Length() const { return m_Length; }
    RoadFrame At(float metres) const;    // from the start line, around as often as needed

private:
    void Round(const TrackPlan& plan, std::vector<std::string>& faults);
    void Smooth(int samples);
    void Measure();
    void Raise(const TrackPlan& plan);
    void Lean(const TrackPlan& plan);

    std::vector<RoadFrame> m_Samples;    // at equal distances, the first one on the start line
    std::vector<float> m_MetresOfPoint;
    std::vector<std::pair<float, float>> m_Corners;    // begin and end of each point's arc
    float m_Length = 0;
};
}    // namespace track
