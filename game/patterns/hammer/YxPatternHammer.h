// The hammer swings down on its target, unless a guard or a balloon stops it. On each device, the
// local copy of the car decides what the blow does. A hammer can't be reflected and doesn't wear
// down bubble shields, because it has no Packet_SkillUse.
#pragma once

#include "game/patterns/Steps.h"
#include "game/patterns/families/FlyThenStrike.h"

namespace game
{
class YxPatternHammer : public FlyThenStrike
{
    COMPONENT(YxPatternHammer, FlyThenStrike)

public:
    YxPatternHammer() { m_AnimThrow = "HammerFlyF1"; }

    // The hammer flies and strikes at 1 + `extraSpeedFraction` times the normal speed.
    static YxPatternHammer* Throw(const Prefab& prefab, const YxItemBase& item, YxVehicleBase& user,
                                  YxVehicleBase& target, float extraSpeedFraction);

protected:
    bool HasStrikeClips() const override { return NeedsClip(m_AnimSmash) && NeedsClip(m_AnimFail); }
    float TakeOff() override;
    void Cancel() override;
    engine::Routine ACTIVATE_STATE() override;    // the swing
    engine::Routine FAIL_STATE() override;

    virtual SOUND_FX FlightSound() const { return SOUND_FX::HAMMER_FLY; }
    virtual YxVehicleEvent::Type Blow() const { return YxVehicleEvent::Type::ITEM_HAMMER_HITTED; }
    virtual bool IsGuarded(const YxVehicleBase& car) const;

    // --- authored ---
    // Seconds from the start of the swing to the check for guards.
    float m_GuardTimeOffset = 1.1f;
    std::string m_AnimSmash = "HammerSmashF1";
    std::string m_AnimFail = "HammerFailF1";

private:
    float PlayFast(const std::string& clip);    // returns the playing time in seconds
    bool IsWardedOffBy(YxVehicleBase& car);
    bool Strike(YxVehicleBase& car);    // false if the car blocks the hammer

    Prefab m_EffectSmash;
    Effects m_EffectGuardFail;
    Effects m_EffectGodShieldFail;
    float m_EffectFailTimeOffset = 1;    // seconds from the start of the fail clip to its effects

    float m_fFastRatio = 0;
    // Random number from 0 to 100, compared with a balloon's chance of blocking the hammer.
    int m_GuardRoll = 0;
    bool m_HadGodShield = false;    // set before the blow, which may use up the shield
};

// The upgraded hammer. Before the blow, only balloons and strong guards (see IsGuardUpgradItem) can
// stop it.
class YxPatternHammerUpgrade : public YxPatternHammer
{
    COMPONENT(YxPatternHammerUpgrade, YxPatternHammer)

public:
    YxPatternHammerUpgrade();

protected:
    void Cancel() override { FlyThenStrike::Cancel(); }

    SOUND_FX FlightSound() const override { return SOUND_FX::HAMMER_UP_FLY; }
    YxVehicleEvent::Type Blow() const override
    {
        return YxVehicleEvent::Type::ITEM_HAMMER_UPGRADE_HITTED;
    }
    bool IsGuarded(const YxVehicleBase& car) const override;
};
}    // namespace game
