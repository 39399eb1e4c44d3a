#include "game/app/StartUp.h"

#include "engine/object/World.h"
#include "game/core/Log.h"
#include "game/core/YxLog.h"
#include "game/core/YxPrefs.h"

namespace game
{
void StartUp(engine::World& world)
{
    engine::SceneObject& log = engine::SceneObject::Create("YxLog");
    log.Add<YxLog>();
    world.KeepForEver(log);
    YxLog::SetForceWriteLog(YxPrefs::GetInt("ForceWriteLog", 1) != 0);
    Log::LoadLogConfig();
}
}    // namespace game
