/*
 * Tells the tutorial, while one is under way, that something has entered this object's volume.
 * When the object is created, its box collider, if any, is made a trigger.
 */
#include "game/triggers/TutorialTrigger.h"

#include "engine/object/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "game/context/TutorialLink.h"

namespace game
{
DESCRIBE(TutorialTrigger, _tutorialTID)

void TutorialTrigger::OnCreate()
{
    if (engine::BoxCollider* const box = Get<engine::BoxCollider>())
    {
        box->touchOnly = false;
        box->trigger = true;
    }
}

void TutorialTrigger::OnTriggerEnter(engine::Collider&)
{
    if (TutorialLink::Get().IsUnderWay())
        TutorialLink::Get().OnTriggerEvent(*this);
}
}    // namespace game
