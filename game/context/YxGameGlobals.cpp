#include "game/context/YxGameGlobals.h"

#include "engine/object/World.h"
#include "game/context/YxGM.h"

namespace game
{
namespace
{
RaceHud s_NoHud;
RaceSound s_NoSound;
RaceCamera s_NoCamera;
RaceNetwork s_NoNetwork;
}    // namespace

RaceHud* YxGameGlobals::s_Hud = &s_NoHud;
RaceSound* YxGameGlobals::s_Sound = &s_NoSound;
RaceCamera* YxGameGlobals::s_Camera = &s_NoCamera;
RaceNetwork* YxGameGlobals::s_Network = &s_NoNetwork;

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
    return master ? static_cast<float>(engine::World::Get().Time().RealTime() -
                                       master->GetPausedTime())
                  : 0;
}

void YxGameGlobals::SetPingTime(float sentAt)
{
    if (OnMultiPlay())
        m_PingTime = engine::Clamp((GetRealTime() - sentAt + m_PingTime) * 0.25f, 0.1f, 0.5f);
}

YxVehicleBase* YxGameGlobals::GetVehicleScript(const engine::SceneObject* object)
{
    const YxGM* const master = m_ScriptGM.Get();
    return master && object ? master->GetVehicleFromPlayerID(object->InstanceId()) : nullptr;
}

bool YxGameGlobals::IsLocalPlayerObject(const engine::SceneObject* object)
{
    const YxVehicleBase* const car = GetVehicleScript(object);
    return car && car == m_ScriptVL.Get();
}
}    // namespace game
