#include "game/render/surfaces/Rotate.h"

#include "engine/math/Random.h"

namespace game
{
DESCRIBE(Rotate, speed)

void Rotate::OnStart()
{
    // A separate generator, because visuals must not affect the race's random numbers.
    static engine::Random random;
    Frame(random.Fraction());
}

void Rotate::Frame(float seconds)
{
    const glm::quat turned = Object().LocalRotation() * engine::FromEuler(speed * seconds);
    Object().SetLocalRotation(glm::normalize(turned));
}
}    // namespace game
