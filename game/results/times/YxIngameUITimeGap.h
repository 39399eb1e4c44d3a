// How far the player is behind a record, or ahead of it.
#pragma once

#include "game/results/times/YxIngameUILabelTime.h"

namespace game
{
class YxIngameUITimeGap : public engine::Component
{
    COMPONENT(YxIngameUITimeGap, engine::Component)

public:
    // The gap is in seconds, without a sign. With `hide` it goes after two seconds.
    void SetState(bool over, float gap, bool hide);

private:
    engine::Routine ObjectHide();

    engine::Handle<engine::SceneObject> m_ObjTimeReduction;    // faster, or as fast
    engine::Handle<YxIngameUILabelTime> m_TextTimeReduction;
    engine::Handle<engine::SceneObject> m_ObjTimeOver;
    engine::Handle<YxIngameUILabelTime> m_TextTimeOver;
};
}    // namespace game
