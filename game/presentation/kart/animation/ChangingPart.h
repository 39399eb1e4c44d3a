// Bodies and spoilers that take another shape while their kart boosts hardest. A model takes part
// by having the clips "Base", "ChangeStart", "ChangeIdle" and "ChangeBack".
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/presentation/kart/animation/PartEvents.h"

namespace game
{
class ChangingPart : public engine::Component
{
    COMPONENT(ChangingPart, engine::Component)

public:
    engine::Handle<engine::SceneObject> m_ObjectRoot;    // its car; the factory tells

protected:
    explicit ChangingPart(const Event<>& showsOff) : m_ShowsOff(showsOff) {}
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    engine::Handle<engine::ClipPlayer> m_Animation;
    bool m_IsAnimPart = false;    // it changes

private:
    void EVENT_ANIM_PART_BOOST_ACTIVATE(bool isActive, engine::Handle<engine::SceneObject> car);
    void ChangeOnce();    // there and back, to show it off
    engine::Routine Activate();
    engine::Routine Deactivate();
    engine::Routine PlayOnce();

    const Event<>& m_ShowsOff;
    bool m_OnAnimation = false;    // it has reached the other shape
    engine::RoutineHandle m_Change;
};

class YxVehiclePartAnimBody : public ChangingPart
{
    COMPONENT(YxVehiclePartAnimBody, ChangingPart)

public:
    YxVehiclePartAnimBody() : ChangingPart(BodyShowsOff) {}
};

// A spoiler with a clip "Idle" plays that for ever instead.
class YxVehiclePartAnimWing : public ChangingPart
{
    COMPONENT(YxVehiclePartAnimWing, ChangingPart)

public:
    YxVehiclePartAnimWing() : ChangingPart(SpoilerShowsOff) {}

protected:
    void OnCreate() override;
    void Frame(float seconds) override;

private:
    bool m_IsIdleLoopAnimPart = false;
};
}    // namespace game
