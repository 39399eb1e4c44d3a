// Loads the showroom's car and remembers its parts.
#pragma once

#include "game/player/VehicleParts.h"
#include "game/showroom/YxDisplayModel.h"

namespace game
{
class YxVehicleDisplayModel : public YxDisplayModel
{
    COMPONENT(YxVehicleDisplayModel, YxDisplayModel)

public:
    void Initialize() { LoadEquippedModel(); }

    // Returns false if no new car was loaded. Only a different body counts as a new car.
    bool LoadModel(const VehicleParts& parts);
    // Keeps the other parts of the current car. Before the first car is loaded, uses the equipped
    // parts.
    bool LoadModel(int body);
    bool LoadEquippedModel();
    void ResetModel() override;
    void DestroyLoadedModel() override;

    engine::SceneObject* CockPit() const { return m_Cockpit.Get(); }    // can be null
    // All 0 before the first car is loaded, and -1 after DestroyLoadedModel.
    const VehicleParts& DisplayParts() const { return m_DisplayParts; }
    int DisplayBodyIndex() const { return m_DisplayParts.Body; }

private:
    void CalculateModelBounds();

    engine::Handle<engine::SceneObject> m_Cockpit;
    VehicleParts m_DisplayParts;
};
}    // namespace game
