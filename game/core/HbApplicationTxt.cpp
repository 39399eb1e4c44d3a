/*
 * Copies entries of a dictionary into static fields, so a later call can overwrite what an earlier
 * one set.
 */
#include "game/core/HbApplicationTxt.h"

#include "game/core/text/ParseDict.h"

namespace game
{
void HbApplicationTxt::Initialize(const engine::Json& dictionary)
{
    ParseDict(dictionary, "global_cdn_url", global_cdn_url);
    ParseDict(dictionary, "global_cdn_enable", global_cdn_enable);
    ParseDict(dictionary, "guest_warring_window", guest_warring_window);
    // The only key that differs from its field's name.
    ParseDict(dictionary, "zone", setzone);
    ParseDict(dictionary, "market_url", market_url);
}
}    // namespace game
