/*
 * Turns the seconds left before the start into digits, sounds and the start sign. It listens to
 * its events from OnCreate until Cor_ShowCountEnd or OnDestroy, whichever comes first.
 */
#include "game/hud/counts/YxIngameUIStartCount.h"

#include "game/context/YxGameGlobals.h"
#include "game/race/RaceEvents.h"

namespace game
{
DESCRIBE(YxIngameUIStartCount, m_CountdownObj, GoStart, Cor_ShowCountEnd)
REQUIRED(YxIngameUIStartCount, m_CountdownObj, GoStart)

void YxIngameUIStartCount::OnCreate()
{
    CountDownTime.Subscribe(*this, &YxIngameUIStartCount::ShowCount);
    StartSign.Subscribe(*this, &YxIngameUIStartCount::ShowGo);
}

void YxIngameUIStartCount::StopListening()
{
    CountDownTime.Unsubscribe(*this);
    StartSign.Unsubscribe(*this);
}

void YxIngameUIStartCount::OnStart()
{
    ShowDigit(0);
    ShowGo(false);
}

// Called in every physics step, but the sound controller plays each count only once.
void YxIngameUIStartCount::ShowCount(float secondsLeft)
{
    constexpr int Highest = 3;
    if (secondsLeft > Highest)
        return;
    // Cutting off the fraction and adding one makes 2.4 a 3 and 0.4 a 1. Exactly 3 would give 4,
    // hence the limit. Exactly 0 still gives 1, so the start sign needs a negative value here.
    const int digit = secondsLeft < 0 ? 0 : std::min(int(secondsLeft) + 1, Highest);
    ShowDigit(digit);
    YxGameGlobals::Sound().PlayCountdown(digit);
    if (digit == 0)
        ShowGo(true);
}

void YxIngameUIStartCount::ShowDigit(int digit)
{
    for (size_t i = 0; i < m_CountdownObj.size(); ++i)
        m_CountdownObj[i]->SetActive(int(i) + 1 == digit);
}

engine::Routine YxIngameUIStartCount::Cor_ShowCountEnd()
{
    const float end = YxGameGlobals::GetRealTime() + 2;
    co_await engine::Until([end] { return YxGameGlobals::GetRealTime() >= end; });
    ShowGo(false);
    StopListening();
}
}    // namespace game
