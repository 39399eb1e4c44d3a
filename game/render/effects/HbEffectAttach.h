// Hangs its effect under a bone of a model.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbEffectAttach : public engine::Component
{
    COMPONENT(HbEffectAttach, engine::Component)

public:
    // Under the root itself if it has no such bone. Nothing where an effect of this name hangs.
    void Attach(engine::SceneObject* InObjectRoot);

private:
    std::string m_NameAttachTo;
    glm::vec3 m_LocalPosition{0};
    glm::vec3 m_LocalRotation{0};    // degrees
};
}    // namespace game
