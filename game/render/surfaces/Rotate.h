// Spins its object, starting at a random angle so that no two turn in step.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class Rotate : public engine::Component
{
    COMPONENT(Rotate, engine::Component)

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    glm::vec3 speed{0};    // degrees per second about the object's own axes
};
}    // namespace game
