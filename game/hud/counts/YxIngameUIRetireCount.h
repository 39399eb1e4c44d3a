// Shows how many seconds the other cars have left after the first one has finished.
#pragma once

#include "engine/widget/text/Label.h"

namespace game
{
class YxIngameUIRetireCount : public engine::Component
{
    COMPONENT(YxIngameUIRetireCount, engine::Component)

public:
    void Event_RetireSetCount(int32_t seconds);
    void Event_RetireSetActive(bool active) { m_TextCount->Object().SetActive(active); }

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    engine::Handle<engine::Label> m_TextCount;
};
}    // namespace game
