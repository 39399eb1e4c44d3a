/*
 * Builds and moves the minimap. AddToActiveScene creates the rig, whose OnCreate subscribes to the
 * event that runs Init once the cars stand on the grid. Init sets up the cameras and makes an icon
 * for each car, and from then on LateFrame eases rig and icons towards their cars. Until Init has
 * set m_Target, Follow does nothing.
 */
#include "game/hud/minimap/YxIngameUIMiniMap.h"

#include "game/assets/ResourceLoader.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/hud/YxIngameUI.h"
#include "game/hud/minimap/YxIngameUIMini.h"
#include "game/race/RaceEvents.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUIMiniMap, minimapCamera, m_ObjMiniTexture, m_fRatio, localPosMini)
REQUIRED(YxIngameUIMiniMap, minimapCamera, m_ObjMiniTexture)

void YxIngameUIMiniMap::AddToActiveScene()
{
    const std::string& track = engine::World::Get().ActiveScene().Name();
    // A track without a minimap of its own gets the plain rig.
    if (!engine::Instantiate(
            ResourceLoader::Find<engine::Template>("Tracks/" + track + "_Minimap")))
        ResourceLoader::Instantiate("Tracks/MinimapRig");
}

void YxIngameUIMiniMap::OnCreate()
{
    CarsPlacedOnGrid.Subscribe(*this, &YxIngameUIMiniMap::Init);
}

void YxIngameUIMiniMap::Init(bool)
{
    constexpr float IconSize = 35;    // metres
    const YxIngameUI* const hud = YxIngameUI::Get();
    if (!hud)
        return;
    // The chase camera must not draw the minimap's layer, and the minimap's camera draws nothing
    // else.
    if (engine::Camera* const chase = YxGameGlobals::Camera().VehicleCamera())
        chase->SetLayers(chase->Layers() & ~MaskOf(m_LayerMinimap));
    minimapCamera->SetLayers(MaskOf(m_LayerMinimap));
    minimapCamera->SetTarget(hud->MinimapRenderTexture);
    minimapCamera->SetEnabled(true);

    m_Target = YxGameGlobals::m_ScriptVL;
    for (const engine::Handle<YxVehicleBase>& car : YxGameGlobals::m_ScriptGM->Vehicles())
    {
        engine::SceneObject& icon = *engine::Instantiate(m_ObjMiniTexture.Get());
        icon.SetLocalScale(glm::vec3(IconSize));
        icon.SetActive(true);
        icon.Get<YxIngameUIMini>()->Init(car == m_Target, *car);
        m_listTranMiniTexture.push_back({car, icon});
    }
    // A fraction of 1 puts everything in place at once; otherwise the map would drift in from
    // where the template stood.
    Follow(1);
}

void YxIngameUIMiniMap::LateFrame(float)
{
    Follow(m_fRatio);
}

void YxIngameUIMiniMap::Follow(float followFraction)
{
    constexpr float LocalIconHeight = 10;    // metres above the lowest icon
    if (!m_Target)
        return;
    const auto moveAbove = [&](engine::SceneObject& object, const YxVehicleBase& car, float height)
    {
        const glm::vec3 carPosition = car.BodyPosition();
        object.SetPosition(engine::Lerp(object.Position(), {carPosition.x, height, carPosition.z},
                                        followFraction));
    };
    engine::SceneObject& rig = Object();
    // Only the heading is used, so the map stays level when the car pitches or rolls.
    const float heading = engine::ToEuler(m_Target->Object().Rotation()).y;
    moveAbove(rig, *m_Target, rig.Position().y);
    rig.SetRotation(
        engine::Slerp(rig.Rotation(), engine::FromEuler({0, heading, 0}), followFraction));

    // Icons are stacked 1 apart so that they don't share a plane when cars overlap. By default the
    // first is at -50 and the second at -49, while the local car's is at -40.
    float height = localPosMini.y;
    for (const auto& [car, icon] : m_listTranMiniTexture)
    {
        if (!car)
            return;
        moveAbove(*icon, *car, car == m_Target ? localPosMini.y + LocalIconHeight : height);
        // Icons turn with the map, not with their own cars, so they stay upright on the screen.
        icon->SetRotation(rig.Rotation());
        ++height;
    }
}
}    // namespace game
