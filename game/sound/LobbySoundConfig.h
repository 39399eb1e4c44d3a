// Which music belongs to the title, and which to each screen of the lobby.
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
    std::vector<LobbySoundInfo> viewBgmNames;    // of two for one screen the first counts

    void Initialize();
    std::string GetViewBgm(ManagedUI::ViewID viewID) const;    // empty for one without its own

    static const engine::AssetKind& Kind();

private:
    std::map<ManagedUI::ViewID, std::string> diViewBgm;
};
}    // namespace game
