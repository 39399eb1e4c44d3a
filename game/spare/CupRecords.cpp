/*
 * Keeps two integers for each cup in YxPrefs, under keys made of a prefix and the cup's number.
 * Each getter shares its key function with the setter, so both use the same entry.
 */
#include "game/spare/CupRecords.h"

#include "game/core/YxPrefs.h"

namespace game
{
namespace
{
// Cup 3 gives "CurUnlock3".
std::string UnlockKey(int cup)
{
    return "CurUnlock" + std::to_string(cup);    // misspelt, but players' files contain it
}

std::string TrophyKey(int cup)
{
    return "CupTrophy" + std::to_string(cup);
}
}    // namespace

int32_t GetCupUnlock(int cup)
{
    return YxPrefs::GetInt(UnlockKey(cup));
}

void SetCupUnlock(int cup, int32_t value)
{
    YxPrefs::SetInt(UnlockKey(cup), value);
}

int32_t GetCupTrophy(int cup)
{
    return YxPrefs::GetInt(TrophyKey(cup));
}

void SetCupTrophy(int cup, int32_t value)
{
    YxPrefs::SetInt(TrophyKey(cup), value);
}
}    // namespace game
