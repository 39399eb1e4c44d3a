// Animates a kart's body. The body trembles with the engine, and boosts, collisions and hits play
// further clips. If another device drives the car, only the clips that it reports are played.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/presentation/kart/animation/BodyClips.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
class YxVehicleBase;

class YxVehicleAnimation : public engine::Component
{
    COMPONENT(YxVehicleAnimation, engine::Component)

public:
    bool IsThereClip(const BodyClip& clip) const;
    void CrossFade(const BodyClip& clip);    // continues a loop, restarts any other clip
    // The clip keeps this speed afterwards.
    void CrossFadeWithForcedAniSpeed(const BodyClip& clip, float speed);

    // --- between devices ---
    int GetCurrentAnimationID();      // number of the current clip; -1 if that clip has no number
    void PlayCheck_NET(int index);    // plays the clip that another device reported

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;

private:
    void SetLayers(bool isRemotelyDriven);
    void ReportHit(const BodyClip& received);
    void UpdateIdleAnimation();
    void OnVehicleNoti(const YxVehicleNotify& notification);
    void ProcessVehicleEvent(const YxVehicleNotify& notification);
    void ProcessVehicleEventCollide(CollisionEvent kind);
    void ReactToBoost(int level, int kind);
    void FoldWings();
    void PlayEventClip(const BodyClip& clip, float seconds);
    engine::Routine ChangeTyres();

    engine::Handle<YxVehicleBase> m_ScriptVehicle;
    engine::Handle<engine::ClipPlayer> m_Animation;
    std::vector<BodyClip> m_ListAnimationName;    // indexed by clip number
    std::string_view m_CurrentAnimation;
    int m_LastReceivedClip = -1;
    bool m_IsRemotelyDriven = false;       // another device drives the car
    bool m_IsRoughIdle = false;            // the car is on rough ground
    bool IsBoosterWing = false;            // the moving parts are open
    bool is_start_Ready_action = false;    // the tyres are being changed
};
}    // namespace game
