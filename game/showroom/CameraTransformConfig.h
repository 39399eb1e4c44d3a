// The showroom's presets: poses of models, stand and cameras that designers can edit.
#pragma once

#include "game/ui/config/TransformConfigInfo.h"

#include <map>

namespace game
{
class CameraTransformConfig
{
public:
    DESCRIBED_NESTED_ENUM(
        eKey, None, Default, Lobby_Character, Lobby_Vehicle, Lobby_Camera, Lobby_Stand,
        Myroom_Character, Myroom_Vehicle, Myroom_Camera, Myroom_Stand, Myroom_VehicleBoading,
        Myroom_TutorialView_Camera, Shop_CharacterReset, Shop_VehicleReset, Shop_Character,
        Shop_Vehicle, Shop_CharacterCamera, Shop_VehicleCamera, ShopZoom_SelectCharacter1,
        ShopZoom_SelectCharacter2, ShopZoom_SelectCharacter3, ShopZoom_SelectCharacter4,
        ShopZoom_SelectCharacter5, ShopZoom_SelectCharacter6, ShopZoom_SelectCharacter7,
        ShopZoom_SelectCharacter8, ShopZoom_SelectCharacter9, ShopZoom_SelectCharacter11,
        ShopZoom_SelectCharacter12, ShopZoom_InCharacter1, ShopZoom_InCharacter2,
        ShopZoom_InCharacter3, ShopZoom_InCharacter4, ShopZoom_InCharacter5, ShopZoom_InCharacter6,
        ShopZoom_InCharacter7, ShopZoom_InCharacter8, ShopZoom_InCharacter9, ShopZoom_InCharacter11,
        ShopZoom_InCharacter12, ShopZoom_OutCharacter1, ShopZoom_OutCharacter2,
        ShopZoom_OutCharacter3, ShopZoom_OutCharacter4, ShopZoom_OutCharacter5,
        ShopZoom_OutCharacter6, ShopZoom_OutCharacter7, ShopZoom_OutCharacter8,
        ShopZoom_OutCharacter9, ShopZoom_OutCharacter11, ShopZoom_OutCharacter12,
        ShopZoom_ClickVehicle, PopupCamera_Character, Popupcamera_Vehicle, ProfilePopup_Character,
        ProfilePopup_Vehicle, ProfilePopup_Camera, Max)

    // Each key in the file is the name or the number of an eKey. Unknown and duplicate keys are
    // logged and skipped. If the file is missing, there are no presets.
    static CameraTransformConfig Load(const std::string& name = "Configs/CameraTransformConfig");
    static std::optional<eKey> ParseKey(std::string_view text);

    const TransformConfigInfo* GetTransInfo(eKey key) const;    // can be null

private:
    std::map<eKey, TransformConfigInfo> _transinfoDictionary;
};
}    // namespace game
