#include "engine/particles/ParticleLook.h"

#include <cmath>

namespace engine
{
DESCRIBE(ParticleLook::ColourKey, at, colour)
DESCRIBE(ParticleLook, m_Colour, m_OtherColour, m_ColourOverLife, m_SizeOverLife, m_Stretch,
         m_Pictures, m_Order)

static Colour ColourAt(const std::vector<ParticleLook::ColourKey>& keys, float share)
{
    if (keys.empty())
        return {};
    const auto next = std::ranges::upper_bound(keys, share, {}, &ParticleLook::ColourKey::at);
    if (next == keys.begin() || next == keys.end())
        return next == keys.end() ? keys.back().colour : next->colour;
    const auto last = next - 1;
    return Lerp(last->colour, next->colour, InverseLerp(last->at, next->at, share));
}

const ParticleLook::Moment& ParticleLook::At(float share) const
{
    if (m_Moments.empty())
        for (size_t i = 0; i <= Steps; ++i)
        {
            const float at = float(i) / Steps;
            m_Moments.push_back({m_SizeOverLife.Keys().empty() ? 1 : m_SizeOverLife.At(at),
                                 ColourAt(m_ColourOverLife, at)});
        }
    return m_Moments[size_t(Clamp(share, 0.0f, 1.0f) * Steps)];
}

void ParticleLook::Draw(DrawList& list, const std::shared_ptr<const Material>& material,
                        const std::vector<Particle>& particles, const glm::mat4* toWorld) const
{
    const View& view = list.GetView();
    float farthest = 0;
    for (const Particle& particle : particles)
    {
        const glm::vec3 place =
            toWorld ? glm::vec3(*toWorld * glm::vec4(particle.position, 1)) : particle.position;
        farthest = std::max(farthest, view.DepthOf(place));
    }
    Batch& batch = list.BatchFor(material, farthest, m_Order);

    const int columns = std::max(1, ToInt(m_Pictures.x));
    const int rows = std::max(1, ToInt(m_Pictures.y));
    for (const Particle& particle : particles)
    {
        const float share = particle.age / particle.life;
        const Moment& moment = At(share);
        const float half = particle.size * moment.size * 0.5f;
        const glm::vec3 place =
            toWorld ? glm::vec3(*toWorld * glm::vec4(particle.position, 1)) : particle.position;

        glm::vec3 right = view.RightDirection() * half;
        glm::vec3 up = view.UpDirection() * half;
        if (m_Stretch > 0)
        {
            const glm::vec3 flight =
                toWorld ? glm::mat3(*toWorld) * particle.velocity : particle.velocity;
            const glm::vec3 across = Normalise(glm::cross(flight, place - view.Eye()));
            right = across * half;
            up = Normalise(flight) * half + flight * (m_Stretch * 0.5f);
        }
        else if (particle.angle != 0)
        {
            const float sine = std::sin(glm::radians(particle.angle));
            const float cosine = std::cos(glm::radians(particle.angle));
            const glm::vec3 turned = right * cosine - up * sine;
            up = right * sine + up * cosine;
            right = turned;
        }

        Rect picture{0, 0, 1, 1};
        if (columns * rows > 1)
        {
            // From the upper left, as one reads.
            const int index = std::min(columns * rows - 1, int(share * float(columns * rows)));
            picture = {float(index % columns) / float(columns),
                       1 - float(index / columns + 1) / float(rows), 1 / float(columns),
                       1 / float(rows)};
        }
        const Colour& first = particle.colour;
        const Colour& now = moment.colour;
        batch.AddQuad(place, right, up,
                      {first.r * now.r, first.g * now.g, first.b * now.b, first.a * now.a},
                      picture);
    }
}
}    // namespace engine
