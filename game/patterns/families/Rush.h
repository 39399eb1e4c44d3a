// Takes control of its user's car for a time. The car is hidden behind the rush's model, counts as
// guarded, and passes through cars and fences. Only the local player's car is also carried along
// the road; other cars are driven as before.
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
    // Releases the car immediately. The rush's own ending begins in the next physics step.
    void RestoreImmedeate();

protected:
    struct Traits
    {
        eVehicleState camera;
        SOUND_FX startSound = SOUND_FX::DRAGON_USE;
        SOUND_FX endSound = SOUND_FX::DRAGON_RETURN;
        bool hidesDriver = false;
        // Ends the other item effects on the car, and registers the rush as an effect that the car
        // can end.
        bool cancelsEffects = true;
    };
    virtual Traits RushTraits() const = 0;
    virtual bool IsComplete() const = 0;    // logs missing parts; if false, the rush ends
    virtual RushPace Pace(const YxVehicleBase& car) const;

    virtual void Appear(YxVehicleBase& car) = 0;
    virtual void UpdateRush(YxVehicleBase& car, float elapsed) {}    // called in each physics step
    virtual void Vanish() = 0;    // hides the effects; also called if the rush is cut short

    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;
    void Frame(float seconds) override;
    void LateFrame(float seconds) override;
    void PhysicsStep(float seconds) override;

    YxVehicleBase* HeldCar() const { return m_Car.Get(); }    // null after ReleaseCar

    // --- the rush's model ---
    bool HasModel() const;
    float ShowModel();    // shows m_ArrayUnActiveObject, plays "Start" and returns its length
    float PlayEnd();      // plays "End" and returns its length
    void RestartEffects(std::span<const engine::Handle<engine::SceneObject>> effects) const;

    // --- the steps that end a rush. All except PlayEndSound can be called repeatedly ---
    void RestoreDriver();             // puts the driver back and restores the car's own effects
    void RestoreDriverAndCamera();    // calls RestoreDriver and releases the camera; the car stays
                                      // hidden
    void ShowCarAgain();
    void ResumeEngineSound() { m_EngineSoundPause = {}; }
    void ReleaseCar();    // fences and attacks affect the car again, and the player controls it
    void PlayEndSound() const;

    // --- authored ---
    engine::Handle<engine::SceneObject> m_Cockpit;    // where the driver sits, if visible

private:
    void AcquireCar(YxVehicleBase& car);
    void TakeControls(YxVehicleBase& car);
    bool IsOver(const YxVehicleBase& car, float elapsed) const;
    void OnPause(bool isPause);
    engine::SceneObject* Rider() const;

    // Seconds from the start of the rush to TakeControls.
    static constexpr float m_PrevChangeTime = 0.01f;

    engine::Handle<YxVehicleBase> m_Car;    // null before AcquireCar and after ReleaseCar
    engine::Hold m_RushHold;
    engine::Hold m_PassingThrough;
    engine::Hold m_EngineSoundPause;
    Traits m_Traits{};
    RushDrive m_Drive;
    float m_MaxSpeedPerHourDefault = 0;    // the car's top speed before the rush
    bool m_IsShowing = false;
    bool m_HasRider = false;
    bool m_IsCarHidden = false;
    bool m_IsChanged = false;    // TakeControls has been called
    bool m_IsPaused = false;
};
}    // namespace game
