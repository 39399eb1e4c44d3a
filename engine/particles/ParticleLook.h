// How particles look over their lifetime.
#pragma once

#include "engine/math/Curve.h"
#include "engine/reflect/Describe.h"
#include "engine/render/DrawList.h"

namespace engine
{
struct Particle
{
    glm::vec3 position;
    glm::vec3 velocity;
    float age;    // seconds
    float life;
    float size;    // metres, before m_SizeOverLife is applied
    float angle;
    float spin;
    Colour colour;
};

class ParticleLook
{
    GROUP(ParticleLook)

public:
    // The colour that a particle starts with. `fraction` mixes the two start colours, if there are
    // two.
    Colour StartColour(float fraction) const
    {
        return m_OtherColour ? Lerp(m_Colour, *m_OtherColour, fraction) : m_Colour;
    }

    void SetOrder(int order) { m_Order = order; }

    // `toWorld` is null if the particles are stored in world space.
    void Draw(DrawList& list, const std::shared_ptr<const Material>& material,
              const std::vector<Particle>& particles, const glm::mat4* toWorld) const;

    struct ColourKey
    {
        RECORD(ColourKey)
        float at = 0;    // fraction of the lifetime
        Colour colour;
    };

private:
    struct Moment
    {
        float size;
        Colour colour;
    };
    const Moment& At(float fraction) const;
    std::pair<glm::vec3, glm::vec3> AxesOf(const Particle& particle, float halfSize,
                                           const glm::vec3& flight, const glm::vec3& position,
                                           const View& view) const;
    Rect SheetRectAt(float fraction) const;

    Colour m_Colour;
    std::optional<Colour> m_OtherColour;
    std::vector<ColourKey> m_ColourOverLife;    // multiplies the start colour
    Curve m_SizeOverLife;                       // multiplies the start size
    // Lengthens each particle by the distance that it flies in this many seconds.
    float m_Stretch = 0;
    glm::vec2 m_SheetGrid{1, 1};    // columns and rows of frames in the texture, shown in sequence
    int m_Order = 0;                // systems with a higher order are drawn on top

    static constexpr size_t Steps = 32;
    mutable std::vector<Moment> m_CurveSamples;    // computed when first drawn
};
}    // namespace engine
