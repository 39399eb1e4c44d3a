// Immediately takes away a fraction of a car's speed. Has no effect during a boost or a dragon
// rush. Powerful karts lose less.
#pragma once

#include "game/triggers/YxTrigger.h"

namespace game
{
class HbTriggerSlowDownInstant : public YxTrigger
{
    COMPONENT(HbTriggerSlowDownInstant, YxTrigger)

protected:
    void OnTriggerEnter(engine::Collider& other) override;

private:
    float m_SlowDownPercent = 0.5f;    // 0 to 1
};
}    // namespace game
