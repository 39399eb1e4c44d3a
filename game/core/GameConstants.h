// Names and paths of assets that the code refers to.
#pragma once

#include <array>

namespace game::GameConstants
{
namespace Bundle
{
inline constexpr char DatabaseBundleName[] = "database";
inline constexpr char DatabaseAssetName[] = "assetbundledatabase";
inline constexpr char IngameDbBundleName[] = "assetbundleres_csv_ingamedb";
inline constexpr char ItemDbBundleName[] = "assetbundleres_csv_itemdb";
}    // namespace Bundle

namespace Textures
{
inline constexpr char DefaultLoadingImage[] = "J_01_Bg_Loading";
inline constexpr char DefaultTrackIcon[] = "J_01_Bg";
inline constexpr char DefaultTrackMinimapIcon[] = "J_01_Mm";
inline constexpr char BackgroundTexturePath[] = "Sprites/Background/";
}    // namespace Textures

namespace Sound
{
inline constexpr char BundleID[] = "_sound";
inline constexpr char TitleBgmFolder[] = "Sounds/BGM/";
inline constexpr char DefaultIngameBgm[] = "Yx_BGM_J01";
inline constexpr char LobbySoundConfig[] = "Sounds/LobbySoundConfig";
}    // namespace Sound

namespace Models
{
inline constexpr char DisplayModelBundleID[] = "_display";
inline constexpr char PlayModelBundleID[] = "_play";
inline constexpr char CharacterModelPath[] = "Actors/Characters/";
inline constexpr char VehicleModelPath[] = "Actors/Vehicles/";
inline constexpr char DisplayModelPath[] = "DisPlay/Prefabs/";

inline constexpr char DefaultCharacterBoneName[] = "C00100";
inline constexpr int DefaultVehicleBone = 20000000;
inline constexpr int DefaultVehicleIndex = 1;    // the kart part that replaces an unknown one

// Nodes of kart models. BodyKeyRootPath and SpoilerRootPath are only used if the model's container
// component doesn't refer to these nodes.
inline constexpr char BodyKeyRootPath[] = "MainRoot/KeyRoot/BodyRoot/BodyKeyRoot";
inline constexpr char SpoilerRootPath[] = "/M_Spoiler_C1";
inline constexpr std::array WheelParentPath{"DiscBrakeFL", "DiscBrakeFR", "DiscBrakeRL",
                                            "DiscBrakeRR"};
}    // namespace Models

namespace UI
{
inline constexpr char TaskBarUI[] = "TaskBarUI";
inline constexpr char ChestSlotUI[] = "ChestSlot";
}    // namespace UI

namespace Configs
{
inline constexpr char Log[] = "LogConfig";
inline constexpr char TaskBar[] = "TaskbarConfig";
inline constexpr char SpriteAtlas[] = "SpriteAtlasConfig";
}    // namespace Configs
}    // namespace game::GameConstants
