// Looks up the cars in a race, and compares their ranks, teams and distances. YxGameMaster, which
// runs real races, derives from this, and so do the simpler versions in developer tools.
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
    CarStatus StatusOf(const YxVehicleBase& car) const override;
    void PopupHelpMessageOnTeamMode(int slot) const override;
};

// True if the car has finished first. The final rank alone isn't enough, because the server also
// ranks cars that didn't finish.
bool HasFinishedFirst(const YxVehicleBase& car);
// True for a computer rival's car, never for the player's own car, even while the computer drives
// it.
bool IsBot(const YxVehicleBase& car);

// --- sort orders: true if `one` comes before `other` ---
// Cars with a final rank come first, in that order; then the others, by laps and distance driven.
bool RankComparer(const YxVehicleBase& one, const YxVehicleBase& other);
// The car with the higher top speed comes first. Boosts don't count.
bool MaxSpeedComparer(const YxVehicleBase& one, const YxVehicleBase& other);
}    // namespace game
