/*
 * Derives the names and the large texture of a league class, and draws the light that sweeps over
 * that texture. ShowEmblem gives the same texture to the picture and to the light, which keeps it
 * in its own copy of the material. From then on, Frame advances a clock that wraps after sweep and
 * pause, and Fill builds the band of light from that clock and the texture that Part returns.
 */
#include "game/results/classes/LeagueEmblem.h"

#include "game/assets/ResourceLoader.h"
#include "game/core/text/UtilEnum.h"
#include "game/data/YxLocalization.h"

namespace game
{
DESCRIBE(EmblemShine, m_SweepSeconds, m_PauseSeconds, m_HalfBandWidth, m_Slant)

constexpr char ShineTextureName[] = "_SubTex";

std::string LeagueNameKey(LeagueClass leagueClass)
{
    return UtilEnum::GetString(leagueClass);
}

std::string LeagueName(LeagueClass leagueClass)
{
    return YxLocalization::Get().GetFormattedText(LeagueNameKey(leagueClass));
}

std::string EmblemName(LeagueClass leagueClass)
{
    return UtilEnum::GetString(leagueClass, false);
}

std::shared_ptr<engine::Texture> LoadEmblem(LeagueClass leagueClass)
{
    if (leagueClass == LeagueClass::None)
        return nullptr;
    return ResourceLoader::Load<engine::Texture>("Sprites/League/" + EmblemName(leagueClass));
}

void ShowEmblem(LeagueClass leagueClass, engine::TextureWidget* icon, EmblemShine* effect)
{
    const auto emblem = LoadEmblem(leagueClass);
    if (icon)
        icon->SetTexture(emblem);
    if (effect)
        effect->SetEmblem(emblem);
}

// --- the light ---

// Changes a copy of the material, because all emblems share the original.
void EmblemShine::SetEmblem(const std::shared_ptr<engine::Texture>& emblem)
{
    if (!GetMaterial())
        return;
    const auto own = GetMaterial()->Copy();
    own->Add(ShineTextureName, emblem);
    SetMaterial(own);
}

void EmblemShine::Frame(float seconds)
{
    const bool wasSweeping = m_Time < m_SweepSeconds;
    m_Time = std::fmod(m_Time + seconds, m_SweepSeconds + m_PauseSeconds);
    // The frame in which a sweep ends must still redraw, or the last band would stay visible: 0.79
    // s plus 0.016 s passes the 0.8 s sweep, and Fill then draws nothing. During the rest of the
    // pause, nothing needs to be redrawn.
    if (wasSweeping || m_Time < m_SweepSeconds)
        MarkChanged();
}

engine::PicturePart EmblemShine::Part() const
{
    return {GetMaterial() ? GetMaterial()->GetTexture(ShineTextureName) : nullptr,
            {0, 0, 1, 1},
            {1, 1}};
}

void EmblemShine::Fill(engine::WidgetShape& shape)
{
    const engine::PicturePart part = Part();
    if (!part.texture || m_Time >= m_SweepSeconds)
        return;
    // Lets the band start and end completely outside the emblem. With 0.16 and 0.2, its middle
    // runs from -0.36 to 1.36; at the start, its rightmost corner is at -0.36 + 0.16 + 0.2 = 0,
    // exactly on the left edge.
    const float reach = m_HalfBandWidth + m_Slant;
    const float middle = engine::Lerp(-reach, 1 + reach, m_Time / m_SweepSeconds);
    const auto vertex = [&](float across, float up)
    {
        // The slant moves the bottom of the band to the left and the top to the right by the same
        // amount, so the middle of the band stays where it is at half height.
        const glm::vec2 uv(middle + across * m_HalfBandWidth + (2 * up - 1) * m_Slant, up);
        return engine::Canvas::Vertex{
            PointOf(LocalRect(), uv), uv, {255, 255, 255, across == 0 ? 255 : 0}};
    };
    auto& vertices = shape.PartFor(LookOf(part)).vertices;
    // Two quads side by side, because the light is opaque along the middle line and fades to
    // transparent at both edges.
    for (const float left : {-1.0f, 0.0f})
        vertices.insert(vertices.end(), {vertex(left, 0), vertex(left, 1), vertex(left + 1, 1),
                                         vertex(left + 1, 0)});
}
}    // namespace game
