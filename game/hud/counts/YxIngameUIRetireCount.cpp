#include "game/hud/counts/YxIngameUIRetireCount.h"

#include "engine/tween/Tween.h"
#include "game/core/YxEventManager.h"

namespace game
{
DESCRIBE(YxIngameUIRetireCount, m_TextCount)
REQUIRED(YxIngameUIRetireCount, m_TextCount)

void YxIngameUIRetireCount::OnCreate()
{
    YxEventManager& events = YxEventManager::Init();
    events.AddListener(*this, "Event_RetireSetCount", &YxIngameUIRetireCount::Event_RetireSetCount);
    events.AddListener(*this, "Event_RetireSetActive",
                       &YxIngameUIRetireCount::Event_RetireSetActive);
    Event_RetireSetActive(false);
}

void YxIngameUIRetireCount::OnDestroy()
{
    YxEventManager::Init().EventRemove<int32_t>(*this, "Event_RetireSetCount");
    YxEventManager::Init().EventRemove<bool>(*this, "Event_RetireSetActive");
}

void YxIngameUIRetireCount::Event_RetireSetCount(int32_t seconds)
{
    Event_RetireSetActive(true);
    m_TextCount->SetText(std::to_string(seconds));
    engine::RestartTweens(m_TextCount->Object(), "Punch");
}
}    // namespace game
