// Paint on the player's view: it slaps on, creeps down, and thins out before it is gone. It shows
// the ScreenPicture beside it, whose edges must be clear.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class ScreenInk : public engine::Component
{
    COMPONENT(ScreenInk, engine::Component)

public:
    // Until Wipe. It thins from `thinsAfter` seconds on, to a trace after `seconds`.
    void Splash(float seconds, float thinsAfter);
    void Wipe();

protected:
    void Frame(float seconds) override;

private:
    float m_SlapTime = 0.12f;    // seconds
    float m_Creep = 0.015f;      // screens a second

    float m_Age = 0;
    float m_Duration = 0;
    float m_ThinsAfter = 0;
    bool m_IsMirrored = true;    // each splash the other way round
};
}    // namespace game
