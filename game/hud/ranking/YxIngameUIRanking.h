// The player's rank and lap, and below them a row for each car, ordered by rank.
#pragma once

#include "engine/widget/text/Label.h"

#include <map>

namespace game
{
struct TagSkill;
class YxIngameUILabelLap;
class YxIngameUILabelRank;
class YxIngameUIRankingContain;

class YxIngameUIRanking : public engine::Component
{
    COMPONENT(YxIngameUIRanking, engine::Component)

public:
    void ShowOwnRank(int rank);
    // Shows the item on the row of the car whose slot in the room is `playerSlot`. A null item
    // empties the item slot.
    void SetItemUseIcon(int playerSlot, int itemSlot, const TagSkill* item);
    void SetItemHitIcon(int playerSlot, const TagSkill& skill);

protected:
    void OnStart() override { Create(); }
    void LateFrame(float seconds) override;

private:
    void Create();
    // Logs an error and returns null if the car has no row.
    YxIngameUIRankingContain* RowOf(int playerSlot) const;
    float HeightOf(int rank) const { return float(-rank) * m_RankPositionOffset; }

    engine::Handle<engine::SceneObject> m_InstanceTarget;    // parent of the rows
    engine::Handle<YxIngameUIRankingContain> m_Row;          // only used as a template
    engine::Handle<YxIngameUILabelRank> m_LabelRank;
    engine::Handle<YxIngameUILabelLap> m_LabelLap;
    engine::Handle<engine::Label> m_LabelLapMax;
    float m_RankPositionOffset = 55;    // distance between rows

    std::map<int, engine::Handle<YxIngameUIRankingContain>> m_DicContain;    // by the car's slot
};
}    // namespace game
