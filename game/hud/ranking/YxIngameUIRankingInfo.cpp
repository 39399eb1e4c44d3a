/*
 * Draws one design of a ranking row from the values passed in. InitRankingInfo blanks the row,
 * then the setters switch sprites on or off and fill the labels. The hit icon also changes by
 * itself: a routine shows it, waits and hides it again.
 */
#include "game/hud/ranking/YxIngameUIRankingInfo.h"

#include "engine/base/Text.h"
#include "game/data/tables/TagSkill.h"
#include "game/results/ProfileIcon.h"
#include "game/vehicle/items/ItemSlots.h"

namespace game
{
DESCRIBE(YxIngameUIRankingInfo, spr_red_team, spr_blue_team, spr_sigle_team, txt_rank, txt_name,
         spr_profile, spr_use_item_list, spr_hit_item, CoroutineHitItem)
REQUIRED(YxIngameUIRankingInfo, spr_red_team, spr_blue_team, txt_rank, txt_name, spr_profile,
         spr_hit_item)

void YxIngameUIRankingInfo::InitRankingInfo()
{
    txt_rank->SetText("");
    txt_name->SetText("");
    for (const engine::Handle<engine::Sprite>& icon : spr_use_item_list)
        icon->Object().SetActive(false);
    spr_hit_item->Object().SetActive(false);
}

void YxIngameUIRankingInfo::SetTeamColor(bool isTeamMode, bool isRed, bool isLocal)
{
    spr_red_team->Object().SetActive(isTeamMode && isRed);
    // Without teams, the blue sprite marks the player's own row and the single sprite the others.
    // With teams, a car that isn't red counts as blue, and the single sprite is shown for both
    // colours.
    spr_blue_team->Object().SetActive(isTeamMode ? !isRed : isLocal);
    if (spr_sigle_team)
        spr_sigle_team->Object().SetActive(isTeamMode || !isLocal);
}

void YxIngameUIRankingInfo::SetTextInfo(const std::string& name, int rank)
{
    constexpr size_t MaxCharacters = 6;
    const bool isLong = engine::CharacterCount(name) > MaxCharacters;
    // Counts characters, not bytes, so the cut can't split a multibyte character. "Marianne" has
    // eight and becomes "Marian...", while a name of exactly six stays whole.
    txt_name->SetUntrustedText(
        isLong ? std::string(engine::Substring(name, 0, MaxCharacters)) + "..." : name);
    txt_rank->SetText(std::to_string(rank));
}

void YxIngameUIRankingInfo::SetProfileImage(int characterId)
{
    ShowProfileIcon(*spr_profile, characterId);
}

// Does nothing if this row's layout has no icon for `itemSlot`.
void YxIngameUIRankingInfo::SetUseItem(int itemSlot, const TagSkill* item)
{
    // The cast turns a negative slot into a huge number, so this one check rejects both ends of
    // the range.
    if (size_t(itemSlot) >= spr_use_item_list.size())
        return;
    engine::Sprite& icon = *spr_use_item_list[size_t(itemSlot)];
    icon.Object().SetActive(item != nullptr);
    if (item)
        icon.SetSpriteName(item->Icon);
}

void YxIngameUIRankingInfo::SetHitItem(const std::string& icon)
{
    spr_hit_item->SetSpriteName(icon);
    // Ends the wait of an earlier hit. With hits at 0 s and 1.5 s, the first routine would
    // otherwise hide the second icon at 2 s instead of 3.5 s.
    Stop(&YxIngameUIRankingInfo::CoroutineHitItem);
    Start(&YxIngameUIRankingInfo::CoroutineHitItem);
}

engine::Routine YxIngameUIRankingInfo::CoroutineHitItem()
{
    spr_hit_item->Object().SetActive(true);
    co_await engine::Seconds(2);
    spr_hit_item->Object().SetActive(false);
}
}    // namespace game
