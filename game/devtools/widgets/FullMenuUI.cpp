/*
 * Fills a grid up to 100 labelled cards beside a scrolling list; in an empty grid the labels run
 * from 150 to 3615.
 */
#include "game/devtools/widgets/FullMenuUI.h"

#include "engine/object/Template.h"

namespace game
{
DESCRIBE(FullMenuUI, m_Ranking, m_Grid, m_Card)
REQUIRED(FullMenuUI, m_Ranking, m_Grid, m_Card)

void FullMenuUI::Initialize()
{
    Super::Initialize();
    m_Ranking->SetScrollView();
    for (size_t card = m_Grid->ChildCount(); card < 100; ++card)
        Instantiate(m_Card, m_Grid.Get())
            ->GetInSubtree<engine::Label>()
            ->SetText(std::to_string(150 + card * 35));
}
}    // namespace game
