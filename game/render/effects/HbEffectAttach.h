// Attaches its effect to a bone of a model.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbEffectAttach : public engine::Component
{
    COMPONENT(HbEffectAttach, engine::Component)

public:
    // Attaches the effect to the bone m_NameAttachTo of the model, or to its root if there is no
    // such bone. Does nothing if the bone or root already has a child with this effect's name.
    void Attach(engine::SceneObject* InObjectRoot);

private:
    std::string m_NameAttachTo;
    glm::vec3 m_LocalPosition{0};
    glm::vec3 m_LocalRotation{0};    // degrees
};
}    // namespace game
