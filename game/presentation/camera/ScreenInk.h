// Ink on the player's view: it splashes on, creeps down and thins out. The ScreenPicture on the
// same object shows the ink; its texture needs transparent edges.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class ScreenInk : public engine::Component
{
    COMPONENT(ScreenInk, engine::Component)

public:
    // Shows the ink until Wipe is called. It starts to thin out after `thinningDelay` seconds;
    // after `seconds`, only a trace is left.
    void Splash(float seconds, float thinningDelay);
    void Wipe();

protected:
    void Frame(float seconds) override;

private:
    float m_SplashSeconds = 0.12f;
    float m_CreepSpeed = 0.06f;    // speed down the screen, in screen heights per second

    float m_Age = 0;
    float m_Duration = 0;
    float m_ThinningDelay = 0;
    bool m_IsMirrored = true;    // toggles with each splash
};
}    // namespace game
