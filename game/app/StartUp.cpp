#include "game/app/StartUp.h"

#include "engine/object/World.h"
#include "game/core/YxPrefs.h"
#include "game/core/logs/Log.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxLocalization.h"

namespace game
{
void StartUp(engine::World& world)
{
    engine::SceneObject& log = engine::SceneObject::Create("YxLog");
    log.Add<YxLog>();
    world.KeepForEver(log);
    YxLog::SetForceWriteLog(YxPrefs::GetInt("ForceWriteLog", 1) != 0);
    Log::LoadLogConfig();
    YxLocalization::StartLocale = YxLocale::EN;
}
}    // namespace game
