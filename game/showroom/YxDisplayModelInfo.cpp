/*
 * Defines the fixed scenes of the showroom's menus as constant presets that can be compared with
 * each other. The constants at the top each hold the pose of one object in one menu, and the
 * presets combine them in the order character, vehicle, stand, camera. Shared constants keep an
 * object in the same place when two presets differ only in what they show.
 */
#include "game/showroom/YxDisplayModelInfo.h"

namespace game
{
namespace
{
// Default and Hidden are not the same: Default shows an object at position and rotation zero,
// while Hidden leaves its pose empty.
constexpr TransformInfo Default;
constexpr auto Hidden = std::nullopt;

constexpr TransformInfo CharacterLobby{{0.53f, 0, -0.37f}, {0, -167.31f, 0}};
constexpr TransformInfo VehicleLobby{{-0.37f, -0.011f, 0.33f}, {0, -149.6f, 0}};
constexpr TransformInfo StandLobby;
// The inner braces fill the base's position and rotation, and the last number is the field of
// view.
constexpr CameraTransformInfo CameraLobby{{{0, 1.6f, -5}, {7.43f, 4.69f, 0}}, 30};

constexpr TransformInfo CharacterMyRoom = CharacterLobby;
constexpr TransformInfo VehicleMyRoom{{-0.37f, 0, 0.33f}, {0, -149.6f, 0}};
constexpr TransformInfo VehicleSitMyRoom{{0, 0, 0}, {0, -144.58f, 0}};
constexpr TransformInfo StandMyRoom{{0.5f, 0.3f, 0}, {0, 0, 0}};
constexpr CameraTransformInfo CameraMyRoom{{{-0.09f, 1.686f, -6.101f}, {7.43f, 4.69f, 0}}, 30};

constexpr TransformInfo CharacterShop{{0, 0, 0}, {0.11f, 122.5f, -0.77f}};
constexpr TransformInfo CharacterShopZoom{{0, 0, 0}, {2.75f, 122.5f, -0.65f}};
constexpr TransformInfo CharacterStandShop{{0, 0, 0}, {0, 70, 0}};
constexpr CameraTransformInfo CameraCharacterShop{{{0.04f, 0.91f, -5.57f}, {1.77f, 0, 0}}, 30};
constexpr CameraTransformInfo CharacterCameraShopZoom{{{0, 0.36f, -4.22f}, {0, 0, 0}}, 30};

constexpr TransformInfo CarShop{{0, 0, 0}, {0, 151, -0.65f}};
constexpr TransformInfo CarShopZoom = CarShop;
constexpr TransformInfo CarStandShop{{0, 0, 0}, {0, 70, 0}};
constexpr TransformInfo CarStandShopZoom{{0, 0, 0}, {0, 64.6f, 0}};
constexpr CameraTransformInfo CameraCarShop{{{-0.31f, 0.69f, -5.13f}, {4.83f, 0, 0}}, 30};
// The close-up moves the camera from z = -5.13 to -3.45 and also widens its view from 30 to 35
// degrees.
constexpr CameraTransformInfo CarCameraShopZoom{{{0, 1.25f, -3.45f}, {18.4f, 0, 0}}, 35};

using Info = YxDisplayModelInfo;
}    // namespace

const Info Info::Lobby{.Character = CharacterLobby,
                       .Vehicle = VehicleLobby,
                       .Stand = StandLobby,
                       .Camera = CameraLobby,
                       .ResetsModels = true};
// Has the poses of Lobby, but ResetsModels stays false, so the two presets compare as unequal.
const Info Info::LobbySit{CharacterLobby, VehicleLobby, StandLobby, CameraLobby};
const Info Info::MyRoom{CharacterMyRoom, VehicleMyRoom, StandMyRoom, CameraMyRoom};
const Info Info::MyRoomSit{Default, VehicleSitMyRoom, StandMyRoom, CameraMyRoom};

// The fifth value replaces the default StandScale of 0.9.
const Info Info::ShopCharacter{CharacterShop, Hidden, CharacterStandShop, CameraCharacterShop,
                               0.5f};
const Info Info::ShopCar{Hidden, CarShop, CarStandShop, CameraCarShop, 0.75f};
const Info Info::ShopCharacterZoom{CharacterShopZoom, Hidden, CharacterStandShop,
                                   CharacterCameraShopZoom, 0.5f};
const Info Info::ShopCarZoom{Hidden, CarShopZoom, CarStandShopZoom, CarCameraShopZoom, 0.75f};

const Info Info::ModelViewCharacter{CharacterLobby, Hidden, Hidden, CameraLobby};
const Info Info::ModelViewVehicle{Hidden, VehicleLobby, Hidden, CameraLobby};
const Info Info::ModelViewSit{Default, VehicleLobby, Hidden, CameraLobby};
const Info Info::Disable;
}    // namespace game
