/*
 * Creates the log on an object that the world keeps for ever, applies the saved preferences to it,
 * and then sets up the log configuration, the settings, the start language and the fonts.
 */
#include "game/app/StartUp.h"

#include "engine/object/World.h"
#include "game/core/YxPrefs.h"
#include "game/core/logs/Log.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxLocalization.h"
#include "game/settings/HbSettingManager.h"
#include "game/ui/fonts/FontLoader.h"

namespace game
{
void StartUp(engine::World& world)
{
    YxLog& log = engine::SceneObject::Create("YxLog").Add<YxLog>();
    world.KeepForEver(log.Object());
    // Both preferences are integers used as flags: every value but 0 turns them on.
    YxLog::SetForceWriteLog(YxPrefs::GetInt("ForceWriteLog") != 0);
    if (YxPrefs::GetInt("HandleEngineLog") != 0)
        log.HandleEngineLog();
    Log::LoadLogConfig();
    HbSettingManager::Get();    // writes the main switches
    YxLocalization::StartLocale = YxLocale::EN;
    FontLoader::FollowLanguage();
}
}    // namespace game
