#include "tools/track/Surfaces.h"

#include <cmath>

namespace track
{
namespace
{
constexpr float PictureLength = 16;    // metres of road that one picture covers
constexpr float KerbWidth = 1.2f;

// A point of a profile that is drawn along the road: metres to the right of a fence's foot (side -1
// or 1) or of the centre (0), metres above the road, and its place across the picture.
struct ProfilePoint
{
    float side;
    float right;
    float up;
    float u;

    glm::vec3 On(const RoadFrame& frame) const
    {
        return frame.Beside(side * frame.width / 2 + right) + frame.up * up;
    }
};

// Seen from above, a profile that runs from left to right faces up; one that runs up faces left.
void Draw(const std::vector<ProfilePoint>& profile, const RoadLine& line, const Stretch& stretch,
          engine::MeshData& mesh)
{
    for (size_t i = 0; i + 1 < profile.size(); ++i)
    {
        const uint32_t first = static_cast<uint32_t>(mesh.positions.size());
        for (int step = 0; step <= stretch.steps; ++step)
        {
            const RoadFrame frame = line.At(stretch.At(step));
            const glm::vec3 left = profile[i].On(frame);
            const glm::vec3 right = profile[i + 1].On(frame);
            const glm::vec3 normal = engine::Normalise(glm::cross(frame.forward, right - left));
            const float v = stretch.At(step) / PictureLength;
            mesh.positions.insert(mesh.positions.end(), {left, right});
            mesh.normals.insert(mesh.normals.end(), {normal, normal});
            mesh.uvs.insert(mesh.uvs.end(), {{profile[i].u, v}, {profile[i + 1].u, v}});
        }
        for (uint32_t corner = first; corner + 3 < mesh.positions.size(); corner += 2)
        {
            mesh.AddTriangle(corner, corner + 2, corner + 1);
            mesh.AddTriangle(corner + 1, corner + 2, corner + 3);
        }
    }
}

Paint PaintAt(const TrackPlan& plan, float from, float to)
{
    if (from <= 0)
        return Paint::StartLine;
    const auto isOn = [&](const Jump& jump)
    { return (from + to) / 2 > jump.at - jump.length && (from + to) / 2 < jump.at; };
    return std::ranges::any_of(plan.jumps, isOn) ? Paint::Jump : Paint::Road;
}
}    // namespace

engine::MeshData RoadSurface(const TrackPlan& plan, const RoadLine& line, const Stretch& stretch,
                             std::vector<Paint>& paints)
{
    static const std::vector<ProfilePoint> profile{
        {-1, -RoadBeyondFence, 0, 0}, {-1, 0, 0, 0.05f}, {-1, KerbWidth, 0, 0.12f}, {0, 0, 0, 0.5f},
        {1, -KerbWidth, 0, 0.88f},    {1, 0, 0, 0.95f},  {1, RoadBeyondFence, 0, 1}};
    engine::MeshData mesh;
    for (const Paint paint : {Paint::Road, Paint::StartLine, Paint::Jump})
    {
        const uint32_t first = static_cast<uint32_t>(mesh.triangles.size());
        for (int begin = 0, end = 0; begin < stretch.steps; begin = end)
        {
            const auto isPainted = [&](int step)
            { return PaintAt(plan, stretch.At(step), stretch.At(step + 1)) == paint; };
            const bool wanted = isPainted(begin);
            for (end = begin + 1; end < stretch.steps && isPainted(end) == wanted; ++end)
                ;
            if (wanted)
                Draw(profile, line, {stretch.At(begin), stretch.At(end), end - begin}, mesh);
        }
        const uint32_t count = static_cast<uint32_t>(mesh.triangles.size()) - first;
        if (count == 0)
            continue;
        mesh.parts.push_back({first, count});
        paints.push_back(paint);
    }
    return mesh;
}

engine::MeshData Barriers(const RoadLine& line, const Stretch& stretch)
{
    constexpr float height = 0.85f;
    constexpr float foot = 0.75f;
    constexpr float skirt = -1.5f;    // hides the edge of the road on hills and bridges
    engine::MeshData mesh;
    Draw({{-1, -foot, skirt, 1},
          {-1, -foot + 0.15f, height, 0.6f},
          {-1, -0.2f, height, 0.4f},
          {-1, 0, 0, 0}},
         line, stretch, mesh);
    Draw({{1, 0, 0, 0},
          {1, 0.2f, height, 0.4f},
          {1, foot - 0.15f, height, 0.6f},
          {1, foot, skirt, 1}},
         line, stretch, mesh);
    return mesh;
}

engine::MeshData Fences(const RoadLine& line, const Stretch& stretch)
{
    engine::MeshData mesh;
    Draw({{-1, 0, 2, 0}, {-1, 0, -0.5f, 0}}, line, stretch, mesh);
    Draw({{1, 0, -0.5f, 0}, {1, 0, 2, 0}}, line, stretch, mesh);
    return mesh;
}
}    // namespace track
