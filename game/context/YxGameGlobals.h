// Lets the parts of a race find each other. Each part is registered when it is created, and its
// handle becomes null when it is destroyed. HUD, sound, camera and network always exist, if only as
// stand-ins that do nothing, so callers needn't check for null.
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

    // Register the HUD, sound, camera or network. Before the registered object is destroyed, pass
    // null to restore the default, which does nothing.
    static void Use(RaceHud* hud);
    static void Use(RaceSound* sound);
    static void Use(RaceCamera* camera);
    static void Use(RaceNetwork* network);
    static bool HasCamera();

    // True during an online race or time attack. To check whether several players race each other,
    // use IsRaceOfRoom of the race master.
    static bool OnMultiPlay() { return s_Network->IsInOnlineRace(); }

    // Seconds since the program started, excluding pauses of the race. 0 without a race master.
    // Skills, items and boosts use this clock.
    static float GetRealTime();
    static bool IsRacePaused();    // false without a race master

    // The smoothed network delay in seconds.
    static float GetPingTime() { return m_PingTime; }
    static void SetPingTime(float ping);    // adds a measurement; ignored offline

    static YxVehicleBase* GetVehicleLOCAL() { return m_ScriptVL.Get(); }
    static engine::SceneObject* GetVehicleLOCAL_OBJECT();    // the car's root object
    // The race car with this root object, or null.
    static YxVehicleBase* GetVehicleScript(const engine::SceneObject* object);

    // All are false if the object isn't the root of a car. IsLocalSimPlayerObject is true for cars
    // that are simulated on this device.
    static bool IsLocalPlayerObject(const engine::SceneObject* object);
    static bool IsAIPlayerObject(const engine::SceneObject* object);
    static bool IsRemotePlayerObject(const engine::SceneObject* object);
    static bool IsLocalSimPlayerObject(const engine::SceneObject* object);
    static bool IsPhysicsEnabled(const engine::SceneObject* object);

    // Sets the object's layer and returns its body, adding one if necessary. The body ignores
    // gravity.
    static engine::RigidBody& CreateRigAndLay(int layer, engine::SceneObject& object,
                                              bool isKinematic);

    // Return the car paint of an object and its active descendants: materials that use the car
    // shader or are marked as paint in the model, unless their name contains "NO".
    // GetObjectMaterials returns copies that only this object uses.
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
