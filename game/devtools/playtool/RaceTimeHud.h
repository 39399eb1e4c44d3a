// A HUD that shows only the race clock. Its template is "Prefab/prefabGameUI".
#pragma once

#include "engine/object/Component.h"
#include "game/context/RaceHud.h"

namespace game
{
class YxIngameUITimes;

class RaceTimeHud : public engine::Component, public RaceHud
{
    COMPONENT(RaceTimeHud, engine::Component)

public:
    void SetCurrentTime(float seconds) override;

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    engine::Handle<YxIngameUITimes> m_UITimes;
};
}    // namespace game
