#include "game/render/surfaces/Rotate.h"

#include "engine/math/Random.h"

namespace game
{
DESCRIBE(Rotate, speed)

void Rotate::OnStart()
{
    static engine::Random random;    // what is only seen takes no part in the race's draws
    Frame(random.Share());
}

void Rotate::Frame(float seconds)
{
    const glm::quat turned = Object().LocalRotation() * engine::FromEuler(speed * seconds);
    Object().SetLocalRotation(glm::normalize(turned));
}
}    // namespace game
