/*
 * Tests HbInventory together with the objects it is made of: owned items, track sets, vehicle and
 * avatar equipment, new item marks and product stacks. Items enter through the RES_ methods and
 * are then addressed by uid. Equipping changes the current state, which is either confirmed into
 * the original state or reverted to it by the two Update methods. Records are held by shared
 * pointers, so many checks compare pointers to find out whether a record was edited in place,
 * shared or replaced.
 */
#include "game/legacy/HbInventory.h"

#include "game/core/YxRealTime.h"
#include "game/data/YxGlobals.h"
#include "game/legacy/HbPlayerCreateInfo.h"
#include "game/legacy/InventoryEvents.h"
#include "tests/game/legacy/SmallCatalogue.h"

using namespace game;
using namespace game::LwNetClass;
using enum VEHICLE_PARTS;
using enum LwTrackType;
using enum HbInventory::UpdateType;
using Uids = std::vector<int64_t>;
using PartIds = std::array<int32_t, 5>;

namespace
{
// Collects what HiddenSkillOpened reports. A report whose flag is set is stored as -1, so
// comparing the uids checks the flag as well.
class SkillListener : public engine::Component
{
    COMPONENT(SkillListener, engine::Component)

public:
    void NET_OPEN_HIDDEN_SKILL_RESULT(int64_t uid, bool flag)
    {
        m_ReportedUids.push_back(flag ? -1 : uid);
    }
    Uids m_ReportedUids;
};
DESCRIBE(SkillListener)

UserItem Item(int64_t uid, int32_t itemId, bool isEquip = false)
{
    const auto item = std::make_shared<LwUserItem>();
    item->itemUid = uid;
    item->itemId = itemId;
    item->isEquip = isEquip;
    return item;
}

Uids UidsOf(const auto& items)
{
    Uids uids;
    // The lambda returns false for each item, so FindItem doesn't stop at a match and the search
    // becomes a loop over the whole container.
    FindItem(items, [&](const LwUserItem& item) { return uids.push_back(item.itemUid), false; });
    return uids;
}

class LegacyInventory : public SmallCatalogue
{
protected:
    // Adds the parts of the default car (uids 1 to 3) and of a fast car (4 to 6), a paint and two
    // costumes.
    void AddSampleItems()
    {
        // The null entry and the second item with uid 1 are deliberate: both must be dropped, and
        // uid 1 stays the body that came first. Costume 8 is the one item that arrives equipped.
        store.RES_UserInventory(
            UserItems{Item(3, Wheel), Item(1, Body), Item(2, Spoiler), nullptr, Item(4, FastBody),
                      Item(5, FastSpoiler), Item(6, FastWheel), Item(7, Paint),
                      Item(8, Costume, true), Item(9, OtherCostume), Item(1, FastWheel)});
    }
    // Equips the default car. Parts can only be equipped if there is a DEFAULT set.
    void EquipDefaultCar()
    {
        AddSampleItems();
        sets.AddEquipTrackItems(DEFAULT, Uids{1, 2, 3});
        store.EquipCurrentItems(Uids{1, 2, 3});
        // Makes the equipped parts the original ones, which is the state that reverting goes back
        // to.
        store.UpdateOriginalItemValueByCurrentItemValue(ALL);
    }
    UserItem Owned(int64_t uid) const { return owned.TryGetValueUserInvetory(uid); }

    HbInventory store;
    // Members are initialised in declaration order, so store has to be declared before the
    // references to its parts.
    OwnedItems& owned = store.m_Owned;
    TrackTypeSets& sets = store.m_Sets;
    VehicleEquipment& car = store.m_Vehicle;
    AvatarEquipment& avatar = store.m_Avatar;
};
}    // namespace

TEST_F(LegacyInventory, EmptyInventoryReturnsDefaults)
{
    EXPECT_EQ((std::array{car.getOriginalBodyItemID(), car.getOriginalSpoilerItemID(),
                          car.getCurrentWheelItemID(), car.GetEquipPiantItemId(),
                          owned.GetDefaultVehicleParts(CAVREL)}),
              (PartIds{Body, Spoiler, Wheel, Paint, -1}));
    EXPECT_EQ(owned.GetPaintPartsItemID(car.getCurrentBodyItemUID()), 0);
    EXPECT_EQ(avatar.GetOriginalAvatarID(), 10399000);
    EXPECT_EQ(avatar.GetOriginalAvatarCostumeID(), TotoTop);
    EXPECT_EQ(avatar.GetCostumeIdByAvatarClass(DqAvatarClass::RIO), -1);
    EXPECT_EQ(avatar.GetCostumeIdByAvatarClass(DqAvatarClass::END), -1);
    // With nothing owned, the equipment already counts as changed. Once the sample items are
    // loaded, the same call returns false.
    EXPECT_TRUE(store.IsChangeEquip());

    const HbPlayerCreateInfo player;
    EXPECT_EQ(player.m_VehiclePartString + " " + player.m_CharacterPartString, "0,0,0,0,0 error");
    // HbPlayerCreateInfo reads the global inventory, not the fixture's store. The second field of
    // the string is the spoiler, which stays 0 because none is owned.
    YxGlobals::s_ScriptInventoryM().RES_UserInventory(UserItems{Item(1, Body), Item(3, Wheel)});
    EXPECT_EQ(HbPlayerCreateInfo().m_VehiclePartString, "20000000,0,20600000,0,0");
}

TEST_F(LegacyInventory, ReceivedItemsAreGroupedByTypeAndSortedOnPurchase)
{
    AddSampleItems();
    // Items keep the order in which they arrived until a purchase sorts the table.
    EXPECT_EQ(UidsOf(owned.Table()), (Uids{3, 1, 2, 4, 5, 6, 7, 8, 9}));
    EXPECT_EQ(UidsOf(owned.GetVehicleItemInventory_MyRoom(WHEEL)), (Uids{3, 6}));
    // A received paint is in the table but isn't put in a parts list. Tests that need it there add
    // it with AddVehiclePartsItem.
    EXPECT_EQ(UidsOf(owned.GetVehicleItemInventory_MyRoom(PAINT)), Uids{});
    EXPECT_EQ(UidsOf(owned.GetAvatarItemInventory_MyRoom(DqAvatarClass::END)), (Uids{8, 9}));
    EXPECT_TRUE(owned.IsExistCharacter(Costume) &&
                !owned.IsContainsAvatarItem(DqAvatarClass::RIO, Costume));
    // A received body gets the id of its paint here, while the body bought below gets its own item
    // id.
    EXPECT_EQ(Owned(4)->attachItemID, FastPaint);

    // Default parts that the player owns fill the empty slots.
    EXPECT_EQ(car.GetOriginalVehicleUidArray(), (Uids{1, 2, 3}));
    EXPECT_TRUE(Owned(1)->isEquip && !Owned(4)->isEquip && m_Log.Has("Vehicle item is empty"));
    EXPECT_EQ(avatar.GetOriginalAvatarUID(), 8);
    EXPECT_EQ(store.GetCurrentEquipItemList(), (Uids{8, 1, 2, 3}));
    EXPECT_FALSE(store.IsChangeEquip());
    store.EquipCurrentItem(4);
    EXPECT_EQ(car.getCurrentBodyItemUID(), 1) << "there is no DEFAULT set";

    const auto bought =
        ArrayOf<LwBuyItemInfo>({{20, FastBody, 2, 1, false, true, 99, ArrayOf<LwPropertyInfo>({}),
                                 std::make_shared<LwSkillInfo>(), 77}});
    store.RES_AddInventoryItem(*bought);
    // Uid 20 is already taken by the bought body, so this wheel is refused even though it is a
    // different item.
    EXPECT_FALSE(store.RES_AddInventoryItem(Item(20, Wheel)));
    EXPECT_TRUE(store.RES_AddInventoryItem(Item(21, Extra)));
    // The order is now costumes, bodies, spoilers, wheels, paint, extra. Bodies 4 and 20 have the
    // same item id and stay in the order in which they were added.
    EXPECT_EQ(UidsOf(owned.Table()), (Uids{8, 9, 1, 4, 20, 2, 5, 3, 6, 7, 21}));
    const LwUserItem& body = *Owned(20);
    // The new record uses the purchase's property array itself, but doesn't take over its empty
    // skill.
    EXPECT_TRUE(body.attachItemID == FastBody && body.upgradeLevel == 2 && body.itemClass == 3 &&
                body.bPeriod && body.lExpirationDateTick == 99 && body.RegDateTick == 77 &&
                !body.SkillInfo && body.PropertyInfoArray == bought->at(0)->PropertyInfoArray);
    EXPECT_EQ(owned.GetItemUIDForItemID(FastBody), 4);
    EXPECT_EQ(owned.GetCount_VehicleItemInventory_MyRoom(CAVREL), 1);
    EXPECT_EQ(owned.GetCount_VehicleItemInventory_PartsClass(ItemClass::S), 3);

    // Eight parts and two costumes count. The paint doesn't, because it isn't in any list.
    int32_t total = 0;
    EXPECT_TRUE(owned.CheckInventoryItemMAX(0, total)) << "the table has no limit yet";
    SetRows(m_Tables.IfConstValueInfo, {"Item_Inventory_MAX\t11"});
    // True means there is no room. Ten items count against the limit of 11, so 0 or 1 more fit and
    // 2 don't. INT32_MAX checks that the addition doesn't overflow and come out as room.
    EXPECT_FALSE(owned.CheckInventoryItemMAX(0, total) || owned.CheckInventoryItemMAX(1, total));
    EXPECT_EQ(total, 11);
    EXPECT_TRUE(owned.CheckInventoryItemMAX(2, total) &&
                owned.CheckInventoryItemMAX(INT32_MAX, total));
    store.RES_AddInventoryItem(Item(22, Wheel));
    // The new wheel is the eleventh counted item, so the inventory is full even when nothing is to
    // be added.
    EXPECT_TRUE(owned.CheckInventoryItemMAX(0, total));
    // This wheel has the default wheel's item id, so its record takes over from uid 3 as the
    // default.
    EXPECT_EQ(owned.GetDefaultVehicleItem(WHEEL), Owned(22));
}

TEST_F(LegacyInventory, TriedOnPartsCanBeRevertedOrConfirmed)
{
    EquipDefaultCar();
    EXPECT_TRUE(
        m_Log.Has("ItemID: 20300000 / PartsType: SPOILER / TrackType: DEFAULT / IsEquip: True"));
    sets.AddEquipTrackItems(CORNER_TYPE, Uids{3});
    // Uid 404 isn't owned, so it has to be skipped without disturbing the two parts before it.
    store.EquipCurrentItems(Uids{4, 6, 404});
    avatar.ChangeCurrentAvatar(9);
    // Uid 5 is a spoiler, so this call must leave costume 9 on.
    avatar.ChangeCurrentAvatar(5);
    // The slots are body, spoiler, wheel, paint and CAVREL. Trying on a body puts a paint record
    // with the body's item id and uid 0 in the fourth slot; confirming the parts later turns that
    // id into FastPaint.
    EXPECT_EQ(car.GetCurrnetVehiclePartsArray(),
              (PartIds{FastBody, Spoiler, FastWheel, FastBody, 0}));
    EXPECT_EQ(UidsOf(car.getCurrentVehicleValue()), (Uids{4, 0, 2, 6}))
        << "each slot keeps its place";
    EXPECT_EQ(std::ranges::count(store.GetCurrentEquipItemList(), 0), 0) << "the paint has no uid";
    EXPECT_EQ(sets.TryGetEquippedVehicleTrackItem(DEFAULT, BODY), Owned(4));
    EXPECT_TRUE(!Owned(1)->isEquip && Owned(3)->isEquip && Owned(4)->isEquip)
        << "another set uses that wheel";
    EXPECT_TRUE(car.IsChangeEquipVehicle() && avatar.IsChangeEquipCostume() &&
                store.IsEquipCurrentItem(Owned(9)));

    store.UpdateCurrentItemValueByOriginalItemValue(VEHICLE);
    EXPECT_EQ(car.GetCurrnetVehiclePartsArray(), (PartIds{Body, Spoiler, Wheel, Paint, 0}));
    EXPECT_EQ(sets.TryGetEquippedVehicleTrackItem(DEFAULT, BODY), Owned(1));
    // The costume is still just tried on, so a change remains to be requested. Once the avatar is
    // reverted too, the same call returns false.
    EXPECT_TRUE(store.REQ_ChangeEquipItems());
    store.UpdateCurrentItemValueByOriginalItemValue(AVATAR);
    EXPECT_EQ(avatar.GetCurrentAvatarID(), Costume);
    EXPECT_FALSE(store.REQ_ChangeEquipItems());

    car.ChangeCurrentVehicle(Owned(4));
    EXPECT_TRUE(store.REQ_ChangeEquipItems());
    store.UpdateOriginalItemValueByCurrentItemValue(VEHICLE);
    EXPECT_EQ(car.GetEquipPiantItemId(), FastPaint);
    EXPECT_EQ(sets.TryGetEquippedVehicleTrackItem(DEFAULT, PAINT)->itemId, FastPaint);
    EXPECT_FALSE(store.IsChangeEquip());

    store.RES_AddInventoryItem(Item(30, BikeBody));
    store.EquipCurrentItem(30);
    // A bike body goes into slots apart from the car's, together with a paint record that has no
    // uid. The car therefore keeps body 4.
    EXPECT_EQ(UidsOf(car.getBikeValue()), (Uids{30, 0}));
    EXPECT_TRUE(!Owned(30)->isEquip && car.getCurrentBodyItemUID() == 4);
}

TEST_F(LegacyInventory, ConfirmingPartsDoesNotChangeOwnedPaints)
{
    EquipDefaultCar();
    // Paint 7 takes the paint slot, but confirming body 4 changes the slot's paint to FastPaint.
    // That id must go into another record, or the player's own paint would turn into a different
    // item.
    store.EquipCurrentItems(Uids{4, 7});
    store.UpdateOriginalItemValueByCurrentItemValue(ALL);
    EXPECT_EQ(Owned(7)->itemId, Paint);
    EXPECT_FALSE(Owned(7)->isEquip);
    EXPECT_EQ(car.GetEquipPiantItemId(), FastPaint);
    EXPECT_EQ(car.GetCurrentVehicelValue(PAINT), car.GetOriginalVehiclePartsValue(PAINT));

    // Clearing the inventory keeps the default paint's record, and doesn't change it.
    const UserItem paint = Owned(7);
    // Being in a parts list makes this record the default paint, which the clearing below must
    // keep.
    owned.AddVehiclePartsItem(paint);
    store.UserInventory_Clear();
    EXPECT_EQ(owned.GetDefaultVehicleItem(PAINT), paint);
    EXPECT_EQ(paint->itemId, Paint);
}

TEST_F(LegacyInventory, ABikeHasPartsOfItsOwn)
{
    store.RES_UserInventory(UserItems{Item(1, BikeBody, true), Item(2, BikeBody)});
    // There is no DEFAULT set here, yet the bike body is accepted, whereas a car part would be
    // refused. Neither bike ends up marked as equipped, not even the one that arrived so.
    store.EquipCurrentItem(2);
    EXPECT_EQ(UidsOf(car.getBikeValue()), (Uids{2, 0}));
    EXPECT_EQ(FindOrNull(car.getBikeValue(), PAINT)->itemId, BikeBody);
    EXPECT_FALSE(Owned(1)->isEquip || Owned(2)->isEquip);
    EXPECT_TRUE(car.getCurrentVehicleValue().IsEmpty());
}

TEST_F(LegacyInventory, ChangedPartsAreComparedByTheSlotOfTheirItemId)
{
    EquipDefaultCar();
    EXPECT_FALSE(car.IsChangeVehicleParts(CAVREL, 404))
        << "an empty slot doesn't count as a change";
    // The body is already equipped, but equipping it again still replaces the paint record.
    // IsChangeEquip notices this and REQ_ChangeEquipItems doesn't, so the two can disagree.
    store.EquipCurrentItem(1);
    EXPECT_TRUE(store.IsChangeEquip()) << "the new paint record has the body's id, not its uid";
    EXPECT_FALSE(store.REQ_ChangeEquipItems());
}

TEST_F(LegacyInventory, TheAvatarsClassDecidesItsFaceAndItsRecord)
{
    AddSampleItems();
    EXPECT_EQ(avatar.GetCurrentAvatarItemID(), 0) << "END has no face";
    avatar.SetCurrentAvatarValue(DqAvatarClass::CAVREL, Owned(9));
    for (const auto& [type, itemId] :
         {std::pair<DqAvatarClass, int32_t>(DqAvatarClass::RIO, 10199000),
          {DqAvatarClass::VANILLA, 10299000},
          {DqAvatarClass::CAVREL, OtherCostume}})
    {
        // RIO and VANILLA were given no costume, so the id of their face is returned. CAVREL was
        // given costume 9 above and returns that instead.
        avatar.SetAvatarType(type);
        EXPECT_EQ(avatar.GetCurrentAvatarItemID(), itemId);
        EXPECT_TRUE(avatar.IsChangeEquipAvatar() && !avatar.IsChangeEquipCostume());
    }
    EXPECT_EQ(avatar.GetCurrentAvatarUID(), 9);
    EXPECT_EQ(avatar.GetOriginalAvatarUID(), 0);

    avatar.ChangeCurrentAvatar(9);
    EXPECT_EQ(UidsOf(avatar.getCurrentAvatarValue()), Uids{9}) << "CAVREL has lost its record";
    store.UpdateOriginalItemValueByCurrentItemValue(AVATAR);
    EXPECT_EQ(avatar.GetOriginalAvatarUID(), 9);
    EXPECT_FALSE(store.IsChangeEquip());
}

TEST_F(LegacyInventory, AllInOneCarPartsAreEquippedAndRemovedTogether)
{
    EquipDefaultCar();
    // The row ties the three fast parts together, so equipping spoiler 5 alone also brings in body
    // 4 and wheel 6.
    SetRows(m_Tables.IfSetItemInfo, {"0\t1\t20000001\t20300001\t20600001"});
    car.ChangeCurrentVehicle(Owned(5));
    EXPECT_EQ(car.GetCurrentVehicleUidArray(), (Uids{4, 5, 6}));
    // With the default spoiler gone, taking off the fast parts can restore just body 1 and wheel
    // 3, and the spoiler slot stays empty.
    store.RemoveInventoryItem(2);
    car.UnEquipAllInOne();
    EXPECT_EQ(car.GetCurrentVehicleUidArray(), (Uids{1, 3}));
    car.RemoveCurrentVehicleParts(BODY);
    // Removing the body removes its paint as well.
    EXPECT_EQ(car.GetCurrnetVehiclePartsArray(), (PartIds{0, 0, Wheel, 0, 0}));
}

TEST_F(LegacyInventory, TrackSetsKeepTheirItemsWhenTheEquipmentChanges)
{
    EquipDefaultCar();
    sets.AddEquipTrackItems(DEFAULT, Uids{9});
    sets.AddEquipTrackItems(STRAIGHT_TYPE, Uids{4, 5, 3, 9, 404});
    sets.AddEquipTrackItems(CORNER_TYPE, Uids{6});
    EXPECT_EQ(UidsOf(sets.TryGetEquippedTrackItemList(STRAIGHT_TYPE).value()), (Uids{4, 5, 3, 9}));
    // Wheel 3 is in the DEFAULT set too, but STRAIGHT_TYPE is what gets reported.
    EXPECT_EQ(sets.GetItemTrackType(3), STRAIGHT_TYPE);
    EXPECT_EQ(sets.GetItemTrackType(6), DEFAULT) << "that set has no avatar";
    // Wheel 3 is in two sets but must be listed once.
    EXPECT_EQ(UidsOf(sets.GetEquippedVehicleTrackItemListByParts(WHEEL)), (Uids{3, 6}));
    // Costume 9 was added to both DEFAULT and STRAIGHT_TYPE, yet the count is 1.
    EXPECT_EQ(sets.GetEquippedTrackTypeCount(Owned(9)), 1);
    EXPECT_TRUE(sets.IsTrackTypeVehicleItemSet(CORNER_TYPE) &&
                !sets.IsTrackTypeVehicleItemSet(DEFAULT));

    const std::function<void()> steps[] = {
        [&] { store.UpdateOriginalItemValueByCurrentItemValue(ALL); },
        [&] { store.UpdateCurrentItemValueByOriginalItemValue(ALL); },
        [&] { store.UnEquipAllItem(); }, [&] { store.UserInventory_Clear(); }};
    // Each pass equips the track set again, so every step starts from the same equipment. Clearing
    // has to be the last step, because it removes the owned items and the checks after the loop
    // look at what is left.
    for (const auto& step : steps)
    {
        store.EquipCurrentTrackTypeItems();
        EXPECT_EQ(car.GetOriginalVehicleUidArray(), (Uids{4, 5, 3}));
        EXPECT_EQ(avatar.GetCurrentAvatarUID(), 9);
        step();
        // The 0 is the paint record without a uid, which sits between the body and the spoiler.
        EXPECT_EQ(UidsOf(*sets.TryGetEquippedVehicleTrackItemList(STRAIGHT_TYPE)),
                  (Uids{4, 0, 5, 3}));
    }

    // After clearing, nothing is owned, but the default records still exist.
    EXPECT_TRUE(owned.Table().IsEmpty() && owned.GetCount_VehicleItemInventory_MyRoom(END) == 0);
    EXPECT_EQ(car.GetOriginalVehicleUidArray(), (Uids{1, 2, 3}));
    EXPECT_EQ(avatar.getSelectOriginalAvatarType(), DqAvatarClass::END);
    EXPECT_EQ(avatar.GetCurrentAvatarItemID(), OwnedItems::defaultTotoFace);
}

TEST_F(LegacyInventory, UpgradesUpdateAllRecordsOfAnItem)
{
    EquipDefaultCar();
    sets.AddEquipTrackItems(POWER_TYPE, Uids{3});
    // Holding on to the record shows whether the calls below edit it in place or replace it.
    const UserItem wheel = Owned(3);
    store.RES_StartUpgradeTick(3, 100, 200);
    EXPECT_TRUE(wheel->UpgradeCompleteDate == 200 && m_Log.Has("start tick : 100"));
    store.RES_UpgradeInventoryItemClass(3, 4, 2, FastWheel);
    EXPECT_TRUE(wheel->upgradeLevel == 4 && wheel->itemClass == 2 &&
                wheel->UpgradeCompleteDate == 200);
    // Raising the level ends the upgrade and resets its completion date to 0, while raising the
    // class above left the date at 200.
    store.RES_UpgradeInventoryItemLv(3, 5, FastWheel);
    EXPECT_TRUE(wheel->upgradeLevel == 5 && wheel->UpgradeCompleteDate == 0);
    EXPECT_TRUE(car.getOriginalWheelItemID() == FastWheel &&
                sets.IsTrackTypeVehicleItemSet(POWER_TYPE) &&
                !owned.IsContainsVehiclePartsItem(WHEEL, Wheel));

    // The table and the parts list can contain different records with the same uid.
    owned.ChangeUserItem(Item(3, FastWheel));
    // The table now has a new record for uid 3, while the parts list still has the old one. Both
    // must get the points.
    store.RES_UpgradeInventoryItemExpPoint(3, 70, FastWheel);
    EXPECT_TRUE(wheel->ExpPoint == 70 && Owned(3)->ExpPoint == 70);

    const UserItem better = Item(3, FastWheel);
    // This call swaps in a new record instead of editing the old one. The old wheel leaves the
    // list and the new one is added at its end, after uid 6. The original equipment keeps the old
    // record.
    store.RES_UpgradePartsItem(3, better);
    EXPECT_EQ(owned.GetVehicleItemInventory_MyRoom(WHEEL), (UserItems{Owned(6), better}));
    EXPECT_EQ(sets.TryGetEquippedVehicleTrackItem(POWER_TYPE, WHEEL), better);
    EXPECT_EQ(car.GetCurrentVehicelValue(WHEEL), better) << "the working parts are a set";
    EXPECT_EQ(car.GetOriginalVehiclePartsValue(WHEEL), wheel);

    // Uid 5 is a spoiler that is given a body's item id. It must be updated in the spoiler list,
    // where it already is.
    store.RES_UpgradeInventoryItem(5, FastBody);
    EXPECT_TRUE(owned.IsContainsVehiclePartsItem(SPOILER, FastBody));
    EXPECT_FALSE(m_Log.Has("Not found"));
    EXPECT_EQ(store.RES_UpdateSkillUpgrade(404, std::make_shared<LwSkillInfo>()), 0);
    EXPECT_TRUE(m_Log.Has("User Inventory Item error -  Not found targetUID"));
}

TEST_F(LegacyInventory, UpgradesUpdateTheListOfTheItemsPartsType)
{
    store.RES_UserInventory(UserItems{Item(1, FastBody), Item(2, Spoiler), Item(3, Wheel),
                                      Item(4, Paint), Item(5, Extra), Item(6, Body)});
    owned.AddVehiclePartsItem(Owned(4));
    for (const auto& [uid, slot] :
         {std::pair(1, BODY), {2, SPOILER}, {3, WHEEL}, {4, PAINT}, {5, CAVREL}})
    {
        SCOPED_TRACE(uid);
        const UserItem listed = Owned(uid), better = Item(uid, listed->itemId);
        // Gives the table a record of its own, so the level can reach the listed one just if the
        // upgrade also searches the list of the right parts type.
        owned.ChangeUserItem(Item(uid, listed->itemId));
        store.RES_UpgradeInventoryItemLv(uid, 7, listed->itemId);
        EXPECT_EQ(listed->upgradeLevel, 7);

        // RES_UpgradePartsItem treats every part as a body, except spoilers and wheels.
        store.RES_UpgradePartsItem(uid, better);
        EXPECT_EQ(Owned(uid), better);
        EXPECT_EQ(owned.GetVehicleItemInventory_MyRoom(slot).back(),
                  slot == PAINT || slot == CAVREL ? listed : better);
    }

    store.RES_AddInventoryItem(Item(7, Body));
    owned.SortVehiclePartsItem(BODY);
    // Sorting goes by item id: 6 and 7 are Body, 1 is FastBody. The paint and the extra part were
    // not added to the bodies by the upgrades above.
    EXPECT_EQ(UidsOf(owned.GetVehicleItemInventory_MyRoom(BODY)), (Uids{6, 7, 1}));
}

TEST_F(LegacyInventory, ASoldPartIsReplacedByTheLastConfirmedOrDefaultPart)
{
    EquipDefaultCar();
    store.EquipCurrentItems(Uids{5, 6});
    store.UpdateOriginalItemValueByCurrentItemValue(ALL);
    // An item that arrives equipped replaces the current wheel, but wheel 6 remains the confirmed
    // one.
    store.RES_AddInventoryItem(Item(30, FastWheel, true));
    EXPECT_EQ(car.GetCurrentVehicleUidArray(), (Uids{1, 5, 30}));
    // Wheel 30 gives way to wheel 6, the last confirmed one. Spoiler 5 was itself the confirmed
    // one, so the default spoiler 2 takes its place. The unknown uid 404 doesn't make the call
    // fail.
    EXPECT_TRUE(store.RemoveInventoryItems(Uids{404, 30, 5}));
    EXPECT_EQ(car.GetCurrentVehicleUidArray(), (Uids{1, 2, 6}));
    // The result is false because of the paint, but both items are still removed from the table,
    // as the next check shows.
    EXPECT_FALSE(store.RemoveInventoryItems(Uids{9, 7})) << "a paint is in no list";
    EXPECT_EQ(UidsOf(owned.Table()), (Uids{8, 1, 4, 2, 3, 6}));
    EXPECT_FALSE(owned.IsExistCharacter(OtherCostume));

    store.RES_AddInventoryItem(Item(31, Extra, true));
    EXPECT_FALSE(m_Log.Has("Can't change"));
    // CAVREL has no default part, so nothing can replace the sold one. The item is removed all the
    // same, and the problem is just logged.
    EXPECT_TRUE(store.RemoveInventoryItem(31));
    EXPECT_TRUE(m_Log.Has("Can't change vehicle item when delete vehicle item"));

    store.RES_UnequipItem(6);
    EXPECT_TRUE(!Owned(6)->isEquip && Owned(1)->isEquip);
    store.RES_AddInventoryItem(Item(0, Iron, true));
    store.RES_UnequipItem(0);
    EXPECT_TRUE(Owned(0)->isEquip) << "0 stands for no item";
    store.UnEquipAllItem();
    EXPECT_TRUE(!Owned(1)->isEquip && store.GetCurrentEquipItemList().empty());
}

TEST_F(LegacyInventory, HiddenAndAvatarSkillsCanBeUnlocked)
{
    AddSampleItems();
    SetRows(m_Tables.IfSkill, {"500", "501", "502", "503", "600"});
    SkillListener& listener = engine::SceneObject::Create("Listener").Add<SkillListener>();
    HiddenSkillOpened.Subscribe(listener, &SkillListener::NET_OPEN_HIDDEN_SKILL_RESULT);
    store.RES_OpenHiddenSkill(2, 500, false);
    // Skill 999 has no row in the skill table, so nothing must be reported. A report would add -1
    // to the listener's uids.
    store.RES_OpenHiddenSkill(3, 999, true);
    EXPECT_EQ(
        store.RES_UpdateSkillUpgrade(1, std::make_shared<LwSkillInfo>(LwSkillInfo{501, 3, 0})),
        Body);
    EXPECT_EQ(listener.m_ReportedUids, Uids{2});
    EXPECT_EQ(car.GetOriginalVehiclePartsAffectIDs(), std::vector{500});
    store.RES_OpenHiddenSkill(1, 600, true);
    // The ids follow the order of the slots, so the body's 600 comes before the spoiler's 500
    // although it was opened later.
    EXPECT_EQ(car.GetOriginalVehiclePartsAffectIDs(), (std::vector{600, 500}));
    // The body was set to level 3 above, and opening its hidden skill must not reset that.
    EXPECT_TRUE(Owned(1)->SkillInfo->SkillLevel == 3 && Owned(2)->SkillInfo->SkillLevel == 1);

    // The first skill is unlocked at level 2, the second at level 1.
    SetRows(m_Tables.IfConstValueInfo, {"Skill_Count_Max\t3"});
    SetRows(m_Tables.IfCharacter, {"10100001\t\t\t\t\t\t\t2\t500\t0\t1\t600"});
    // Sets the character's level, stores two skills and returns the ids of those that can be used.
    // An id becomes -1 if the skill is locked or its MasteryLevel isn't 1, so one comparison
    // covers all three values.
    const auto usable = [&](uint8_t level, int32_t first, int32_t second)
    {
        store.RES_UpgradeCharacter(8, level, Costume);
        avatar.ChangeCharacterSkillExp(
            8, ArrayOf<LwPropertyInfo>({{first, 9, 9, true}, {second, 9, 9, true}}));
        std::vector<int32_t> codes;
        for (const LwPropertyInfo& skill : avatar.GetEnableOperationAvatarSkillList(8))
            codes.push_back(skill.MasteryLevel == 1 && !skill.IsLock ? skill.PropertyID : -1);
        return codes;
    };
    EXPECT_TRUE(avatar.GetEnableOperationAvatarSkillList(8).empty());
    EXPECT_EQ(usable(3, 501, 600), (std::vector{501, 600}));
    // Skill 601 has no row in the skill table, so it can't be in the result.
    EXPECT_EQ(usable(3, 502, 601), std::vector<int32_t>{});
    EXPECT_EQ(usable(9, 503, 500), std::vector<int32_t>{});
}

TEST_F(LegacyInventory, ItemsAreNewUntilTheirListIsSeen)
{
    NewItemMarks& marks = store.m_NewMarks;
    AddSampleItems();
    EXPECT_FALSE(marks.IsNewItemInInventory()) << "all times are 0";

    Owned(7)->RegDateTick = 1;
    owned.AddVehiclePartsItem(Owned(7));
    // A new paint marks its own list, but not the inventory as a whole.
    EXPECT_TRUE(marks.IsNewItemInventory_MyRoom(PAINT) && !marks.IsNewItemInInventory());

    const int64_t hour = TimeSpan(std::chrono::hours(1)).count();
    // Sets the clock to hour 100, so wheel 6, registered at hour 99, is one hour old and counts as
    // new.
    YxRealTime::Get()->SetStartTime(100 * hour);
    Owned(6)->RegDateTick = 99 * hour;
    EXPECT_TRUE(marks.IsNewItemInInventory());
    marks.NewItemAllTickValueChange(WHEEL);
    EXPECT_FALSE(marks.IsNewItemInInventory());
    Owned(3)->RegDateTick = 101 * hour;
    // Wheel 3 was registered at hour 101, after its list had been seen, so it is new. Wheel 6 was
    // already there at that time.
    EXPECT_TRUE(marks.IsNewItemInventory_UserItem(Owned(3)) &&
                !marks.IsNewItemInventory_UserItem(Owned(6)));
    marks.InitNewItemInventory();
    EXPECT_TRUE(marks.IsNewItemInventory_UserItem(Owned(6)));

    // The costume's time is taken from the device clock, two hours back, and not from the hour 100
    // set above.
    Owned(9)->RegDateTick = ToTicks(DeviceTime()) - 2 * hour;
    EXPECT_TRUE(marks.IsNewAvatarInventory_MyRoom());
    marks.NewAvatarAllValueChange();
    EXPECT_FALSE(marks.IsNewAvatarInventory_MyRoom() ||
                 marks.IsNewAvatarInventory_UserItem(Owned(9)));
    marks.InitNewAvatarInventory();
    EXPECT_TRUE(marks.IsNewAvatarInventory_UserItem(Owned(9)));
}

TEST_F(LegacyInventory, ProductsAreStackedChangedAndUsedUp)
{
    ProductStacks& products = store.m_Products;
    const auto stack = [](int64_t uid, int32_t itemId, int32_t quantity) {
        return std::make_shared<LwProductItem>(LwProductItem{uid, itemId, quantity, 0});
    };
    const auto first = stack(1, Iron, 2);
    // Uid 1 occurs three times: its iron adds up to 2 + 1 = 3, while the recipe is kept apart
    // because it is of another kind. The body and the id 74000001 aren't products of a known kind,
    // and the null entry must be skipped.
    products.AddProductItems(std::vector<ProductStacks::Stack>{
        first, stack(2, Wood, 1), stack(3, Iron, 5), stack(1, Iron, 1), stack(1, Recipe, 7),
        stack(4, Kit, 1), stack(5, Piece, 0), stack(6, Body, 1), stack(7, 74000001, 1), nullptr});
    // The stacks are copied when added, so this must not change the total of 3 + 5 = 8.
    first->Quantity = 100;
    EXPECT_EQ(products.GetProductItemCountByItemID(Iron), 8);
    EXPECT_EQ(products.GetIngredientCountByItemID(Recipe), 7) << "the kind follows from the id";
    EXPECT_EQ(products.GetProductType(1), ProductType::INGREDIENT);
    EXPECT_EQ(products.GetProductItemInfo(int32_t(Recipe), 1)->Quantity, 7);
    // The item id decides which kind is searched for uid 1. A costume's id belongs to no product,
    // and the search then ends at the iron.
    EXPECT_EQ(products.GetProductItemInfo(int32_t(Costume), 1)->Quantity, 3);
    EXPECT_TRUE(products.GetCount_Puzzle() == 0 && products.GetProductType(7) == ProductType::NONE);
    EXPECT_TRUE(products.GetEvolutionKits_PartsType(3, 2) &&
                !products.GetEvolutionKits_PartsType(3, 1));

    const auto needed = ArrayOf<LwProductItem>({{0, Iron, 6, 0}, {0, Piece, 2, 0}});
    needed->push_back(nullptr);
    // The result is the needed amount minus the owned one: 6 - 8 = -2 for iron, which is a
    // surplus, and 2 - 0 = 2 for the piece. A null entry stays null, and the list passed in keeps
    // its amounts.
    const auto missingItems = *products.GetAddProductItemListFromExisting(needed);
    EXPECT_TRUE(missingItems[0]->Quantity == -2 && missingItems[1]->Quantity == 2 &&
                !missingItems[2] && needed->at(0)->Quantity == 6);

    // Four are taken from the stacks in order. Stack 1 has 3 and disappears, and stack 3 gives the
    // last one and goes from 5 to 4.
    products.DeleteItem_ToCount_ID(Iron, -4);
    EXPECT_EQ(products.GetProductItemUIDForItemID(Iron), 3);
    EXPECT_EQ(products.GetIngredientItemInfo(3)->Quantity, 4);

    products.ChangeProductItem(stack(5, Piece, 0));
    EXPECT_TRUE(products.IsContainProductItem(Piece));
    // ChangeProductItem keeps the record it is given instead of copying it, so the update below is
    // visible through this pointer.
    const auto nine = stack(5, Piece, 9);
    products.ChangeProductItem(nine);
    products.UpdateProductItem(LwModifyItemInfo{5, Piece, 6, -3, 0});
    EXPECT_EQ(nine->Quantity, 6);
    products.ChangeProductItem(stack(5, Piece, 0));
    // A stack changed to 0 still exists, as the check on the piece above shows. This update sets
    // the kit to 0, and afterwards both empty stacks are gone. Uid 404 matches no stack.
    products.UpdateProductItem(*ArrayOf<LwChangeComposeItemInfo>({{4, 0}, {404, 1}}));
    EXPECT_FALSE(products.IsContainProductItem(Piece) || products.IsContainProductItem(Kit));

    // Stack 3 already has 4, so the sum would overflow and stops at INT32_MAX instead. The total
    // over both iron stacks is limited in the same way.
    products.AddProductItems(std::vector{stack(3, Iron, INT32_MAX), stack(8, Iron, 5)});
    EXPECT_EQ(products.GetIngredientItemInfo(3)->Quantity, INT32_MAX);
    EXPECT_EQ(products.GetProductItemCountByItemID(Iron), INT32_MAX);
    // INT32_MIN has no positive counterpart in 32 bits. The amount taken is INT32_MAX, which uses
    // up stack 3 and leaves the 5 in stack 8 untouched.
    products.DeleteItem_ToCount_ID(Iron, INT32_MIN);
    EXPECT_EQ(products.GetProductItemCountByItemID(Iron), 5);

    store.UserInventory_Clear();
    // Clearing the inventory leaves the products alone: wood and iron stack 8 are still there.
    // They need the separate reset below.
    EXPECT_EQ(products.GetIngredientList().size(), 2u);
    products.ResetProductInventory();
    EXPECT_EQ(products.GetCount_Recipe() + products.GetCount_Ingredient(), 0u);
}
