// A lasso that flies onto its target and stays on it for a time. No item throws it.
#pragma once

#include "game/patterns/families/FlyThenStrike.h"

namespace game
{
class YxPatternBinder : public FlyThenStrike
{
    COMPONENT(YxPatternBinder, FlyThenStrike)

public:
    void OnStop() override;    // cancels the lasso even while the target's IsInRush is true

protected:
    bool HasStrikeClips() const override;
    float TakeOff() override;
    float HiddenSeconds() const override { return 0; }
    void Arrive() override { Enter(State::CONNECTION); }

    engine::Routine CONNECTION_STATE() override;    // the lasso comes down
    engine::Routine ACTIVATE_STATE() override;      // stays on the car
    engine::Routine FAIL_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

private:
    engine::Handle<engine::SceneObject> m_BindEffect;
    engine::Handle<engine::SceneObject> m_DisapearEffect;
    std::string m_AnimReceive;
    std::string m_AnimBind;
    std::string m_AnimFail;
    float m_DisapearDuration = 0.4f;    // seconds
    float m_fDuration = 5;

    bool m_bSuccess = false;    // the lasso has caught its target
};
}    // namespace game
