// The music for the title and for some of the lobby's screens.
#pragma once

#include "engine/content/Asset.h"
#include "game/ui/screens/ManagedUI.h"

#include <map>

namespace game
{
DESCRIBE_ENUM(ManagedUI::ViewID, None, LobbyUI, MyRoomUI, ShopUI, EnchantUI, TimeAttackModeUI,
              SpeedModeUI, ItemModeUI, SpeedModeReadyUI, ItemModeReadyUI, IngameUI, RewardChestUI,
              GameModeSelectPopup)

struct LobbySoundConfig : engine::Asset
{
    RECORD(LobbySoundConfig)

    struct LobbySoundInfo
    {
        RECORD(LobbySoundInfo)
        ManagedUI::ViewID viewID = ManagedUI::ViewID::None;
        std::string bgmName;
    };

    LobbySoundInfo titleBgm;
    // If a screen is listed twice, the first entry is used.
    std::vector<LobbySoundInfo> viewBgmNames;

    void Initialize();
    std::string GetViewBgm(ManagedUI::ViewID viewID) const;    // empty if the screen has none

    static const engine::AssetKind& Kind();

private:
    std::map<ManagedUI::ViewID, std::string> diViewBgm;
};
}    // namespace game
