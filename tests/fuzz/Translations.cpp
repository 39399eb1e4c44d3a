// Reads the input as the table of translated texts, and fills values into a text.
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
