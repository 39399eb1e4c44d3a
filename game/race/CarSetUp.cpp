/*
 * Turns player records into cars. The factory creates the object, the driver's data is copied to
 * its vehicle component, and the visuals follow only if the car is shown. Computer drivers take
 * the same path, because they are first turned into player records from the item database.
 */
#include "game/race/CarSetUp.h"

#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game::CarSetUp
{
using engine::SceneObject;

namespace
{
void SetDriver(YxVehicleBase& car, const YxRoomPlayer& player)
{
    car.m_PlayerType = player.m_PlayerType;
    // Only the local player's car and computer-driven cars are simulated on this machine.
    car.m_IsLocalSimulate = player.IsLocal() || player.IsAI();
    if (player.IsLocal())
        YxGameGlobals::m_ScriptVL = car;
    car.m_PlayerSlot = player.m_Slot;
    car.m_NickName = player.m_Nickname;
    car.m_AvatarTopID = player.m_CharacterTopID;
    car.m_CharacterInfo = YxCSVDataPool::Init().IfCharacter.data().Find(player.m_CharacterTopID);
    // Without a character row, or with a negative voice type, the voice follows from the avatar
    // class, which counts from 1: class 1 gives voice 0.
    const bool hasVoice = car.m_CharacterInfo && car.m_CharacterInfo->i_Voicetype >= 0;
    car.m_ClassSound = DriverVoice(hasVoice ? car.m_CharacterInfo->i_Voicetype
                                            : int32_t(player.m_AvatarClass) - 1);
    car.m_Team = player.m_Team;
    // The first part is the body, so the list of parts must not be empty.
    car.m_IsBike = HbItemUtil::IsBikeParts(player.m_ArrayVehicleParts.front());
    car.SetIsUserPlayer();
    car.m_ArrayParts = player.m_ArrayVehicleParts;
    car.m_EquipItem.m_TargetVehicle = car;
}

void SetUpVisuals(SceneObject& car, const YxRoomPlayer& player)
{
    VehicleVisuals& visuals = *car.Get<VehicleVisuals>();
    if (player.IsLocal())
        visuals.ClearLODGroupComponent();
    // If no character can be created, the car stays without a visible driver.
    if (SceneObject* const driver = YxFactory::CreateCharacter(player.m_CharacterTopID))
        visuals.SetupChratacter(*driver);
    if (visuals.m_VehicleEffect)
        visuals.m_VehicleEffect->InitEffects();
    // The paint is the last part in the list.
    YxFactory::SetVehiclePaints(car, player.m_ArrayVehicleParts.back(), player.m_PlayerType);
}
}    // namespace

// Looks the points up by name, so their order follows the numbers and not the order of the
// children. Numbers should run from 0 without gaps: with three children, of which only
// @StartPoint0 and @StartPoint2 match, the latter ends up at position 1. The result is empty if
// the group is null.
StartPoints FindStartPoints(const SceneObject* group)
{
    if (!group)
        engine::LogError("Cannot find [Start Points] Game Object!!! You must have " +
                         StartPointRoot + ". The cars start on the road.");
    StartPoints points;
    for (size_t i = 0; group && i < group->ChildCount(); ++i)
        if (SceneObject* const point = group->FindPath("@StartPoint" + std::to_string(i)))
            points.push_back(point);
    return points;
}

// With five known ids and local slot 2, the drivers get slots 0, 1, 3, 4 and 5. A local slot of -1
// matches none, so they get 0 to 4.
std::vector<YxRoomPlayer> ComputerDrivers(std::span<const int> ids, int localSlot)
{
    const HbItemDB& items = HbItemDB::Instance();
    std::vector<YxRoomPlayer> drivers;
    int slot = 0;
    for (const int id : ids)
    {
        if (!items.Contains(id))
        {
            engine::Warn("there is no computer driver " + std::to_string(id) +
                         ", the race goes on without them");
            // Skips the increment as well, so an unknown id leaves no gap in the grid.
            continue;
        }
        if (slot == localSlot)
            ++slot;
        const auto number = [&](KEY_ITEMDB key) { return items.GetItemDB(id, key).Int(); };
        // The order of the parts matters: SetDriver takes the first as the body, and SetUpVisuals
        // the last as the paint.
        drivers.push_back(YxRoomPlayer::Create(
            slot, DqPlayerType::AI,
            {number(KEY_ITEMDB::i_AIBody), number(KEY_ITEMDB::i_AISpolier),
             number(KEY_ITEMDB::i_AIWheel), 0, number(KEY_ITEMDB::i_AIPaint)},
            number(KEY_ITEMDB::i_AICostume), items.GetItemDB(id, KEY_ITEMDB::s_AIName).Text(), id,
            DqTeamColor::NONE));
        // Needs the character id of the finished record, so it runs after the driver is added.
        drivers.back().m_PropertyInfoList = HbItemUtil::GetAvatarSkillList(
            drivers.back().m_CharacterTopID, uint8_t(number(KEY_ITEMDB::i_AICharacter_Skill_UpLv)));
        ++slot;
    }
    return drivers;
}

// Still returns null if the default body has no row either.
const tagCarPartsInfo* RowOfBody(int body)
{
    const auto& bodies = YxCSVDataPool::Init().IfCarParts.data();
    const tagCarPartsInfo* const row = bodies.Find(body);
    return row ? row : bodies.Find(YxFactory::m_ConstDefaultBodyPartsIndex);
}

YxVehicleBase* MakeCar(const YxRoomPlayer& player, SceneObject* parent,
                       const VehicleOptions& options)
{
    SceneObject* const object =
        YxFactory::CreateVehicle(player.m_ArrayVehicleParts, player.m_PlayerType, options);
    if (!object)
    {
        engine::LogError("no car could be created for " + player.m_Nickname +
                         ", the race goes on without them");
        return nullptr;
    }
    object->SetParent(parent);
    object->SetName("@PLAYER_" + engine::EnumName(player.m_PlayerType) + "_" +
                    std::to_string(player.m_Slot));
    YxLog::War("InstantiatePlayer slot : ", player.m_Slot);

    YxVehicleBase& car = *object->Get<YxVehicleBase>();
    SetDriver(car, player);
    // Comes before the visuals, so this call doesn't reach a driver figure attached there.
    object->SetLayerOfAll(m_LayerVehicle);
    if (options.isShown)
        SetUpVisuals(*object, player);
    return &car;
}
}    // namespace game::CarSetUp
