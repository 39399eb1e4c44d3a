/*
 * Builds meshes by extruding cross-sections along a road line. The points of a profile are given
 * relative to the road's edges or fences, so one profile adapts to the width, lean and curl of
 * every frame it is placed on. The public functions look up the section at the middle of the
 * stretch, choose a profile for it and pass it to Extrude; painted meshes then have their
 * triangles grouped by texture with EndPart. Fences and barriers are first cut into parts, which
 * leaves openings where roads meet.
 */
#include "tools/track/Surfaces.h"

namespace track
{
namespace
{
constexpr float TextureLength = 16;    // metres of road that one texture covers
constexpr float KerbWidth = 1.2f;

// A point of a profile that is extruded along the road.
struct ProfilePoint
{
    float side;                // -1 left edge, 0 centre, 1 right edge, or a position between
    float right;               // metres to the right of the position given by `side`
    float up;                  // metres above the road
    float u;                   // texture coordinate
    bool isAtFence = false;    // if true, `side` is -1 at the left fence and 1 at the right one

    // On a road 10 metres wide with a right strip of 2 metres, a point with side 1 and right 0.5
    // is at 5.5 metres, or at 7.5 if it is at the fence. Fence() already has the sign of the side,
    // so only the size of `side` is applied to it.
    float OffsetFromCentre(const RoadFrame& frame) const
    {
        return (isAtFence ? frame.Fence(side > 0 ? 1 : -1) * std::abs(side)
                          : side * frame.width / 2) +
               right;
    }
    // The height is measured along the surface's up direction at this very point, not at the
    // centre, so the profile stays upright on a curled road.
    glm::vec3 On(const RoadFrame& frame) const
    {
        return frame.Beside(OffsetFromCentre(frame)) + frame.UpAt(OffsetFromCentre(frame)) * up;
    }
};
using Profile = std::vector<ProfilePoint>;

Profile FenceProfile(Profile profile)
{
    for (ProfilePoint& point : profile)
        point.isAtFence = true;
    return profile;
}

// Divides a line into pieces, so that it can follow a curled or twisted surface.
Profile Between(const ProfilePoint& a, const ProfilePoint& b, int pieces)
{
    // Returns one point more than there are pieces. Height and fence flag are taken from `a`
    // alone, so both ends must have the same.
    Profile profile;
    for (int i = 0; i <= pieces; ++i)
    {
        const float fraction = static_cast<float>(i) / pieces;
        profile.push_back({std::lerp(a.side, b.side, fraction),
                           std::lerp(a.right, b.right, fraction), a.up,
                           std::lerp(a.u, b.u, fraction), a.isAtFence});
    }
    return profile;
}

// A pipe counts before a wall: a pipe value of 180 gives 2 + 7 * 2 = 16 pieces. The result is even
// in each case, so a symmetrical profile has a point on the centre line.
int PiecesAcross(const Section& section)
{
    return section.pipe > 0    ? 2 + static_cast<int>(section.pipe / 24) * 2
           : section.wall != 0 ? 10
                               : 2;
}

// Extrudes a profile along the road. The surface faces up if the profile runs from left to right,
// and left if it runs upward.
void Extrude(const Profile& profile, const RoadLine& line, const Stretch& stretch,
             engine::MeshData& mesh)
{
    // Each pair of neighbouring points becomes a ribbon with vertices of its own. Sharing them
    // between ribbons would force one normal onto both sides of a sharp edge.
    for (size_t i = 0; i + 1 < profile.size(); ++i)
    {
        const uint32_t first = static_cast<uint32_t>(mesh.positions.size());
        for (int step = 0; step <= stretch.steps; ++step)
        {
            const RoadFrame frame = line.At(stretch.At(step));
            const float metresToTheRight =
                profile[i + 1].OffsetFromCentre(frame) - profile[i].OffsetFromCentre(frame);
            const glm::vec3 flat = engine::Normalise(
                glm::cross(frame.forward, profile[i + 1].On(frame) - profile[i].On(frame)));
            for (const ProfilePoint& point : {profile[i], profile[i + 1]})
            {
                // Pieces of constant height take the up direction of the road at each vertex,
                // which shades a curled surface smoothly. It is reversed if the profile runs from
                // right to left, as on an underside. Pieces that rise or fall use the normal of
                // their own plane.
                const bool followsSurface = profile[i].up == profile[i + 1].up;
                mesh.positions.push_back(point.On(frame));
                mesh.normals.push_back(followsSurface ? frame.UpAt(point.OffsetFromCentre(frame)) *
                                                            (metresToTheRight < 0 ? -1.0f : 1.0f)
                                                      : flat);
                // Derived from the position on the road rather than within the stretch, so the
                // texture continues across neighbouring stretches: at metre 40 it is 2.5.
                mesh.uvs.emplace_back(point.u, stretch.At(step) / TextureLength);
            }
        }
        AddRibbonTriangles(mesh, first);
    }
}

// Ends the current part: all triangles added since the previous part get this texture.
void EndPart(PaintedMesh& painted, const std::string& texture)
{
    auto& parts = painted.mesh.parts;
    // Parts follow each other without gaps, so a new one starts where the last one ended. If no
    // triangles were added, neither a part nor a texture is stored, which keeps the two lists in
    // step.
    const uint32_t first = parts.empty() ? 0 : parts.back().first + parts.back().count;
    const uint32_t count = static_cast<uint32_t>(painted.mesh.triangles.size()) - first;
    if (count == 0)
        return;
    parts.push_back({first, count});
    painted.textures.push_back(texture);
}

const std::string& PaintAt(const TrackPlan& plan, const TrackRoad& trackRoad,
                           const Section& section, float from, float to)
{
    // The middle of the step decides. A jump at 100 with a length of 6 covers 94 to 100, so a step
    // from 94 to 96 is painted and one from 92 to 94 is not.
    const auto isOn = [&](const Jump& jump)
    { return (from + to) / 2 > jump.at - jump.length && (from + to) / 2 < jump.at; };
    // The start comes before jumps, and jumps before the section's own paint. The result refers
    // into the plan or the section, so both must outlive it.
    if (trackRoad.IsMain() && from <= 0)
        return plan.paints.start;
    if (trackRoad.IsMain() && std::ranges::any_of(plan.jumps, isOn))
        return plan.paints.jump;
    return section.paint.empty() ? plan.paints.road : section.paint;
}

bool Includes(Sides sides, int side)
{
    return sides == Sides::Both || sides == (side < 0 ? Sides::Left : Sides::Right);
}

// Whether a point of one road's fence lies on another road, so that no fence is needed there. Where
// the fences of two roads coincide, only the side road's fence is kept.
bool IsOnOtherRoad(const std::vector<TrackRoad>& roads, const TrackRoad& own, float metres,
                   const glm::vec3& point)
{
    // Measures the point in the frame of the nearest position on the road. The limit on height
    // lets roads cross above each other without losing their fences, and the one along the road
    // rejects points beyond the ends of the searched range.
    const auto isOn = [&](const TrackRoad& trackRoad, float from, float to, float margin)
    {
        const RoadFrame frame = trackRoad.line.At(trackRoad.line.Nearest(point, from, to));
        const glm::vec3 away = point - frame.centre;
        const float across = glm::dot(away, frame.right);
        return across > frame.Fence(-1) - margin && across < frame.Fence(1) + margin &&
               std::abs(glm::dot(away, frame.up)) < 2 &&
               std::abs(glm::dot(away, frame.forward)) < 0.3f;
    };
    // The negative margin narrows the main road by 0.1 metres on each side, so a point exactly on
    // its fence doesn't count as on the road, and the side road keeps its fence there.
    if (!own.IsMain())
        return isOn(roads.front(), own.leaves - 1, own.joins + 1, -0.1f);
    return std::any_of(roads.begin() + 1, roads.end(),
                       [&](const TrackRoad& side)
                       {
                           // Here the margin is positive, so the main road gives up its fence
                           // where the two coincide. The search is limited to the part of the main
                           // road between the side road's ends.
                           return metres > side.leaves && metres < side.joins &&
                                  isOn(side, 0, side.line.Length(), 0.05f);
                       });
}

// The parts of the stretch that have a fence on this side.
std::vector<Stretch> FencedParts(const std::vector<TrackRoad>& roads, const TrackRoad& trackRoad,
                                 const Stretch& stretch, int side)
{
    constexpr float ClosedPipeCurl = 6.2f;    // radians at which the pipe's edges almost meet
    const Section section = trackRoad.SectionAt(stretch.Middle());
    if (section.gap || !Includes(section.fences, side))
        return {};
    // Fences can begin and end within a step, so they are tested about every quarter of a metre:
    // 10 metres are divided into 40 probes.
    const Stretch probes{stretch.from, stretch.to,
                         static_cast<int>((stretch.to - stretch.from) * 4)};
    const auto isFenced = [&](int probe)
    {
        const float metres = (probes.At(probe) + probes.At(probe + 1)) / 2;
        const RoadFrame frame = trackRoad.line.At(metres);
        return frame.curl < ClosedPipeCurl &&
               !IsOnOtherRoad(roads, trackRoad, metres, frame.Beside(frame.Fence(side)));
    };
    std::vector<Stretch> parts;
    // Each pass collects one run of fenced probes. The increment then skips the unfenced probe
    // that ended it; if the run was empty, nothing is added.
    for (int begin = 0, end = 0; begin < probes.steps; begin = ++end)
    {
        while (end < probes.steps && isFenced(end))
            ++end;
        if (end > begin)
            parts.push_back(stretch.Part(probes.At(begin), probes.At(end)));
    }
    return parts;
}
}    // namespace

// Each pass joins two neighbouring pairs of vertices with two triangles, so four vertices give (0,
// 2, 1) and (1, 2, 3). It runs to the end of the mesh's positions, so it must be called before
// vertices of another ribbon are added.
void AddRibbonTriangles(engine::MeshData& mesh, uint32_t first)
{
    for (uint32_t vertex = first; vertex + 3 < mesh.positions.size(); vertex += 2)
    {
        mesh.AddTriangle(vertex, vertex + 2, vertex + 1);
        mesh.AddTriangle(vertex + 1, vertex + 2, vertex + 3);
    }
}

PaintedMesh RoadSurface(const TrackPlan& plan, const TrackRoad& trackRoad, const Stretch& stretch)
{
    const Section section = trackRoad.SectionAt(stretch.Middle());
    if (section.gap)
        return {};
    // Across the texture, the part beyond the edge takes 5 percent on each side, the kerb the next
    // 7, and the road the rest. Only the road between the kerbs is divided further.
    Profile profile =
        Between({-1, KerbWidth, 0, 0.12f}, {1, -KerbWidth, 0, 0.88f}, PiecesAcross(section));
    profile.insert(profile.begin(), {{-1, -RoadWidthBeyondFence, 0, 0}, {-1, 0, 0, 0.05f}});
    profile.insert(profile.end(), {{1, 0, 0, 0.95f}, {1, RoadWidthBeyondFence, 0, 1}});

    const auto paintOf = [&](int step)
    { return PaintAt(plan, trackRoad, section, stretch.At(step), stretch.At(step + 1)); };
    PaintedMesh painted;
    // Neighbouring steps with the same paint are extruded together and become one part. The first
    // comparison is of a step with itself, so each pass advances by at least one step.
    for (int begin = 0, end = 0; begin < stretch.steps; begin = end)
    {
        while (end < stretch.steps && paintOf(end) == paintOf(begin))
            ++end;
        Extrude(profile, trackRoad.line, {stretch.At(begin), stretch.At(end), end - begin},
                painted.mesh);
        EndPart(painted, paintOf(begin));
    }
    return painted;
}

PaintedMesh Strip(const TrackRoad& trackRoad, const Stretch& stretch, int side)
{
    const Section section = trackRoad.SectionAt(stretch.Middle());
    if (section.gap || section.strips[side > 0] <= 0)
        return {};
    const float outward = static_cast<float>(side);
    // Begins where the road surface ends and reaches equally far beyond the fence, so the fence
    // never stands on the strip's outer edge.
    Profile profile{{outward, outward * RoadWidthBeyondFence, 0, 0},
                    {outward, outward * RoadWidthBeyondFence, 0, 1, true}};
    // Built from the road outward, the left profile runs from right to left and would face down.
    if (side < 0)
        std::ranges::reverse(profile);
    PaintedMesh painted;
    Extrude(profile, trackRoad.line, stretch, painted.mesh);
    EndPart(painted, section.stripPaint);
    return painted;
}

PaintedMesh Barriers(const TrackPlan& plan, const std::vector<TrackRoad>& roads,
                     const TrackRoad& trackRoad, const Stretch& stretch)
{
    constexpr float height = 0.85f;
    constexpr float thickness = 0.75f;
    constexpr float skirtHeight = -1.5f;    // hides the road's edge on hills and bridges
    // Listed from the outside inward, while the right one goes from the inside outward. Both thus
    // run from left to right, which makes their tops face up.
    static const Profile left = FenceProfile({{-1, -thickness, skirtHeight, 1},
                                              {-1, -thickness + 0.15f, height, 0.6f},
                                              {-1, -0.2f, height, 0.4f},
                                              {-1, 0, 0, 0}});
    static const Profile right = FenceProfile({{1, 0, 0, 0},
                                               {1, 0.2f, height, 0.4f},
                                               {1, thickness - 0.15f, height, 0.6f},
                                               {1, thickness, skirtHeight, 1}});
    const Section section = trackRoad.SectionAt(stretch.Middle());
    PaintedMesh painted;
    for (const int side : {-1, 1})
        if (Includes(section.barriers, side))
            for (const Stretch& part : FencedParts(roads, trackRoad, stretch, side))
                Extrude(side < 0 ? left : right, trackRoad.line, part, painted.mesh);
    // The underside runs from right to left so that it faces down. It is extruded over the whole
    // stretch, including places where the barriers are open, and needs only about half as many
    // pieces as the surface: 6 for a wall.
    if (!section.gap && (section.pipe > 0 || section.wall != 0))
        Extrude(Between({1, thickness, skirtHeight, 1}, {-1, -thickness, skirtHeight, 0.7f},
                        PiecesAcross(section) / 2 + 1),
                trackRoad.line, stretch, painted.mesh);
    EndPart(painted, section.barrierPaint.empty() ? plan.paints.barrier : section.barrierPaint);
    return painted;
}

engine::MeshData Fences(const std::vector<TrackRoad>& roads, const TrackRoad& trackRoad,
                        const Stretch& stretch)
{
    // Where the road leans like a wall, cars may fly off, so the fences are higher.
    const float top = trackRoad.SectionAt(stretch.Middle()).wall != 0 ? 6 : 2;
    // The left profile runs down and the right one up, which turns both toward the road. They
    // start half a metre below the surface, so that no gap is left at the foot.
    const Profile left = FenceProfile({{-1, 0, top, 0}, {-1, 0, -0.5f, 0}});
    const Profile right = FenceProfile({{1, 0, -0.5f, 0}, {1, 0, top, 0}});
    engine::MeshData mesh;
    for (const int side : {-1, 1})
        for (const Stretch& part : FencedParts(roads, trackRoad, stretch, side))
            Extrude(side < 0 ? left : right, trackRoad.line, part, mesh);
    return mesh;
}

PaintedMesh Marking(const TrackRoad& trackRoad, const Volume& volume)
{
    // Raised slightly, because surfaces at the same height would flicker through each other.
    constexpr float MarkingHeight = 0.04f;
    // Steps are at most about two metres long, and there is at least one: 7 metres give 4 steps.
    const Stretch stretch{volume.from, volume.to,
                          static_cast<int>(volume.to - volume.from) / 2 + 1};
    const int pieces = PiecesAcross(trackRoad.SectionAt(stretch.Middle()));
    PaintedMesh painted;
    // With `across`, the marking spans the given metres from the centre line; otherwise it reaches
    // from fence to fence.
    Extrude(volume.across
                ? Between({0, volume.across->x, MarkingHeight, 0},
                          {0, volume.across->y, MarkingHeight, 1}, pieces)
                : Between({-1, 0, MarkingHeight, 0, true}, {1, 0, MarkingHeight, 1, true}, pieces),
            trackRoad.line, stretch, painted.mesh);
    EndPart(painted, volume.paint);
    return painted;
}
}    // namespace track
