// Makes the kart's body live: it trembles with the engine, and over that boosts, blows and hits
// move it once. A car that another device drives only plays what that one reports.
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
    void CrossFade(const BodyClip& clip);    // a loop goes on, any other begins anew
    void CrossFadeWithForcedAniSpeed(const BodyClip& clip, float speed);    // which it keeps

    // --- between devices ---
    int GetCurrentAnimationID();      // of the clip on top; -1 for one without a number
    void PlayCheck_NET(int index);    // any number will do

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;

private:
    void SetLayers(bool isReceived);
    void TellOfHit(const BodyClip& received);
    void UpdateIdleAnimation();
    void OnVehicleNoti(const YxVehicleNotify& notification);
    void ProcessVehicleEvent(const YxVehicleNotify& notification);
    void ProcessVehicleEventCollide(CollisionEvent kind);
    void ReactToBoost(int level, int kind);
    void FoldWings();
    void PlayTimedHit(const BodyClip& clip, float seconds);
    engine::Routine ChangeTyres();

    engine::Handle<YxVehicleBase> m_ScriptVehicle;
    engine::Handle<engine::ClipPlayer> m_Animation;
    std::vector<BodyClip> m_ListAnimationName;    // by their numbers
    std::string_view m_CurrentAnimation;
    int m_ReceivedIndex = -1;
    bool m_IsReceived = false;             // another device drives the car
    bool m_IsRoughIdle = false;            // it is on rough ground
    bool IsBoosterWing = false;            // its moving parts were told to open
    bool is_start_Ready_action = false;    // the tyres are being changed
};
}    // namespace game
