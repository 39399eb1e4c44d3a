// A worst-case screen for benchmarks: 400 sprites and 100 labels beside a list.
#pragma once

#include "game/devtools/widgets/WidgetsListMenuUI.h"

namespace game
{
class FullMenuUI : public MenuUI
{
    COMPONENT(FullMenuUI, MenuUI)

public:
    engine::Handle<WidgetsRankingList> m_Ranking;

    void Initialize() override;

private:
    engine::Handle<engine::SceneObject> m_Grid;
    std::shared_ptr<engine::Template> m_Card;    // four sprites and a label
};
}    // namespace game
