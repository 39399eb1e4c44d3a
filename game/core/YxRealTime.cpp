#include "game/core/YxRealTime.h"

#include "engine/base/Format.h"
#include "engine/object/World.h"

namespace game
{
DESCRIBE(YxRealTime)

namespace
{
std::string ToClockText(DateTime date)
{
    const std::chrono::hh_mm_ss time(
        std::chrono::duration_cast<std::chrono::milliseconds>(TimeOfDay(date)));
    return engine::Format("{0} : {1} : {2} : {3}", time.hours().count(), time.minutes().count(),
                          time.seconds().count(), time.subseconds().count());
}
}    // namespace

YxRealTime* YxRealTime::Get()
{
    static engine::Handle<YxRealTime> mInst;
    if (engine::World* const world = engine::World::Find(); !mInst && world && !world->IsEnding())
    {
        engine::SceneObject& object = engine::SceneObject::Create("_YxRealTime");
        world->KeepAcrossScenes(object);
        mInst = object.Add<YxRealTime>();
    }
    return mInst.Get();
}

DateTime YxRealTime::NowRealTime()
{
    const YxRealTime* const clock = Get();
    return clock
               ? AddClamped(clock->nowGameTime, TimeSpanFromSeconds(realtime() - clock->mStartTick))
               : DeviceTime();
}

double YxRealTime::realtime()
{
    engine::World* const world = engine::World::Find();
    return world ? world->Time().RealTime() : 0;
}

float YxRealTime::deltaTime()
{
    engine::World* const world = engine::World::Find();
    return world ? std::min(world->Time().UnscaledFrameTime(), 1.0f) : 0;
}

void YxRealTime::InitTime()
{
    mStartTick = realtime();
    mApplicationPauseTime = 0;
}

std::string YxRealTime::GetCurrentTime()
{
    return ToClockText(NowRealTime());
}

std::string YxRealTime::GetDateTimeNowFromHourToMilliSecToString()
{
    return ToClockText(DeviceTime());
}
}    // namespace game
