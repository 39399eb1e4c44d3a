/*
 * Draws skid marks as one mesh, with a quad from each section to the one before it. Sections are
 * kept in a ring, so new ones replace the oldest when it is full. AddSkidMark returns an index
 * that the caller passes back with the next point to continue the mark, or NewMark to begin
 * another. Changes are collected in m_MeshData and reach the mesh in LateFrame.
 */
#include "game/presentation/kart/effects/YxSkidMark.h"

#include "game/settings/YxInGameOption.h"

#include <cmath>

namespace game
{
DESCRIBE(YxSkidMark, skidmarksMaterial)

static constexpr float MARK_WIDTH = 0.3f;
static constexpr float GROUND_OFFSET = 0.06f;
static constexpr float MIN_DISTANCE = 0.5f;

void YxSkidMark::OnCreate()
{
    constexpr float MaxMarks = 2048;
    // Values below 1 count as 1, so there are at most 2048 sections. A division of 4 gives 512.
    const float division = std::max(1.0f, YxInGameOption::Get().m_SkidMarkDivision);
    skidmarks.resize(size_t(std::round(MaxMarks / division)));
    m_Mesh = Object().Add<engine::DynamicMesh>();
    m_Mesh->SetMaterial(skidmarksMaterial);
}

int YxSkidMark::AddSkidMark(const glm::vec3& position, const glm::vec3& normal, float intensity,
                            int lastIndex)
{
    if (intensity < 0)
        return NewMark;
    const glm::vec3 markPosition = position + normal * GROUND_OFFSET;
    // Returning the old index lets the mark go on from the same section until the wheel has moved
    // far enough. It also keeps the two points apart, so Join gets a direction.
    if (lastIndex != NewMark &&
        engine::Distance(markPosition, skidmarks[lastIndex].Pos) < MIN_DISTANCE)
        return lastIndex;

    const int index = markIndex;
    markIndex = (markIndex + 1) % int(skidmarks.size());
    skidmarks[index] = {markPosition, markPosition, markPosition,
                        uint8_t(std::min(intensity, 1.0f) * 255), lastIndex};
    // Must come before WriteQuad, which copies the edges that Join sets.
    if (lastIndex != NewMark)
        Join(skidmarks[lastIndex], skidmarks[index], normal);
    WriteQuad(index);
    return index;
}

void YxSkidMark::Join(MarkSection& last, MarkSection& section, const glm::vec3& normal) const
{
    // Points across the mark, in the plane of the road, and is half the width long: 0.15 to each
    // side.
    const glm::vec3 left =
        engine::Normalise(glm::cross(section.Pos - last.Pos, normal)) * (MARK_WIDTH / 2);
    section.Posl = section.Pos + left;
    section.Posr = section.Pos - left;
    if (last.LastIndex != NewMark)
        return;
    last.Posl = section.Posl;    // makes the mark invisible between its first two points
    last.Posr = section.Posr;
}

// A mark's first section is a single point. Its quad is invisible, but replaces any older one at
// this index.
void YxSkidMark::WriteQuad(int index)
{
    const size_t first = size_t(index) * 4;
    // Indices rise by one until the ring wraps, so each new index adds exactly one quad. After
    // that, the triangles and uvs stay and only positions and colours are overwritten.
    if (first >= m_MeshData.positions.size())
    {
        m_MeshData.positions.resize(first + 4);
        m_MeshData.uvs.insert(m_MeshData.uvs.end(), {{0, 0}, {1, 0}, {0, 1}, {1, 1}});
        m_MeshData.colours.resize(first + 4);
        const auto firstVertex = uint32_t(first);
        m_MeshData.AddTriangle(firstVertex, firstVertex + 2, firstVertex + 1);
        m_MeshData.AddTriangle(firstVertex + 2, firstVertex + 3, firstVertex + 1);
    }
    const MarkSection& section = skidmarks[index];
    const MarkSection& last = section.LastIndex == NewMark ? section : skidmarks[section.LastIndex];
    const glm::vec3 positions[] = {last.Posl, last.Posr, section.Posl, section.Posr};
    std::ranges::copy(positions, m_MeshData.positions.begin() + first);
    // The alpha carries the intensity. Each end of the quad has its own, so the shade changes
    // gradually between sections.
    const engine::PackedColour previousColour(0, 0, 0, last.Intensity);
    const engine::PackedColour colour(0, 0, 0, section.Intensity);
    const engine::PackedColour colours[] = {previousColour, previousColour, colour, colour};
    std::ranges::copy(colours, m_MeshData.colours.begin() + first);
    meshUpdated = true;
}

void YxSkidMark::LateFrame(float seconds)
{
    if (!meshUpdated)
        return;
    meshUpdated = false;
    // Sends the data once per frame, however many sections were added. It isn't moved from,
    // because later quads are written into the same arrays.
    m_Mesh->SetData(m_MeshData);
}
}    // namespace game
