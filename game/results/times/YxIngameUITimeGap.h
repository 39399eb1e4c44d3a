// Shows how far the player is ahead of or behind a record.
#pragma once

#include "game/results/times/YxIngameUILabelTime.h"

namespace game
{
class YxIngameUITimeGap : public engine::Component
{
    COMPONENT(YxIngameUITimeGap, engine::Component)

public:
    // `gap` is in seconds, without a sign. If `hide` is true, the display disappears after two
    // seconds.
    void SetState(bool over, float gap, bool hide);

private:
    engine::Routine ObjectHide();

    // m_ObjTimeOver is shown if the player is slower than the record, otherwise m_ObjTimeReduction.
    engine::Handle<engine::SceneObject> m_ObjTimeReduction;
    engine::Handle<YxIngameUILabelTime> m_TextTimeReduction;
    engine::Handle<engine::SceneObject> m_ObjTimeOver;
    engine::Handle<YxIngameUILabelTime> m_TextTimeOver;
};
}    // namespace game
