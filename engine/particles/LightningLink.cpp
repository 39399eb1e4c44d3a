/*
 * Draws a bolt as a zigzag ribbon that is turned towards the camera. Reshape picks random sideways
 * offsets, and Frame calls it again whenever m_Interval has passed. Draw spreads these offsets
 * along the current line between both ends, so the bolt follows moving objects even between two
 * reshapes.
 */
#include "engine/particles/LightningLink.h"

namespace engine
{
DESCRIBE(LightningLink, m_Target, m_TargetOffset, m_Width, m_Bends, m_Swing, m_Interval, m_Colour,
         m_CoreColour)

void LightningLink::OnCreate()
{
    m_Random.Seed(uint32_t(InstanceId()));
    Reshape();
}

void LightningLink::Frame(float seconds)
{
    m_Age += seconds;
    if (m_Age >= m_Interval)
        Reshape();
}

// Makes a new zigzag between the two fixed ends.
void LightningLink::Reshape()
{
    m_Age = 0;
    // Two more entries than bends: the first and last stay 0, which pins the ends. With 8 bends
    // there are 10.
    m_Swings.assign(size_t(std::max(m_Bends, 0)) + 2, 0);
    float side = m_Random.Fraction() < 0.5f ? -1.0f : 1.0f;
    // Bends alternate between the sides, but may cross the line a little: with a swing of 0.4, an
    // offset lies between -0.12 and 0.4 towards its side.
    for (size_t bend = 1; bend + 1 < m_Swings.size(); ++bend, side = -side)
        m_Swings[bend] = side * m_Swing * m_Random.Range(-0.3f, 1.0f);
}

glm::vec3 LightningLink::Start() const
{
    return Object().InterpolatedMatrix()[3];
}

// Requires a target; callers check this first.
glm::vec3 LightningLink::End() const
{
    return m_Target->InterpolatedMatrix() * glm::vec4(m_TargetOffset, 1);
}

Box LightningLink::Bounds() const
{
    Box bounds;
    for (const glm::vec3& end : {Start(), m_Target ? End() : Start()})
    {
        bounds.Grow(end - (m_Swing + m_Width));
        bounds.Grow(end + (m_Swing + m_Width));
    }
    return bounds;
}

void LightningLink::Draw(DrawList& list) const
{
    // The length of the matrix's first column is the object's scale along its x axis.
    const float scale = Length(glm::vec3(Object().InterpolatedMatrix()[0]));
    if (!m_Target || scale < 0.01f)
        return;
    const glm::vec3 start = Start();
    const glm::vec3 toEnd = End() - start;
    const View& view = list.GetView();
    // Perpendicular to both the bolt and the line of sight, so the ribbon shows its flat side. The
    // scale affects the width and the swings alike.
    const glm::vec3 side = Normalise(glm::cross(toEnd, start - view.Eye())) * scale;

    // The colours across the ribbon: a white-hot core, the bolt's colour, and a fading rim.
    const Colour rim{m_Colour.r, m_Colour.g, m_Colour.b, 0};
    const std::pair<float, Colour> ribbonColours[] = {{-0.5f, rim},          {-0.3f, m_Colour},
                                                      {-0.1f, m_CoreColour}, {0.1f, m_CoreColour},
                                                      {0.3f, m_Colour},      {0.5f, rim}};
    constexpr auto RibbonColourCount = uint32_t(std::size(ribbonColours));

    static const auto defaultMaterial = std::make_shared<Material>("Particle");
    Batch& batch = list.BatchFor(m_Materials.empty() ? defaultMaterial : SharedMaterial(),
                                 view.DepthOf(start + toEnd * 0.5f));
    for (size_t bend = 0; bend < m_Swings.size(); ++bend)
    {
        // m_Swings has at least two entries after Reshape, so the divisor isn't 0.
        const float fraction = float(bend) / float(m_Swings.size() - 1);
        // The batch may already contain other vertices, so indices count from here.
        const auto first = uint32_t(batch.vertices.size());
        for (const auto& [across, colour] : ribbonColours)
            batch.AddVertex(start + toEnd * fraction + side * (m_Swings[bend] + across * m_Width),
                            {fraction, across + 0.5f}, colour);
        // Joins this row of six vertices to the previous one with five quads; the first row has
        // none before it. Subtracting the row length gives the same place in the previous row. Ten
        // rows make 60 vertices and 90 triangles.
        for (uint32_t vertex = first; bend > 0 && vertex + 1 < first + RibbonColourCount; ++vertex)
        {
            batch.AddTriangle(vertex - RibbonColourCount, vertex, vertex + 1);
            batch.AddTriangle(vertex - RibbonColourCount, vertex + 1,
                              vertex + 1 - RibbonColourCount);
        }
    }
}
}    // namespace engine
