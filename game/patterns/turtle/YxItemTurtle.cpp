/*
 * Launches a saucer at each target and turns the cars they strike into turtles. SpawnPatterns
 * passes Spawn to every saucer as its callback, so Spawn runs per saucer and handles one car at a
 * time.
 */
#include "game/patterns/turtle/YxItemTurtle.h"

#include "game/patterns/turtle/YxPatternTurtle.h"
#include "game/patterns/turtle/YxPatternTurtleThrow.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemTurtle, m_PrefabUFO, m_PrefabTurtle, m_PrefabUFOUpgrade, m_PrefabTurtleUpgrade)

ThrownItem::Traits YxItemTurtle::ThrowTraits() const
{
    return {.gesture = Gesture::Forward,
            .delay = ThrowInterval(),
            .sound = SOUND_FX::TURTLES_USE,
            .upgradedSound = SOUND_FX::TURTLES_UP_USE,
            .playsSoundBeforeDelay = true};
}

void YxItemTurtle::SpawnPatterns()
{
    for (const auto& car : m_ListVehicleTarget)
        if (InRace(car))
            YxPatternItemBase::Spawn<YxPatternTurtleThrow>(m_PrefabUFO, FromVehicle(), car.Get(),
                                                           *this, {this, &YxItemTurtle::Spawn});
}

void YxItemTurtle::Spawn(const SharedPatternInfo& info)
{
    const auto* const saucer = dynamic_cast<YxPatternTurtleThrow*>(info->m_PatternItemBase.Get());
    // A saucer that struck nothing leads to a turtle without a target. YxPatternTurtle::Begin
    // rejects it through CanBeTurtle and sends it straight to DISAPEAR.
    YxPatternItemBase::Spawn<YxPatternTurtle>(info, m_PrefabTurtle,
                                              saucer ? saucer->StruckCar() : nullptr,
                                              {this, &YxItemTurtle::Activate_Local});
}
}    // namespace game
