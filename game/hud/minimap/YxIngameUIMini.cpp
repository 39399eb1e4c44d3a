/*
 * Gives an icon its mesh and picks its texture from the car's team and from whether it is the
 * player's own.
 */
#include "game/hud/minimap/YxIngameUIMini.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUIMini, m_Render, m_Texture, m_Texture_TeamColor)
REQUIRED(YxIngameUIMini, m_Render, m_Texture, m_Texture_TeamColor)

static engine::MeshData FlatSquare()
{
    // Centred on the origin with sides of 1, so the object's scale is the icon's size: uv (0, 0)
    // lies at x and z of -0.5.
    engine::MeshData square;
    square.uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    for (const glm::vec2& uv : square.uvs)
        square.positions.emplace_back(uv.x - 0.5f, 0, uv.y - 0.5f);
    square.triangles = {0, 1, 2, 0, 2, 3};
    return square;
}

void YxIngameUIMini::Init(bool isLocal, const YxVehicleBase& car)
{
    const bool isBlue = car.m_Team == DqTeamColor::BLUE;
    // The player's car, and cars that are neither red nor blue, keep the ordinary textures.
    const bool showsTeam = !isLocal && YxGameGlobals::m_ScriptGM->IsTeamMode() &&
                           (isBlue || car.m_Team == DqTeamColor::RED);
    m_Render->SetMesh(std::make_shared<engine::Mesh>(FlatSquare()));
    m_Render->OwnMaterial()->SetTexture("_MainTex", showsTeam ? m_Texture_TeamColor.at(isBlue)
                                                              : m_Texture.at(!isLocal));
}
}    // namespace game
