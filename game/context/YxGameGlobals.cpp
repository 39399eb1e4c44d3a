/*
 * Connects the parts of a race through static handles and pointers, and answers questions about
 * cars for code that knows only their scene objects. Such a question goes from the object's id to
 * the car, then through the race master's StatusOf to the car's status. Without a master or a
 * matching car, the status is empty and the answer is false or null. The HUD, sound, camera and
 * network start as defaults and are replaced through Use.
 */
#include "game/context/YxGameGlobals.h"

#include "engine/physics/RigidBody.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "game/context/YxGM.h"

namespace game
{
namespace
{
// Use puts these back when it gets null, so the four pointers below are never null.
RaceHud s_NoHud;
RaceSound s_NoSound;
RaceCamera s_NoCamera;
RaceNetwork s_NoNetwork;

YxGM::CarStatus StatusOf(const YxVehicleBase* car)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    return master && car ? master->StatusOf(*car) : YxGM::CarStatus();
}

bool IsCarPaint(const engine::Material* material)
{
    // The search is case-sensitive and finds "NO" anywhere in the name: "BODY_NO" is excluded, but
    // "Nose" isn't.
    return material && material->Name().find("NO") == std::string::npos &&
           (material->IsPaint() || material->Shader() == YxGameGlobals::CarShader);
}

// Calls `getMaterial(renderer, slot)` for each car paint in the object's subtree, and returns the
// results.
template <class GetMaterial>
auto CollectCarPaint(const engine::SceneObject* object, GetMaterial getMaterial)
{
    // The element type follows from `getMaterial`, so the same loop can return modifiable or const
    // materials. The test below reads the shared material, so `getMaterial` runs only for slots
    // with car paint. A material used in two slots is listed twice.
    std::vector<std::invoke_result_t<GetMaterial, engine::Renderer*, size_t>> materials;
    if (!object)
        return materials;
    for (engine::Renderer* renderer : object->GetAllInSubtree<engine::Renderer>())
        for (size_t slot = 0; slot < renderer->MaterialCount(); ++slot)
            if (IsCarPaint(renderer->SharedMaterial(slot).get()))
                materials.push_back(std::invoke(getMaterial, renderer, slot));
    return materials;
}
}    // namespace

RaceHud* YxGameGlobals::s_Hud = &s_NoHud;
RaceSound* YxGameGlobals::s_Sound = &s_NoSound;
RaceCamera* YxGameGlobals::s_Camera = &s_NoCamera;
RaceNetwork* YxGameGlobals::s_Network = &s_NoNetwork;

// Stores a plain pointer and doesn't take ownership. Unlike the handles, it doesn't become null
// when the object is destroyed, so Hud would then return a dangling reference. A later
// registration replaces the earlier one.
void YxGameGlobals::Use(RaceHud* hud)
{
    s_Hud = hud ? hud : &s_NoHud;
}
void YxGameGlobals::Use(RaceSound* sound)
{
    s_Sound = sound ? sound : &s_NoSound;
}
void YxGameGlobals::Use(RaceCamera* camera)
{
    s_Camera = camera ? camera : &s_NoCamera;
}
void YxGameGlobals::Use(RaceNetwork* network)
{
    s_Network = network ? network : &s_NoNetwork;
}
bool YxGameGlobals::HasCamera()
{
    return s_Camera != &s_NoCamera;
}

float YxGameGlobals::GetRealTime()
{
    const YxGM* const master = m_ScriptGM.Get();
    return master ? static_cast<float>(master->RaceClock()) : 0;
}

bool YxGameGlobals::IsRacePaused()
{
    return m_ScriptGM && m_ScriptGM->IsPause();
}

// Once a measurement has been taken online, the stored value stays between 0.1 and 0.5 seconds.
void YxGameGlobals::SetPingTime(float ping)
{
    if (OnMultiPlay())
        m_PingTime = engine::Clamp((ping + m_PingTime) * 0.25f, 0.1f, 0.5f);
}

// --- cars ---

engine::SceneObject* YxGameGlobals::GetVehicleLOCAL_OBJECT()
{
    // The object comes from the race master, so this is null without one, even if a local car is
    // registered.
    return StatusOf(GetVehicleLOCAL()).object;
}

YxVehicleBase* YxGameGlobals::GetVehicleScript(const engine::SceneObject* object)
{
    const YxGM* const master = m_ScriptGM.Get();
    return master && object ? master->GetVehicleFromPlayerID(object->InstanceId()) : nullptr;
}

bool YxGameGlobals::IsLocalPlayerObject(const engine::SceneObject* object)
{
    const YxVehicleBase* const car = GetVehicleScript(object);
    // Without the null check, an object that isn't a car would match when there is no local car,
    // because both pointers would be null.
    return car && car == m_ScriptVL.Get();
}
bool YxGameGlobals::IsAIPlayerObject(const engine::SceneObject* object)
{
    return StatusOf(GetVehicleScript(object)).isComputerDriven;
}
bool YxGameGlobals::IsRemotePlayerObject(const engine::SceneObject* object)
{
    return StatusOf(GetVehicleScript(object)).isRemote;
}
bool YxGameGlobals::IsLocalSimPlayerObject(const engine::SceneObject* object)
{
    return StatusOf(GetVehicleScript(object)).isSimulatedHere;
}
bool YxGameGlobals::IsPhysicsEnabled(const engine::SceneObject* object)
{
    return StatusOf(GetVehicleScript(object)).hasPhysics;
}

// --- any object ---

engine::RigidBody& YxGameGlobals::CreateRigAndLay(int layer, engine::SceneObject& object,
                                                  bool isKinematic)
{
    object.SetLayer(layer);
    engine::RigidBody* body = object.Get<engine::RigidBody>();
    if (!body)
        body = &object.Add<engine::RigidBody>();
    // An existing body is changed, too: it takes on `isKinematic` and loses its gravity.
    body->SetKinematic(isKinematic);
    body->useGravity = false;
    return *body;
}

std::vector<std::shared_ptr<engine::Material>>
YxGameGlobals::GetObjectMaterials(const engine::SceneObject* object)
{
    return CollectCarPaint(object, &engine::Renderer::OwnMaterial);
}

std::vector<std::shared_ptr<const engine::Material>>
YxGameGlobals::GetObjectSharedMaterials(const engine::SceneObject* object)
{
    return CollectCarPaint(object, &engine::Renderer::SharedMaterial);
}
}    // namespace game
