// The panels that list the cars of a race, individually or by team.
#pragma once

#include "engine/object/Template.h"
#include "game/context/GameMode.h"
#include "game/ui/screens/TweenableUI.h"

namespace engine
{
class Grid;
}

namespace game
{
class UILocalizedLabel;
class YxVehicleBase;

using RankedCars = std::vector<engine::Handle<YxVehicleBase>>;

class ModeResultUI : public TweenableUI
{
    COMPONENT(ModeResultUI, TweenableUI)

protected:
    // In a team race, the row shows the team's place instead of `rank`.
    void AddRow(engine::SceneObject& parent, const YxVehicleBase& car, eGameMode mode, int rank,
                bool isWinner = false) const;

private:
    std::shared_ptr<engine::Template> m_RowTemplate;    // has a ResultPlayerInfoUI
};

class SpeedModeResultUI : public ModeResultUI
{
    COMPONENT(SpeedModeResultUI, ModeResultUI)

public:
    using ModeResultUI::Initialize;
    void Initialize(const RankedCars& cars);

private:
    void LoadPlayers(const RankedCars& cars);

    engine::Handle<engine::Grid> grid;
    engine::Handle<engine::SceneObject> listParent;
};

class ItemModeResultUI : public ModeResultUI
{
    COMPONENT(ItemModeResultUI, ModeResultUI)

public:
    using ModeResultUI::Initialize;
    void Initialize(const RankedCars& cars, DqTeamColor teamOnTop, bool hasWon);

private:
    void LoadTeam(RankedCars team, engine::SceneObject& parent, bool hasWon);

    engine::Handle<engine::Grid> winnerGrid, loserGrid;
    engine::Handle<engine::SceneObject> winnerParent, loserParent;
    engine::Handle<UILocalizedLabel> winnerLabel, loserLabel;
    engine::Handle<engine::SceneObject> m_Cup;    // shown if a team has won
};
}    // namespace game
