#include "game/core/HbApplicationTxt.h"

namespace game
{
DESCRIBE(HbApplicationTxt, global_cdn_url, global_cdn_enable, guest_warring_window, zone,
         market_url)

HbApplicationTxt& HbApplicationTxt::Get()
{
    static HbApplicationTxt switches;
    return switches;
}

void HbApplicationTxt::Initialize(std::string_view text)
{
    const std::string place = "common/_application.txt";
    if (const std::optional<engine::Json> json = engine::Json::Parse(text, place))
    {
        engine::PlainReader reader(place);
        engine::ReadMembers(*json, StaticClass(), &Get(), reader);
    }
}
}    // namespace game
