#include "game/core/TaskbarConfig.h"

namespace game
{
DESCRIBE(TaskbarConfigInfo, CloseBeforeStart, ShowBackButton, ShowProfileButton, ShowTitle,
         TitleTextKey, ShowCurrency, ShowTrackInfo)
}
