/*
 * Casts one ray from the object along its forward axis and lays a single quad flat on the ground
 * that it hits. The quad's opacity is m_Alpha times a fade that depends on how much of the reach
 * the ray has used up. Nothing is kept between frames, so each camera that draws the projector
 * casts the ray again.
 */
#include "engine/render/Projector.h"

#include "engine/physics/Physics.h"

namespace engine
{
DESCRIBE(Projector, m_HalfHeight, m_Aspect, m_Reach, m_Alpha)

// The road and its verge.
static constexpr uint32_t GroundLayers = 1u << 8 | 1u << 9;

// A soft dark spot, for projectors without a material.
static const std::shared_ptr<Material>& DefaultShadow()
{
    static const auto spot = []
    {
        constexpr int Size = 64;
        std::vector<uint8_t> pixels;
        for (int y = 0; y < Size; ++y)
            for (int x = 0; x < Size; ++x)
            {
                // A rounded square is easier to hide under a car than a circle.
                const auto fromCentre = [](int at)
                { return std::abs(at + 0.5f - Size / 2) / (Size / 2); };
                const float distance = std::pow(
                    std::pow(fromCentre(x), 3.0f) + std::pow(fromCentre(y), 3.0f), 1 / 3.0f);
                // Fully dark up to a distance of 0.55, then fading to nothing at 1. The next line
                // smooths both ends of the fade: at 0.775, `dark` is 0.5 and the alpha about 127.
                const float dark = Clamp((1 - distance) / 0.45f, 0.0f, 1.0f);
                const auto alpha = uint8_t(255 * dark * dark * (3 - 2 * dark));
                pixels.insert(pixels.end(), {255, 255, 255, alpha});
            }
        const auto texture = std::make_shared<Texture>(Size, Size, std::move(pixels));
        texture->SetRepeats(false);
        const auto material = std::make_shared<Material>("Unlit/Transparent");
        material->SetTexture("_MainTex", texture);
        material->SetColour({0.13f, 0.13f, 0.3f, 1});
        return material;
    }();
    return spot;
}

// The opacity at a distance of `distanceFraction` times the projector's reach.
static float OpacityAt(const Material& material, float distanceFraction)
{
    const auto ramp = material.GetTexture("_FalloffTex");
    // Without a ramp whose pixels are in memory, the projection is opaque up to half the reach and
    // then fades evenly: at 0.75 of the reach, the opacity is 0.5.
    if (!ramp || ramp->Pixels().empty())
        return Clamp(2 * (1 - distanceFraction), 0.0f, 1.0f);
    // With a width of 256, a fraction of 0.5 reads column 128. A fraction of 1 would give column
    // 256, so it's clamped to 255.
    const int column = Clamp(int(distanceFraction * float(ramp->Width())), 0, ramp->Width() - 1);
    return ramp->Pixels()[size_t(column) * 4 + 3] / 255.0f;
}

Box Projector::Bounds() const
{
    // The hit point can be up to m_Reach away in whichever direction the object faces, so the
    // reach is added on all sides.
    const float size = std::max(m_HalfHeight, m_HalfHeight * m_Aspect) + m_Reach;
    const glm::vec3 position = Object().Position();
    return {position - size, position + size};
}

void Projector::Draw(DrawList& list) const
{
    const glm::mat4 world = Object().InterpolatedMatrix();
    const glm::vec3 from(world[3]);
    const glm::vec3 forward = Normalise(glm::vec3(world[2]));
    const RaycastHit ground = Physics::Get().Raycast(from, forward, m_Reach, GroundLayers);
    if (!ground || m_HalfHeight <= 0 || m_Alpha <= 0)
        return;
    // Only an empty list gets the dark spot. If the first slot exists but is null, SharedMaterial
    // returns the standard material.
    const auto material = m_Materials.empty() ? DefaultShadow() : SharedMaterial();
    const float alpha = m_Alpha * OpacityAt(*material, ground.distance / m_Reach);
    // Flattening the object's up axis onto the ground makes the quad follow slopes. On level
    // ground with `up` = (0, 0, 1), `right` becomes (1, 0, 0).
    const glm::vec3 up = Normalise(ProjectOnPlane(glm::vec3(world[1]), ground.normal));
    const glm::vec3 right = glm::cross(up, -ground.normal);
    // In the ground's own plane, the quad would flicker, as both would have the same depth.
    constexpr float HeightAboveGround = 0.02f;
    list.BatchFor(material, list.GetView().DepthOf(ground.point), OrderBelowOthers)
        .AddQuad(ground.point + ground.normal * HeightAboveGround, right * m_HalfHeight * m_Aspect,
                 up * m_HalfHeight, {1, 1, 1, alpha});
}
}    // namespace engine
