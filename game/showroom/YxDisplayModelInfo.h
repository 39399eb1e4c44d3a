// The poses of driver, car, stand and camera for each kind of menu.
#pragma once

#include "engine/math/Math.h"

#include <optional>

namespace game
{
struct TransformInfo
{
    glm::vec3 Position{0};
    glm::vec3 Rotation{0};    // degrees

    bool operator==(const TransformInfo&) const = default;
};

struct CameraTransformInfo : TransformInfo
{
    float Fov = 30;    // degrees

    bool operator==(const CameraTransformInfo&) const = default;
};

// Objects without a pose are hidden; a camera without one stays where it is.
struct YxDisplayModelInfo
{
    std::optional<TransformInfo> Character = {};
    std::optional<TransformInfo> Vehicle = {};
    std::optional<TransformInfo> Stand = {};    // also moves everything on the stand
    std::optional<CameraTransformInfo> Camera = {};
    float StandScale = 0.9f;
    bool ResetsModels = false;    // returns to the player's equipped models

    bool ShowCharacter() const { return Character.has_value(); }
    bool ShowVehicle() const { return Vehicle.has_value(); }
    bool operator==(const YxDisplayModelInfo&) const = default;

    static const YxDisplayModelInfo Lobby, LobbySit, MyRoom, MyRoomSit;
    static const YxDisplayModelInfo ShopCharacter, ShopCar, ShopCharacterZoom, ShopCarZoom;
    static const YxDisplayModelInfo ModelViewCharacter, ModelViewVehicle, ModelViewSit;
    static const YxDisplayModelInfo Disable;
};
}    // namespace game
