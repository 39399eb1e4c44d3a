// Keys, and game pads that press keys, drive the local car.
#pragma once

#include "engine/input/Key.h"
#include "engine/object/Component.h"

namespace game
{
class YxVehicleRemoteController;

class DriverKeys : public engine::Component
{
    COMPONENT(DriverKeys, engine::Component)

public:
    static std::vector<std::pair<std::string, engine::Key>> PadKeys();

    void UpdateStartBooster(int32_t state);

protected:
    void OnEnable() override;
    void Frame(float seconds) override;

private:
    void Drive(YxVehicleRemoteController& car) const;
    void ShowDebugPictures() const;

    bool m_IsStartBoosterOffered = false;
};
}    // namespace game
