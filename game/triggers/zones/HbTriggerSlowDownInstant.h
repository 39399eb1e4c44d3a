// Takes a share of a car's speed at one blow. A boost or a rush goes through it, and a powerful
// kart overcomes some of it.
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
