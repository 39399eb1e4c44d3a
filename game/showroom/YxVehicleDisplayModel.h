// Holds the showroom's car.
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

    // False if nothing new is loaded: only another body makes another car.
    bool LoadModel(const VehicleParts& parts);
    bool LoadModel(int body);    // with the other parts as they are, or else as they are equipped
    bool LoadEquippedModel();
    void ResetModel() override;
    void DestroyLoadedModel() override;

    engine::SceneObject* CockPit() const { return m_Cockpit.Get(); }    // may be none
    // All 0 before the first car, and -1 after DestroyLoadedModel.
    const VehicleParts& DisplayParts() const { return m_DisplayParts; }
    int DisplayBodyIndex() const { return m_DisplayParts.Body; }

private:
    void CalculateModelBounds();

    engine::Handle<engine::SceneObject> m_Cockpit;
    VehicleParts m_DisplayParts;
};
}    // namespace game
