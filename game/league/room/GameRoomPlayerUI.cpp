/*
 * Fills a room card from a player record, or clears it when the record is null. SetPlayerInfo
 * redraws the whole card: text and status icons first, then the type icons, then the models. The
 * model viewer is fetched on first need, kept in m_ModelViewer for later updates, and destroyed in
 * PreClose.
 */
#include "game/league/room/GameRoomPlayerUI.h"

#include "engine/widget/picture/TextureWidget.h"
#include "game/context/YxRoomPlayer.h"
#include "game/core/text/UtilEnum.h"
#include "game/player/YxDataManager.h"
#include "game/showroom/YxGameRoomModelViewer.h"
#include "game/ui/widgets/AnySprite.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(GameRoomPlayerUI, nicknameLabel, selfIcon, characterTypeIcon, vehicleTypeIcon, isReadyIcon,
         borderImage, teamRedIcon, teamBlueIcon, renderTextureTarget)
REQUIRED(GameRoomPlayerUI, nicknameLabel, selfIcon, characterTypeIcon, vehicleTypeIcon, isReadyIcon,
         borderImage, teamRedIcon, teamBlueIcon, renderTextureTarget)

void GameRoomPlayerUI::SetPlayerInfo(const YxRoomPlayer* player)
{
    nicknameLabel->SetUntrustedText(player ? player->m_Nickname : "");
    SetReadyStatus(player && player->m_IsReadyInRoom);
    SetHostIcon(player && player->m_IsHost);
    ShowTypeIcons(player);

    const DqTeamColor team = player ? player->m_Team : DqTeamColor::NONE;
    teamRedIcon->Object().SetActive(team == DqTeamColor::RED);
    // NONE shares the blue icon, so an empty slot shows it too.
    teamBlueIcon->Object().SetActive(team == DqTeamColor::BLUE || team == DqTeamColor::NONE);
    borderImage->Object().SetActive(player && player->IsLocal());
    LoadModels(player);
}

void GameRoomPlayerUI::SetReadyStatus(bool show)
{
    isReadyIcon->Object().SetActive(show);
}

void GameRoomPlayerUI::SetHostIcon(bool show)
{
    selfIcon->Object().SetActive(show);
}

// Shows the type icons, except for a car or driver that isn't in the tables.
void GameRoomPlayerUI::ShowTypeIcons(const YxRoomPlayer* player)
{
    const YxDataManager& cache = YxDataManager::Get();
    // Without a player or car parts, index 0 is looked up, and the icon shows only if the table
    // has an entry for it.
    const bool hasCar = player && !player->m_ArrayVehicleParts.empty();
    const auto driver = cache.GetItemData<YxCharacterItemData>(
        eSHARE_INDEX::CHARACTER, player ? player->m_CharacterTopID : 0);
    const auto car = cache.GetItemData<YxBodyItemData>(
        eSHARE_INDEX::CAR, hasCar ? player->m_ArrayVehicleParts.front() : 0);

    characterTypeIcon->Object().SetActive(
        driver && SetSpriteFromAnyAtlas(*characterTypeIcon,
                                        UtilEnum::GetString(driver->CharacterType(), false)));
    vehicleTypeIcon->Object().SetActive(
        car &&
        SetSpriteFromAnyAtlas(*vehicleTypeIcon, UtilEnum::GetString(car->BodyType(), false)));
}

void GameRoomPlayerUI::LoadModels(const YxRoomPlayer* player)
{
    // The viewer is looked up by slot only while none is held, so later calls reuse it even if the
    // player changes. It is given this card's texture once, at that point.
    if (auto* const row = YxGameRoomModelViewer::Get(); row && player && !m_ModelViewer)
        if ((m_ModelViewer = row->GetModelViewer(player->m_Slot)))
            m_ModelViewer->Initialize(*renderTextureTarget);

    // Both a driver and a car are needed. With driver ID 5 and no parts, isShown is false, so the
    // texture and the viewer are hidden and nothing is loaded.
    const bool isShown = m_ModelViewer && player && player->m_CharacterTopID > 0 &&
                         !player->m_ArrayVehicleParts.empty();
    renderTextureTarget->Object().SetActive(isShown);
    if (m_ModelViewer)
        m_ModelViewer->ShowViewer(isShown);
    if (!isShown)
        return;
    // isShown was true, so the viewer and the player are both non-null here.
    m_ModelViewer->LoadCharacter(player->m_CharacterTopID);
    m_ModelViewer->LoadVehicle(player->m_ArrayVehicleParts);
}

void GameRoomPlayerUI::PreClose()
{
    Super::PreClose();
    // The handle is cleared as the viewer's object is destroyed, so a second call finds nothing to
    // destroy.
    if (m_ModelViewer)
        std::exchange(m_ModelViewer, nullptr)->Object().Destroy();
}
}    // namespace game
