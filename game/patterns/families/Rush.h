// Takes its user's car out of his hands for a time. The car is hidden behind the rush's model,
// counts as guarded and passes through cars and fences. Only the player's car is also carried
// along the road; any other keeps its driver, and its speed.
#pragma once

#include "game/context/RaceCamera.h"
#include "game/patterns/families/RushDrive.h"
#include "game/patterns/families/Shield.h"

namespace game
{
class Rush : public Shield
{
    COMPONENT(Rush, Shield)

public:
    void OnStop() override { RestoreImmedeate(); }
    // Gives the car back at once. The pattern plays its end from the next physics step on.
    void RestoreImmedeate();

protected:
    struct Traits
    {
        eVehicleState camera;
        SOUND_FX startSound = SOUND_FX::DRAGON_USE;
        SOUND_FX endSound = SOUND_FX::DRAGON_RETURN;
        bool hidesDriver = false;
        bool cancelsEffects = true;    // of the car, which can then cancel the rush in turn
    };
    virtual Traits RushTraits() const = 0;
    virtual bool IsWhole() const = 0;    // if not, a line says what it lacks
    virtual RushPace Pace(const YxVehicleBase& car) const;

    virtual void Appear(YxVehicleBase& car) = 0;
    virtual void During(YxVehicleBase& car, float elapsed) {}    // each physics step
    virtual void Vanish() = 0;                                   // when it is cut short

    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;
    void Frame(float seconds) override;
    void LateFrame(float seconds) override;
    void PhysicsStep(float seconds) override;

    YxVehicleBase* HeldCar() const { return m_Car.Get(); }    // none after the hand-back

    // --- its model ---
    bool HasMount() const;
    float Mount();       // shows m_ArrayUnActiveObject and plays "Start", whose length it gives
    float Dismount();    // plays "End", likewise
    void RestartEffects(std::span<const engine::Handle<engine::SceneObject>> effects) const;

    // --- the steps of its end, each of which happens once ---
    void Reseat();     // the driver, and the car's own effects
    void EndShow();    // that, and the camera; the car is still hidden
    void Uncover();
    void ResumeEngine() { m_SilentEngine = {}; }
    void HandBack();    // it meets fences and attacks again, and obeys the player
    void PlayEndSound() const;

    // --- authored ---
    engine::Handle<engine::SceneObject> m_Cockpit;    // where the driver rides, if he is seen

private:
    void TakeOver(YxVehicleBase& car);
    void TakeControls(YxVehicleBase& car);
    bool IsOver(const YxVehicleBase& car, float elapsed) const;
    void OnPause(bool isPause);
    engine::SceneObject* Rider() const;

    static constexpr float m_PrevChangeTime = 0.01f;    // seconds before it takes the controls

    engine::Handle<YxVehicleBase> m_Car;    // from the take-over to the hand-back
    engine::Hold m_Rushing;
    engine::Hold m_PassingThrough;
    engine::Hold m_SilentEngine;
    Traits m_Traits{};
    RushDrive m_Drive;
    float m_MaxSpeedPerHourDefault = 0;    // the car's, as it was found
    bool m_IsShowing = false;
    bool m_IsRidden = false;
    bool m_IsCovering = false;
    bool m_IsChanged = false;    // it has taken the controls
    bool m_IsPaused = false;
};
}    // namespace game
