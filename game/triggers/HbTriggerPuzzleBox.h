// A box for the player to collect. Unused: it destroys itself as soon as it starts.
#pragma once

#include "game/triggers/YxTrigger.h"

namespace game
{
class HbTriggerPuzzleBox : public YxTrigger
{
    COMPONENT(HbTriggerPuzzleBox, YxTrigger)

public:
    void Enable(bool active);    // hides the box, whatever `active` is
    bool GetTriggerActive() const { return m_TriggerActive; }

protected:
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerStay(engine::Collider& other) override { OnTriggerEnter(other); }

private:
    bool m_TriggerActive = true;
};
}    // namespace game
