/*
 * Hangs an effect under a named bone or the model's root, unless its name is already taken there.
 */
#include "game/render/effects/HbEffectAttach.h"

namespace game
{
DESCRIBE(HbEffectAttach, m_NameAttachTo, m_LocalPosition, m_LocalRotation, Attach)

void HbEffectAttach::Attach(engine::SceneObject* InObjectRoot)
{
    if (!InObjectRoot)
        return;
    engine::SceneObject* const bone = InObjectRoot->FindBelow(m_NameAttachTo);
    engine::SceneObject& target = bone ? *bone : *InObjectRoot;
    if (std::ranges::count(target.Children(), Object().Name(), &engine::SceneObject::Name) > 0)
        return;
    // The position and rotation are relative to the parent, so they are set after it.
    Object().SetParent(&target);
    Object().SetLocalPosition(m_LocalPosition);
    Object().SetLocalEuler(m_LocalRotation);
}
}    // namespace game
