/*
 * Turns particles into textured quads, all in one batch. A particle's age as a fraction of its
 * life selects its size and colour from a sampled table and its frame from the texture sheet,
 * while AxesOf decides how the quad is turned. The table is filled when At is first called and
 * then reused, so the curves aren't evaluated for each particle.
 */
#include "engine/particles/ParticleLook.h"

#include <cmath>

namespace engine
{
DESCRIBE(ParticleLook::ColourKey, at, colour)
DESCRIBE(ParticleLook, m_Colour, m_OtherColour, m_ColourOverLife, m_SizeOverLife, m_Stretch,
         m_SheetGrid, m_Order)

static Colour ColourAt(const std::vector<ParticleLook::ColourKey>& keys, float fraction)
{
    if (keys.empty())
        return {};
    // Finds the first key after the fraction, which requires keys sorted by `at`. With keys at 0.2
    // and 0.6, a fraction of 0.3 blends them by 0.25. Outside the keys, the nearest one's colour
    // applies.
    const auto next = std::ranges::upper_bound(keys, fraction, {}, &ParticleLook::ColourKey::at);
    if (next == keys.begin() || next == keys.end())
        return next == keys.end() ? keys.back().colour : next->colour;
    // `last` is at or before the fraction and `next` is after it, so the two never share a
    // position, even if other keys do.
    const auto last = next - 1;
    return Lerp(last->colour, next->colour, InverseLerp(last->at, next->at, fraction));
}

const ParticleLook::Moment& ParticleLook::At(float fraction) const
{
    // Takes one sample more than Steps, so that a fraction of exactly 1 has its own entry.
    if (m_CurveSamples.empty())
        for (size_t i = 0; i <= Steps; ++i)
        {
            const float at = float(i) / Steps;
            // Without a size curve, particles keep their full size.
            m_CurveSamples.push_back({m_SizeOverLife.Keys().empty() ? 1 : m_SizeOverLife.At(at),
                                      ColourAt(m_ColourOverLife, at)});
        }
    // Rounds down to a sample without blending. The clamp keeps the index in range for particles
    // older than their life.
    return m_CurveSamples[size_t(Clamp(fraction, 0.0f, 1.0f) * Steps)];
}

void ParticleLook::Draw(DrawList& list, const std::shared_ptr<const Material>& material,
                        const std::vector<Particle>& particles, const glm::mat4* toWorld) const
{
    const View& view = list.GetView();
    const auto positionOf = [toWorld](const Particle& particle)
    { return toWorld ? glm::vec3(*toWorld * glm::vec4(particle.position, 1)) : particle.position; };
    // The whole batch is placed by its farthest particle; the particles aren't sorted among
    // themselves.
    float farthestDepth = 0;
    for (const Particle& particle : particles)
        farthestDepth = std::max(farthestDepth, view.DepthOf(positionOf(particle)));
    Batch& batch = list.BatchFor(material, farthestDepth, m_Order);

    for (const Particle& particle : particles)
    {
        const float fraction = particle.age / particle.life;
        const Moment& moment = At(fraction);
        const glm::vec3 position = positionOf(particle);
        // Only the matrix's rotation and scale apply to a velocity, not its translation. Without a
        // matrix, the particles are already in world space.
        const glm::vec3 flight =
            toWorld ? glm::mat3(*toWorld) * particle.velocity : particle.velocity;
        const auto [right, up] =
            AxesOf(particle, particle.size * moment.size * 0.5f, flight, position, view);
        const Colour& first = particle.colour;
        const Colour& now = moment.colour;
        batch.AddQuad(position, right, up,
                      {first.r * now.r, first.g * now.g, first.b * now.b, first.a * now.a},
                      SheetRectAt(fraction));
    }
}

// The vectors from the centre to the right and upper edges. Stretched particles point along their
// flight, others face the camera.
std::pair<glm::vec3, glm::vec3> ParticleLook::AxesOf(const Particle& particle, float halfSize,
                                                     const glm::vec3& flight,
                                                     const glm::vec3& position,
                                                     const View& view) const
{
    // Half the stretch is added at each end, in proportion to speed: with a half size of 0.1, a
    // speed of 4 and a stretch of 0.5, `up` is 1.1 long. The particle's own angle is ignored.
    if (m_Stretch > 0)
        return {Normalise(glm::cross(flight, position - view.Eye())) * halfSize,
                Normalise(flight) * halfSize + flight * (m_Stretch * 0.5f)};
    const glm::vec3 right = view.RightDirection() * halfSize;
    const glm::vec3 up = view.UpDirection() * halfSize;
    if (particle.angle == 0)
        return {right, up};
    // Turns both vectors within the camera's plane, clockwise for positive angles: at 90 degrees,
    // `right` points down.
    const float sine = std::sin(glm::radians(particle.angle));
    const float cosine = std::cos(glm::radians(particle.angle));
    return {right * cosine - up * sine, right * sine + up * cosine};
}

// The texture's frames follow one another row by row, from the upper left.
Rect ParticleLook::SheetRectAt(float fraction) const
{
    const int columns = std::max(1, ToInt(m_SheetGrid.x));
    const int rows = std::max(1, ToInt(m_SheetGrid.y));
    // At the end of life the product equals the number of frames, so the minimum keeps the last
    // one.
    const int index = std::min(columns * rows - 1, int(fraction * float(columns * rows)));
    // Texture coordinates start at the bottom, while rows count from the top. In a grid of 4 by 2,
    // a fraction of 0.7 gives index 5: column 1, row 1, so the rectangle starts at 0.25, 0.
    return {float(index % columns) / float(columns), 1 - float(index / columns + 1) / float(rows),
            1 / float(columns), 1 / float(rows)};
}
}    // namespace engine
