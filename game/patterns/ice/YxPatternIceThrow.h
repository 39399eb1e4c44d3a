// The thrown ball of ice. At first it moves with its user's car; later it falls onto the road. Each
// device computes the landing point itself.
#pragma once

#include "game/patterns/families/Carrier.h"
#include "game/track/YxRoadPlane.h"

namespace game
{
class IceThrow : public Carrier
{
    COMPONENT(IceThrow, Carrier)

protected:
    void Begin() override;
    void EndRide() override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;    // waits before the ball falls
    engine::Routine DISAPEAR_BEFORE_STATE() override;

    virtual bool IsForward() const { return true; }
    virtual std::vector<RoadPoint> LandingPoints() const = 0;
    virtual engine::Routine Land() = 0;    // runs until the ball is gone

    RoadPoint AheadOfUser(float metres) const;

    std::vector<RoadPoint> m_Landings;    // the ball falls onto the first one

private:
    std::string m_AnimThrowF = "IceBallFlyF1";
    std::string m_AnimThrowB = "IceBallFlyB1";
    std::string m_AnimFallF = "IceBallFallF1";
    std::string m_AnimFallB = "IceBallFallB1";
    // Seconds from the throw until the ball falls. It doesn't fall before the clip of the throw has
    // ended.
    float m_ActiveTimesTotal = 0;

    std::string m_AnimFall;
};

// The plain throw. Leaves an ice field.
class YxPatternIceThrow : public IceThrow
{
    COMPONENT(YxPatternIceThrow, IceThrow)

protected:
    bool IsForward() const override { return m_Distance > 0; }
    std::vector<RoadPoint> LandingPoints() const override { return {AheadOfUser(m_Distance)}; }
    engine::Routine Land() override;

private:
    float m_Distance = 30;    // metres along the road
};

// The upgraded throw, which no item uses. Bursts at several scattered points, one after the other,
// and leaves no field.
class YxPatternIceThrowUpgrade : public IceThrow
{
    COMPONENT(YxPatternIceThrowUpgrade, IceThrow)

public:
    YxPatternIceThrowUpgrade() { m_TurnsWithUser = false; }

protected:
    std::vector<RoadPoint> LandingPoints() const override;
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine DISAPEAR_BEFORE_STATE() override;
    engine::Routine Land() override;

private:
    std::vector<float> m_ArrayDistance;    // metres along the road
    Prefab m_PrefabExplsion;
};
}    // namespace game
