// A summary inside the race screen: profile, experience, rewards and records. No server sends
// these, so everything except the player's name, level and driver is fixed sample data. The panel
// fills itself when it is first shown, and removes its rows when it is hidden.
#pragma once

#include "engine/object/Template.h"
#include "game/context/GameMode.h"
#include "game/player/YxItemData.h"

namespace engine
{
class Grid;
class Sprite;
}    // namespace engine

namespace game
{
class UILocalizedLabel;
class YxDoubleUISliderInfo;
class YxProfileInfo;

class YxIngameUIRewardAcquireContain : public engine::Component
{
    COMPONENT(YxIngameUIRewardAcquireContain, engine::Component)

public:
    DESCRIBED_NESTED_ENUM(RewareAcquireType, Box, Gold, Body, Spoiler, Wheel, Character)

    void SetRewardInfo();    // shows a plain chest
    void SetInfo(const std::string& text);
    void SetIcon(RewareAcquireType kind, int32_t itemIndex);

    static std::string GetIconName(RewareAcquireType kind, int32_t itemIndex);    // may be empty
    // 0 for Box and Gold, which aren't items.
    static eSHARE_INDEX GetShareIndex(RewareAcquireType kind);

private:
    engine::Handle<UILocalizedLabel> label_Info;
    engine::Handle<engine::Sprite> spr_Icon;
};

class YxIngameUIRewardRecordContain : public engine::Component
{
    COMPONENT(YxIngameUIRewardRecordContain, engine::Component)

public:
    void SetRecord();
    void SetIcon();
    void SetRank(int rank);
    void SetRecordInfo();

private:
    engine::Handle<engine::Sprite> spr_Icon;
    engine::Handle<UILocalizedLabel> locallabel_Rank, locallabel_Info;
};

class YxIngameUIRewardExpInfo : public engine::Component
{
    COMPONENT(YxIngameUIRewardExpInfo, engine::Component)

public:
    void SetInfo();
    void SetUserInfo(int level);
    void SetLeagueInfo();

    void SetUserExp(int experience);
    void SetLevel(int level);
    void SetLeagueExp(int experience);
    void SetLeagueTier();

private:
    engine::Handle<YxDoubleUISliderInfo> slider_UserExp, slider_LeagueExp;
    engine::Handle<engine::Sprite> spr_CurrrentTier, spr_NextTier;
    engine::Handle<UILocalizedLabel> locallabel_Lv;
};

class YxIngameUIReward : public engine::Component
{
    COMPONENT(YxIngameUIReward, engine::Component)

public:
    void SetRewardInfo();
    void SetExpInfo();
    void SetRecord(eGameMode mode);    // sets the title of the records
    void UpdateRewardAcquire(int count);
    void UpdateRewardRecord(int count);

protected:
    void OnStart() override { SetRewardInfo(); }
    void OnDisable() override;

private:
    void AddAcquireContain();
    void AddRecordContain();
    engine::Routine StaggerAcquireRows();

    engine::Handle<YxProfileInfo> ProfileInfo;
    engine::Handle<YxIngameUIRewardExpInfo> ExpInfo;
    engine::Handle<UILocalizedLabel> locallabel_RecordTitle;
    engine::Handle<engine::Grid> grid_Record, grid_Acquire;
    // Templates of the grids' rows.
    std::shared_ptr<engine::Template> obj_RecordContain, obj_AcquireContain;
    glm::vec3 acquireAddPos{0};    // extra offset from each reward's row to the next
};
}    // namespace game
