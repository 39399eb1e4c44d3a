// Where the parts of a race find each other. Each puts itself in when it is created and reads as
// none once it is gone; whoever shows, sounds or sends is there in a do-nothing form at all times,
// so nobody tests for it.
#pragma once

#include "engine/base/Thing.h"
#include "game/context/RaceCamera.h"
#include "game/context/RaceHud.h"
#include "game/context/RaceNetwork.h"
#include "game/context/RaceSound.h"

#include <memory>
#include <vector>

namespace engine
{
class SceneObject;
}

namespace game
{
class YxGM;
class YxTrackSystem;
class YxVehicleBase;
class YxWayPointManager;

class YxGameGlobals
{
public:
    static inline engine::Handle<YxGM> m_ScriptGM;
    static inline engine::Handle<YxTrackSystem> m_ScriptTrackM;
    static inline engine::Handle<YxWayPointManager> m_ScriptWPM;
    static inline engine::Handle<YxVehicleBase> m_ScriptVL;    // the local player's car

    static RaceHud& Hud() { return *s_Hud; }
    static RaceSound& Sound() { return *s_Sound; }
    static RaceCamera& Camera() { return *s_Camera; }
    static RaceNetwork& Network() { return *s_Network; }

    // None puts the do-nothing form back. Take yourself out before you die.
    static void Use(RaceHud* hud);
    static void Use(RaceSound* sound);
    static void Use(RaceCamera* camera);
    static void Use(RaceNetwork* network);
    static bool HasCamera();

    static bool OnMultiPlay() { return s_Network->IsInOnlineRace(); }

    // Seconds since the program's start less the pauses of the race; 0 without a race master.
    // Skills, items and boosts are timed by it.
    static float GetRealTime();

    // The smoothed delay of the network, seconds.
    static float GetPingTime() { return m_PingTime; }
    static void SetPingTime(float sentAt);

    static YxVehicleBase* GetVehicleLOCAL() { return m_ScriptVL.Get(); }
    // The race car that has this object as its root, or none.
    static YxVehicleBase* GetVehicleScript(const engine::SceneObject* object);
    static bool IsLocalPlayerObject(const engine::SceneObject* object);

    static constexpr float m_SoundVolmn_EFF = 0.75f;
    static constexpr float m_SoundVolmn_SKID = 0.35f;
    static constexpr float m_SoundVolmn_BGM = 0.4f;

private:
    static inline float m_PingTime = 0.02f;
    static RaceHud* s_Hud;
    static RaceSound* s_Sound;
    static RaceCamera* s_Camera;
    static RaceNetwork* s_Network;
};
}    // namespace game
