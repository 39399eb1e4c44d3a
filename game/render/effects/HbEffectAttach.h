// Attaches its effect to a bone of a model.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbEffectAttach : public engine::Component
{
    COMPONENT(HbEffectAttach, engine::Component)

public:
    // Attaches the effect to the bone m_NameAttachTo, or to the root if it has no such bone. Does
    // nothing if the target already has a child of this effect's name.
    void Attach(engine::SceneObject* InObjectRoot);

private:
    std::string m_NameAttachTo;
    glm::vec3 m_LocalPosition{0};
    glm::vec3 m_LocalRotation{0};    // degrees
};
}    // namespace game
