// Turns its target's kart into a turtle that the driver rides. A car has only one disguise at a
// time. A rush or the finish line ends it.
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
    virtual SOUND_FX ChangeBackSound() const { return SOUND_FX::TURTLES_RETURN; }
    // The attacker's car, or null. If its driver has the follow-up skill, the target is cursed when
    // the disguise ends.
    virtual YxVehicleBase* Attacker() const { return ItemUser(); }

    bool HasMovementClips() const;    // logs and returns false if a clip is missing
    bool CanBeTurtle() const;
    // Ends the target's current turtle. Call this before putting on the new one.
    void EndOlderTurtle();
    void SetTriggerRadius(float metres);    // sets the radius of the child object's trigger volume

private:
    void PutOn(YxVehicleBase& car);
    void RemoveFrom(YxVehicleBase& car);
    const std::string& ClipFor(const YxVehicleBase& car) const;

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
