/*
 * Fills the popup from the rank in its settings: a text key chosen by rank, then at most one of
 * the three place objects.
 */
#include "game/league/timeattack/PopupRankPromotion.h"

#include "engine/widget/control/Button.h"
#include "game/data/YxLocalization.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(PopupRankPromotion, rankLabel, m_obj1st, m_obj2nd, m_obj3rd, m_objEffect, closeButton)
REQUIRED(PopupRankPromotion, rankLabel, m_obj1st, m_obj2nd, m_obj3rd, m_objEffect, closeButton)

void PopupRankPromotion::Initialize(const BasePopupInfo* settings)
{
    // Missing settings give rank 0, which activates no picture and no effect.
    ShowMyRankStatus(Read<PopupInfo>(settings).value_or(PopupInfo()).nRank);
    closeButton->m_OnClick.Set({this, &PopupRankPromotion::DestroyUI});
}

void PopupRankPromotion::ShowMyRankStatus(int rank)
{
    // Rank 2 tries "2Text_RankUpDesc" first; a rank without such a text gets the general key.
    const std::string rankKey = std::to_string(rank) + "Text_RankUpDesc";
    rankLabel->SetText(YxLocalization::Get().GetText(rankKey) ? rankKey : "FText_TimeAttackPlace",
                       rank);
    m_obj1st->SetActive(rank == 1);
    m_obj2nd->SetActive(rank == 2);
    m_obj3rd->SetActive(rank == 3);
    m_objEffect->SetActive(rank >= 1 && rank <= 3);
}
}    // namespace game
