// One design of a row on the ranking board: rank, face, name, the items held, and the item that
// just hit the car.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"

namespace game
{
struct TagSkill;

class YxIngameUIRankingInfo : public engine::Component
{
    COMPONENT(YxIngameUIRankingInfo, engine::Component)

public:
    void InitRankingInfo();    // clears the row
    void SetTeamColor(bool isTeamMode, bool isRed, bool isLocal);
    void SetTextInfo(const std::string& name, int rank);
    void SetProfileImage(int characterId);
    void SetUseItem(int itemSlot, const TagSkill* item);
    void SetHitItem(const std::string& icon);    // shows the icon for two seconds

private:
    engine::Routine CoroutineHitItem();

    engine::Handle<engine::Sprite> spr_red_team, spr_blue_team;
    engine::Handle<engine::Sprite> spr_sigle_team;    // may be null
    engine::Handle<engine::Label> txt_rank, txt_name;
    engine::Handle<engine::Sprite> spr_profile;
    std::vector<engine::Handle<engine::Sprite>> spr_use_item_list;    // by item slot
    engine::Handle<engine::Sprite> spr_hit_item;
};
}    // namespace game
