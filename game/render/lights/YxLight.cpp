/*
 * Derives a spinning direction from real time and passes it to the shaders.
 */
#include "game/render/lights/YxLight.h"

#include "engine/object/World.h"
#include "engine/render/Material.h"

namespace game
{
DESCRIBE(YxLight)

void YxLight::Frame(float seconds)
{
    // Only the fraction of the second counts: 12.25 seconds give 0.25 turns, or 90 degrees.
    const auto turns = float(std::fmod(engine::World::Get().Time().RealTime(), 1.0));
    const glm::vec3 direction = engine::FromEuler({turns * 360, 1, 0}) * -engine::Up;
    engine::Material::GlobalVector("yx_light_dir") = glm::vec4(direction, 0);
}
}    // namespace game
