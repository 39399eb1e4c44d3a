// A turtle stands in the place of its target's kart, and the driver rides on it. A car wears one at
// a time; a rush or the goal ends it.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class TurtleDisguise : public YxPatternItemBase
{
    COMPONENT(TurtleDisguise, YxPatternItemBase)

protected:
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;
    void LateFrame(float seconds) override;
    void OnTriggerExit(engine::Collider& other) override;

    virtual SOUND_FX CrawlSound() const { return SOUND_FX::TURTLES_ING; }
    virtual SOUND_FX ReturnSound() const { return SOUND_FX::TURTLES_RETURN; }
    virtual YxVehicleBase* Attacker() const { return ItemsUser(); }    // none: no follow-up

    bool HasGaits() const;          // the clips; else it ends, with a line
    bool CanWear() const;           // its target
    void TakePlace();               // of the turtle that the target wears; before the effect begins
    void SetReach(float metres);    // of the volume below it

private:
    void PutOn(YxVehicleBase& car);
    void TakeOff(YxVehicleBase& car);
    const std::string& GaitOf(const YxVehicleBase& car) const;

    static constexpr float m_IdleSpeedPerHour = 5;

    // --- authored ---
    engine::Handle<engine::SceneObject> m_Cockpit;
    Prefab m_PrefabExplode;
    std::string m_AnimIdle = "TurtleIdle";
    std::string m_AnimForward = "TurtleDriving";
    std::string m_AnimBackward = "TurtleBackward";
    bool m_RestoreImmediate = false;

    bool m_IsWorn = false;
};
}    // namespace game
