// Switches of the content server, from its text "common/_application.txt".
#pragma once

#include "engine/reflect/Describe.h"

namespace game
{
struct HbApplicationTxt
{
    RECORD(HbApplicationTxt)

    std::string global_cdn_url;        // in place of the usual address of packages ...
    bool global_cdn_enable = false;    // ... if this is set
    bool guest_warring_window = true;
    std::string zone;
    std::string market_url;

    static HbApplicationTxt& Get();

    // Members that the text doesn't have keep their values; so do all if it is unreadable.
    static void Initialize(std::string_view text);
};
}    // namespace game
