// The play tool's players: their records, karts and stats.
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/devtools/playtool/GMPlayTool.h"
#include "game/items/skills/YxPartsSkill.h"
#include "game/player/YxInventory.h"
#include "game/vehicle/YxVehicleStats.h"

namespace game
{
static const CellValue& ItemCell(int32_t id, KEY_ITEMDB key)
{
    return HbItemDB::Instance().GetItemDB(id, key);
}

// Creates all karts before setting stats, because ApplyPlayerStatsCalculation finds a kart by its
// slot and does nothing while the slot is empty.
void GMPlayTool::IntantiatePlayersForStandAlone()
{
    const YxRoomPlayer local = PreparePlayerInfo_LOCAL_STANDALONE();
    const std::vector<YxRoomPlayer> computers = PreparePlayerInfo_AI_STANDALONE();
    InstantiatePlayer(local);
    for (const YxRoomPlayer& player : computers)
        InstantiatePlayer(player);
    SetStandAloneStat(local);
    for (const YxRoomPlayer& player : computers)
    {
        ApplyPlayerStatsForSimulate(player);
        SetStandAloneStat(player);
    }
}

// Goes through the play tool's own slots, so a room player in a higher slot gets no kart. Without
// a player manager nothing happens. Stats are applied here for the local player and computer
// drivers; karts of other players are created without them.
void GMPlayTool::InstantiatePlayersByPlayerM()
{
    for (int slot = 0; YxGlobals::PlayerM && slot < int(m_ArrayVehicle.size()); ++slot)
        if (const YxRoomPlayer* const player = YxGlobals::PlayerM->GetRoomPlayerFromSlot(slot))
        {
            InstantiatePlayer(*player);
            if (player->IsLocal() || player->m_PlayerType == DqPlayerType::AI)
                ApplyPlayerStatsForSimulate(*player);
        }
}

// --- records ---

YxRoomPlayer GMPlayTool::PreparePlayerInfo_LOCAL_STANDALONE() const
{
    // The four equipped parts go into five places: the 0 takes the fourth, between wheels and
    // paint. SetWithoutNetworkPlayerStats skips part IDs of 0.
    const auto [body, spoiler, wheels, paint] = YxInventory::Get().GetEquippedVehicleParts();
    YxRoomPlayer player =
        YxRoomPlayer::Create(m_LocalSlotID, DqPlayerType::LOCAL, {body, spoiler, wheels, 0, paint},
                             m_Character_ID, "PLAYER", 0, DqTeamColor::NONE);
    player.m_PropertyInfoList = HbItemUtil::GetAvatarSkillList(m_Character_ID, 1);
    return player;
}

std::vector<YxRoomPlayer> GMPlayTool::PreparePlayerInfo_AI_STANDALONE() const
{
    std::vector<YxRoomPlayer> players = CarSetUp::ComputerDrivers(m_AI_ID, m_LocalSlotID);
    constexpr std::array AvatarClasses{"RIO", "VANILLA", "TOTO", "CAVREL"};
    // A driver with an unknown avatar is reported but stays in the list, so it still gets a kart.
    for (const YxRoomPlayer& player : players)
        if (const std::string avatar = ItemCell(player.m_AITableID, KEY_ITEMDB::s_AIAvatar).Text();
            std::ranges::find(AvatarClasses, avatar) == AvatarClasses.end())
            engine::Warn(engine::Format("computer driver {0}: {1} is no avatar class",
                                        player.m_AITableID, avatar));
    return players;
}

// --- karts ---

void GMPlayTool::InstantiatePlayer(const YxRoomPlayer& player)
{
    // The cast to size_t turns a negative slot into a huge number, so this one comparison rejects
    // slots below 0 as well as those past the end.
    if (size_t(player.m_Slot) >= m_ArrayVehicle.size())
        return engine::Warn(engine::Format("the play tool has no slot {0}, so {1} gets no kart",
                                           player.m_Slot, player.m_Nickname));
    // The static_cast relies on MakeCar being asked for an HbVehiclePlayTool component. A null
    // result stays null through the cast and is caught below.
    auto* const car = static_cast<HbVehiclePlayTool*>(CarSetUp::MakeCar(
        player, m_PlayerRoot.Get(), {.component = &HbVehiclePlayTool::StaticClass()}));
    if (!car)
        return;
    // Karts stand in a row, two units apart along negative x: slot 0 at x = 0, slot 3 at x = -6.
    car->Object().SetPosition({-2.0f * float(player.m_Slot), 0, 0});
    car->m_CarPartsInfo = CarSetUp::RowOfBody(car->m_ArrayParts.front());
    // The new kart takes the slot before the old one is destroyed, so the slot doesn't refer to a
    // destroyed kart in between.
    if (const auto before = std::exchange(m_ArrayVehicle[size_t(player.m_Slot)], car))
        before->Object().Destroy();
    UpdateVehicles();
    // The parts skill is added only to karts that this device simulates; the others are complete
    // at this point.
    if (!car->IsLocalSimulate())
        return;

    YxPartsSkill& skills = car->Object().Add<YxPartsSkill>();
    skills.m_TargetVehicle = car;
    car->m_PartsSkill = skills;
    YxLog::War("InPlayerInfo.m_PropertyInfoList Count : ", player.m_PropertyInfoList.size());
    for (const LwPropertyInfo& property : player.m_PropertyInfoList)
        YxLog::Err("Property ID : ", property.PropertyID);
}

// --- stats ---

GMPlayTool::Stats GMPlayTool::SetWithoutNetworkPlayerStats(const YxRoomPlayer& player)
{
    using enum KEY_ITEMDB;
    // The order of these keys fixes the meaning of each place in Stats. SetStandAloneStat fills
    // its values in the same order, so change both together.
    constexpr std::array Keys{f_MaxSpeed, f_Acceleration, f_Handling, f_Turbo};
    Stats sums{};
    // Adds up each stat over all parts. Negative cells count as 0, so speeds of 3, -1 and 2 give 5
    // rather than 4.
    for (const int part : player.m_ArrayVehicleParts)
        for (size_t i = 0; part != 0 && i < Keys.size(); ++i)
            sums[i] += std::max(ItemCell(part, Keys[i]).Float(), 0.0f);
    return sums;
}

// In multiplayer the part stats are all zero; otherwise they are the sums over the player's parts.
void GMPlayTool::ApplyPlayerStatsForSimulate(const YxRoomPlayer& player) const
{
    ApplyPlayerStatsCalculation(
        player, YxGameGlobals::OnMultiPlay() ? Stats{} : SetWithoutNetworkPlayerStats(player));
}

void GMPlayTool::SetStandAloneStat(const YxRoomPlayer& player) const
{
    // Negative settings become 0, and without m_UseCustomStats every value is 0: 40 gives 40 or 0,
    // and -5 gives 0 either way.
    const auto stat = [this](int value)
    { return m_UseCustomStats ? float(std::max(value, 0)) : 0; };
    ApplyPlayerStatsCalculation(player, {stat(m_PlayerMaxSpeed), stat(m_PlayerAcceleration),
                                         stat(m_PlayerAHandlingAccum), stat(m_PlayerATurboAccum)});
}

void GMPlayTool::ApplyPlayerStatsCalculation(const YxRoomPlayer& player, const Stats& stats) const
{
    YxVehicleBase* const car = GetVehicleFromPlayerSlotID(player.m_Slot);
    if (!car)
        return;
    // An existing component is reused, so applying stats again doesn't add a second one to the
    // kart.
    YxVehicleStats& component = car->Get<YxVehicleStats>() ? *car->Get<YxVehicleStats>()
                                                           : car->Object().Add<YxVehicleStats>();
    component.InitializeStats(stats, YxVehicleStats::PARTS);
    component.Apply();
}

// --- the track ---

int32_t GMPlayTool::GetCurrentTrackID() const
{
    // The chosen track index counts only when there is no player manager.
    return YxGlobals::PlayerM ? 0 : m_STANDALONE_TrackIndex;
}

int32_t GMPlayTool::GetCurrentTrackType() const
{
    return ItemCell(GetCurrentTrackID(), KEY_ITEMDB::i_StatType).Int();
}

// Compares trackIndex with the part's i_StatType, the column that GetCurrentTrackType reads for a
// track. Callers therefore have to pass such a type, not a track ID. Part 0 means no part and
// returns false before any lookup.
bool GMPlayTool::IsPlayerPartsTrackStats(int32_t partId, int32_t trackIndex)
{
    if (partId == 0)
        return false;
    const int32_t statType = ItemCell(partId, KEY_ITEMDB::i_StatType).Int();
    YxLog::Normal(YxLog::E_Category::CharSkill, "GetPlayerTrackStats:", trackIndex, " ", statType);
    if (statType != trackIndex)
        YxLog::Warning(YxLog::E_Category::CharSkill, "GetPlayerTrackStats No");
    return statType == trackIndex;
}
}    // namespace game
