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
class Material;
class RigidBody;
class SceneObject;
}    // namespace engine

namespace game
{
class ItemSource;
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
    static inline engine::Handle<ItemSource> m_ScriptItemPool;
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

    // The game server follows this race, or this run against the clock. Whether other people race
    // in it, its master knows: IsRaceOfRoom.
    static bool OnMultiPlay() { return s_Network->IsInOnlineRace(); }

    // Seconds since the program's start less the pauses of the race; 0 without a race master.
    // Skills, items and boosts are timed by it.
    static float GetRealTime();
    static bool IsRacePaused();    // never without a race master

    // The smoothed delay of the network, seconds.
    static float GetPingTime() { return m_PingTime; }
    static void SetPingTime(float ping);    // folds in one more measure

    static YxVehicleBase* GetVehicleLOCAL() { return m_ScriptVL.Get(); }
    static engine::SceneObject* GetVehicleLOCAL_OBJECT();    // its root
    // The race car that has this object as its root, or none.
    static YxVehicleBase* GetVehicleScript(const engine::SceneObject* object);

    // All false for what is no car's root.
    static bool IsLocalPlayerObject(const engine::SceneObject* object);
    static bool IsAIPlayerObject(const engine::SceneObject* object);
    static bool IsRemotePlayerObject(const engine::SceneObject* object);
    static bool
    IsLocalSimPlayerObject(const engine::SceneObject* object);    // moved by this device
    static bool IsPhysicsEnabled(const engine::SceneObject* object);

    // Puts the object on the layer and returns its body, which is added if it has none. The body
    // has no gravity.
    static engine::RigidBody& CreateRigAndLay(int layer, engine::SceneObject& object,
                                              bool isKinematic);

    // The bodywork of an object and of all that is active below it: materials with the car shader
    // or a model's paint mark, unless their name has "NO" in it. The first gives copies that
    // belong to this object alone.
    static std::vector<std::shared_ptr<engine::Material>>
    GetObjectMaterials(const engine::SceneObject* object);
    static std::vector<std::shared_ptr<const engine::Material>>
    GetObjectSharedMaterials(const engine::SceneObject* object);
    static constexpr const char* CarShader = "@타렐게임즈/차량/@Car_New";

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
