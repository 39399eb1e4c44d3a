// The table of translated texts, with values filled in.
#include "game/data/YxLocalization.h"
#include "tests/fuzz/MountedFile.h"
#include "tests/fuzz/Reader.h"

using namespace game;

READER(Translations)
{
    const MountedFile table("CSV/c_StaticText_Strings.txt", bytes);
    for (const YxLocale locale : {YxLocale::CN, YxLocale::EN})
        YxLocalization(locale).GetFormattedText("Key", 12, "text", 0.5f);
}
