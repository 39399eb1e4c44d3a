/*
 * Fills a reward panel with a profile, experience bars, records and acquired rewards, mostly from
 * fixed sample values. SetRewardInfo drives it all: it fills the single parts first, then adds
 * rows to the two grids and lays them out. A routine afterwards staggers the acquired rewards,
 * once the grid has settled. OnDisable removes the rows, so the panel has to be filled again each
 * time it is shown. The rows and the experience part tolerate missing widgets and skip whatever
 * isn't set.
 */
#include "game/hud/result/YxIngameUIReward.h"

#include "engine/widget/layout/Grid.h"
#include "game/data/YxLocalization.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxUserInfo.h"
#include "game/results/profile/YxProfileInfo.h"
#include "game/ui/widgets/AnySprite.h"
#include "game/ui/widgets/YxUISliderInfo.h"

namespace game
{
static void ShowSummaryIcon(const engine::Handle<engine::Sprite>& sprite, const std::string& name)
{
    // Tries the atlases first and sets the name directly only if none of them has it. A missing
    // sprite is ignored, so callers needn't check.
    if (sprite && !SetSpriteFromAnyAtlas(*sprite, name))
        sprite->SetSpriteName(name);    // an unknown name draws nothing
}

// --- a reward ---

DESCRIBE(YxIngameUIRewardAcquireContain, label_Info, spr_Icon)

void YxIngameUIRewardAcquireContain::SetRewardInfo()
{
    SetInfo(YxLocalization::Get().GetFormattedText("Text_NormalRewardBox"));
    // The index is irrelevant here, because a box has a fixed icon.
    SetIcon(RewareAcquireType::Box, 0);
}

void YxIngameUIRewardAcquireContain::SetInfo(const std::string& text)
{
    if (label_Info)
        label_Info->SetRawText(text);
}

void YxIngameUIRewardAcquireContain::SetIcon(RewareAcquireType kind, int32_t itemIndex)
{
    ShowSummaryIcon(spr_Icon, GetIconName(kind, itemIndex));
}

// Boxes and gold have fixed icons and ignore `itemIndex`. A body's icon is looked up in the item
// data, and the name stays empty if there is no such item. The remaining kinds have no icon name.
std::string YxIngameUIRewardAcquireContain::GetIconName(RewareAcquireType kind, int32_t itemIndex)
{
    if (kind == RewareAcquireType::Box)
        return "Icon_RewardBox_Normal";
    if (kind == RewareAcquireType::Gold)
        return "Icon_RewardCoin";
    if (kind != RewareAcquireType::Body)
        return {};
    const auto body = YxDataManager::Get().GetItemData(GetShareIndex(kind), itemIndex);
    return body ? body->Icon() : std::string();
}

eSHARE_INDEX YxIngameUIRewardAcquireContain::GetShareIndex(RewareAcquireType kind)
{
    switch (kind)
    {
    case RewareAcquireType::Body:
        return eSHARE_INDEX::CAR;
    case RewareAcquireType::Spoiler:
        return eSHARE_INDEX::SPOILER;
    case RewareAcquireType::Wheel:
        return eSHARE_INDEX::TIRE;
    case RewareAcquireType::Character:
        return eSHARE_INDEX::CHARACTER;
    default:
        // Kinds without a category of their own, such as boxes and gold, give the enum's zero
        // value.
        return {};
    }
}

// --- a record ---

DESCRIBE(YxIngameUIRewardRecordContain, spr_Icon, locallabel_Rank, locallabel_Info)

void YxIngameUIRewardRecordContain::SetRecord()
{
    SetIcon();
    SetRank(1);
    SetRecordInfo();
}

void YxIngameUIRewardRecordContain::SetIcon()
{
    ShowSummaryIcon(spr_Icon, "Icon_RewardRecord1");
}

void YxIngameUIRewardRecordContain::SetRank(int rank)
{
    if (locallabel_Rank)
        locallabel_Rank->SetRawText(std::to_string(rank));
}

void YxIngameUIRewardRecordContain::SetRecordInfo()
{
    if (locallabel_Info)
        locallabel_Info->SetText("Text_PlayRunTrack");
}

// --- experience ---

DESCRIBE(YxIngameUIRewardExpInfo, slider_UserExp, slider_LeagueExp, spr_CurrrentTier, spr_NextTier,
         locallabel_Lv)

namespace
{
// `full` is the end of the bar. In both samples the gain fits even when added to the value: 248 +
// 480 = 728 of 1215, and 486 + 230 = 716 of 3027.
struct SampleBar
{
    int value;
    float full;
    float gain;
};
constexpr SampleBar UserSampleBar{248, 1215, 480};
constexpr SampleBar LeagueSampleBar{486, 3027, 230};
}    // namespace

void YxIngameUIRewardExpInfo::SetInfo()
{
    // The level is the account's real one, while the bar beside it shows the sample, so the two
    // needn't agree.
    SetUserInfo(YxUserInfo::Get().Account().Level());
    SetLeagueInfo();
}

void YxIngameUIRewardExpInfo::SetUserInfo(int level)
{
    SetUserExp(UserSampleBar.value);
    SetLevel(level);
}

void YxIngameUIRewardExpInfo::SetLeagueInfo()
{
    SetLeagueExp(LeagueSampleBar.value);
    SetLeagueTier();
}

void YxIngameUIRewardExpInfo::SetUserExp(int experience)
{
    // Only the value comes from the caller. The bar's end and gain are the sample's, so a
    // different value must still suit an end of 1215.
    if (slider_UserExp)
        slider_UserExp->SetSliderInfo(float(experience), UserSampleBar.full, UserSampleBar.gain);
}

void YxIngameUIRewardExpInfo::SetLevel(int level)
{
    if (locallabel_Lv)
        locallabel_Lv->SetText("FText_Lv", level);
}

void YxIngameUIRewardExpInfo::SetLeagueExp(int experience)
{
    if (slider_LeagueExp)
        slider_LeagueExp->SetSliderInfo(float(experience), LeagueSampleBar.full,
                                        LeagueSampleBar.gain);
}

void YxIngameUIRewardExpInfo::SetLeagueTier()
{
    ShowSummaryIcon(spr_CurrrentTier, "Emblem_League1");
    ShowSummaryIcon(spr_NextTier, "Emblem_League2");
}

// --- the panel ---

DESCRIBE(YxIngameUIReward, ProfileInfo, ExpInfo, locallabel_RecordTitle, grid_Record, grid_Acquire,
         obj_RecordContain, obj_AcquireContain, acquireAddPos, StaggerAcquireRows)
REQUIRED(YxIngameUIReward, ProfileInfo, grid_Record, grid_Acquire, obj_RecordContain,
         obj_AcquireContain)

void YxIngameUIReward::SetRewardInfo()
{
    constexpr int SampleRows = 3;
    ProfileInfo->SetLeagurTier();
    SetExpInfo();
    SetRecord(eGameMode::SPEED);
    // Adds to the rows already in the grid. Calling SetRewardInfo twice without disabling the
    // panel in between would give six rows instead of three.
    UpdateRewardAcquire(SampleRows);
    UpdateRewardRecord(SampleRows);
}

void YxIngameUIReward::SetExpInfo()
{
    if (ExpInfo)
        ExpInfo->SetInfo();
}

void YxIngameUIReward::SetRecord(eGameMode mode)
{
    if (!locallabel_RecordTitle)
        return;
    if (mode == eGameMode::SPEED)
        locallabel_RecordTitle->SetText("Text_SpeedModeMatch");
    else if (mode == eGameMode::ITEM)
        locallabel_RecordTitle->SetText("Text_ItemModeMatch");
    else
        locallabel_RecordTitle->SetRawText("");
}

void YxIngameUIReward::UpdateRewardAcquire(int count)
{
    for (int row = 0; row < count; ++row)
        AddAcquireContain();
    // Needs all the rows in place, and comes before the routine, which shifts them relative to
    // their positions in the grid.
    grid_Acquire->LayOut();
    Start(&YxIngameUIReward::StaggerAcquireRows);
}

void YxIngameUIReward::AddAcquireContain()
{
    // The new object stays in the grid even if the template lacks the component. It then keeps the
    // template's content.
    if (auto* const row = engine::Instantiate(obj_AcquireContain, &grid_Acquire->Object())
                              ->Get<YxIngameUIRewardAcquireContain>())
        row->SetRewardInfo();
}

// Shifts each row a little further than the one before. Waits until the grid has started, because
// its start resets the positions.
engine::Routine YxIngameUIReward::StaggerAcquireRows()
{
    co_await engine::PhysicsStep();
    glm::vec3 offset{0};
    for (engine::SceneObject* const row : grid_Acquire->Cells())
    {
        // The offset grows after it is used, so the first row stays in place. With an
        // acquireAddPos of (10, 0, 0), the three rows shift by 0, 10 and 20.
        row->SetLocalPosition(row->LocalPosition() + offset);
        offset += acquireAddPos;
    }
}

void YxIngameUIReward::UpdateRewardRecord(int count)
{
    for (int row = 0; row < count; ++row)
        AddRecordContain();
    grid_Record->LayOut();
}

void YxIngameUIReward::AddRecordContain()
{
    if (auto* const row = engine::Instantiate(obj_RecordContain, &grid_Record->Object())
                              ->Get<YxIngameUIRewardRecordContain>())
        row->SetRecord();
}

// Empties both grids, so that the next SetRewardInfo starts without old rows. The loop ends only
// because DestroyNow takes the child out of its parent at once; a delayed removal would leave the
// list as it is and loop forever. A grid that isn't set is skipped.
void YxIngameUIReward::OnDisable()
{
    for (const auto& grid : {grid_Record, grid_Acquire})
        while (grid && !grid->Object().Children().empty())
            grid->Object().Children().back()->DestroyNow();
}
}    // namespace game
