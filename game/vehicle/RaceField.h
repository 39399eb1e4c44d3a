// The field of cars in a race: all that a race master answers by looking into its cars. Every
// master derives from this, the small ones of tests and tools, too.
#pragma once

#include "game/context/YxGM.h"

namespace game
{
class RaceField : public YxGM
{
    COMPONENT(RaceField, YxGM)

public:
    void AddVehicle(YxVehicleBase& car);

    YxVehicleBase* GetVehicleFromPlayerSlotID(int slot) const override;
    YxVehicleBase* GetVehicleFromCurrentRank(int rank) const override;
    YxVehicleBase* GetVehicleFromOnRaceRank(int rank) const override;
    engine::SceneObject* GetVehicleObjectFromSlot(int slot) const override;
    void DeactiveVehicleFromPlayerID(int32_t objectId) override;

    std::vector<YxVehicleBase*> GatherVehiclesLocalSimulate() const override;
    int GatRemotePlayerCount() const override;
    std::vector<YxVehicleBase*> GetVehiclesInRadius(const YxVehicleBase& car,
                                                    float metres) const override;
    bool IsSameTeam(const YxVehicleBase& one, const YxVehicleBase& other) const override;
    bool HasWon(const YxVehicleBase& car) const override;
    DqTeamColor GetTeamOnTop() const override;
    float GetDistanceByRoadDistance(bool isAbsolute, const YxVehicleBase* mine,
                                    const YxVehicleBase* other) const override;
    float GetDistanceAtExceptionTrack(bool isAbsolute, const YxVehicleBase& mine,
                                      const YxVehicleBase& other) const override;
    CarFacts FactsOf(const YxVehicleBase& car) const override;
    void PopupHelpMessageOnTeamMode(int slot) const override;
};

// The server gives places to those, too, who never came home.
bool IsFirstHome(const YxVehicleBase& car);
// Nobody's: the player's own car is his, also while the computer drives it.
bool IsComputers(const YxVehicleBase& car);

// --- orders for sorting cars: whether one comes before the other ---
// Who has finished comes first, in the order of the goal; then who has come further.
bool RankComparer(const YxVehicleBase& one, const YxVehicleBase& other);
// The faster kart, boosts aside.
bool MaxSpeedComparer(const YxVehicleBase& one, const YxVehicleBase& other);
}    // namespace game
