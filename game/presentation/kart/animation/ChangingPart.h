// Bodies and spoilers that change their shape when a pad boost and a gauge boost are active at the
// same time, and change back at the next BOOST_OFF or at the finish. Their models need the clips
// "Base", "ChangeStart", "ChangeIdle" and "ChangeBack".
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/presentation/kart/animation/PartEvents.h"

namespace game
{
class ChangingPart : public engine::Component
{
    COMPONENT(ChangingPart, engine::Component)

public:
    engine::Handle<engine::SceneObject> m_ObjectRoot;    // the car; set by the factory

protected:
    explicit ChangingPart(const Event<>& playEvent) : m_PlayEvent(playEvent) {}
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    engine::Handle<engine::ClipPlayer> m_Animation;
    bool m_IsAnimPart = false;    // the part can change its shape

private:
    void EVENT_ANIM_PART_BOOST_ACTIVATE(bool isActive, engine::Handle<engine::SceneObject> car);
    void ChangeOnce();    // transforms the part for a moment, to show it off
    engine::Routine Activate();
    engine::Routine Deactivate();
    engine::Routine PlayOnce();

    const Event<>& m_PlayEvent;
    bool m_OnAnimation = false;    // the part has taken its other shape
    engine::RoutineHandle m_ChangeRoutine;
};

class YxVehiclePartAnimBody : public ChangingPart
{
    COMPONENT(YxVehiclePartAnimBody, ChangingPart)

public:
    YxVehiclePartAnimBody() : ChangingPart(PlayBodyAnimation) {}
};

// A spoiler with a clip named "Idle" loops that clip instead of changing shape.
class YxVehiclePartAnimWing : public ChangingPart
{
    COMPONENT(YxVehiclePartAnimWing, ChangingPart)

public:
    YxVehiclePartAnimWing() : ChangingPart(PlaySpoilerAnimation) {}

protected:
    void OnCreate() override;
    void Frame(float seconds) override;

private:
    bool m_IsIdleLoopAnimPart = false;
};
}    // namespace game
