/*
 * Starts rushes and passes on their effects on other cars. RushItem clears the user's boosts and
 * spawns the rush pattern; YxItemLubuRush first checks that its aim isn't behind the user.
 */
#include "game/patterns/rush/RushItems.h"

#include "game/patterns/rush/YxPatternLubuRush.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(RushItem)
DESCRIBE(YxItemDragonRush)
DESCRIBE(YxItemSonCloud)
DESCRIBE(YxItemLubuRush)

void RushItem::SpawnPatterns()
{
    // Needs a user: the pointer is dereferenced unchecked.
    YxVehicleBase& user = *FromVehicle();
    user.Notify(YxVehicleEvent::Type::BOOST_OFF);
    user.Notify(YxVehicleEvent::Type::BOOST_EXCELLENT_OFF);
    user.m_Boosts.CancelSpeedUp();
    user.m_Boosts.CancelSpeedUpZone();
    YxPatternItemBase::Spawn<Rush>(m_Prefab, &user, &user, *this, {});
}

void RushItem::PlayVehicleForce(YxVehicleBase& car, const glm::vec3& direction, float metres) const
{
    // Skips a distance of 0, which would divide by zero. With a push of 500, a car 10 metres away
    // gets 250 and one 5 metres away gets 500.
    if (metres > 0)
        car.m_Collisions.AddForceWithStiffness(engine::Normalise(direction) *
                                               (PushOnOtherCars() * 5 / metres));
}

void YxItemLubuRush::SpawnPatterns()
{
    if (const CarList victims = AimedVictims(); !victims.empty())
        ActiveRush(*victims.front());
}

void YxItemLubuRush::ActiveRush(const YxVehicleBase& aimedAt)
{
    const YxVehicleBase* const user = FromVehicle();
    // Equal distances count as ahead. The call names the base class, because the override would
    // lead back here without end.
    if (user && user->m_Progress->m_CurrentDistance <= aimedAt.m_Progress->m_CurrentDistance)
        RushItem::SpawnPatterns();
}

void YxItemLubuRush::ActiveHit(YxVehicleBase& car, const SharedPatternInfo& info)
{
    YxPatternItemBase::Spawn<YxPatternLubuRush_Hit>(info, m_PrefabHit, FromVehicle(), &car, {},
                                                    {this, &YxItemLubuRush::Activate_Local});
}
}    // namespace game
