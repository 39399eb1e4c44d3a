// A place on a track that the player has to reach in a step of the tutorial.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class TutorialTrigger : public engine::Component
{
    COMPONENT(TutorialTrigger, engine::Component)

public:
    int32_t TutorialTID() const { return _tutorialTID; }

protected:
    void OnCreate() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    int32_t _tutorialTID = 0;
};
}    // namespace game
