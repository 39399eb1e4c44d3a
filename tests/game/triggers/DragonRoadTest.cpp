/*
 * Drives a kart with hidden looks through a dragon road pad and checks, by a recorder put in place
 * of the item pool, that the pad asks for one item and no more.
 */
#include "engine/object/Template.h"
#include "game/vehicle/items/HeldItem.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

namespace
{
class ItemRecorder : public ItemSource
{
    COMPONENT(ItemRecorder, ItemSource)

public:
    HeldItem* Create(int code, YxVehicleBase*) override
    {
        m_Codes.push_back(code);
        return nullptr;
    }
    HeldItem* CreateCharSkill(const TagSkill&, YxVehicleBase*) override { return nullptr; }
    void SpawnReaction(HitReaction, YxVehicleBase&, ItemPattern*, float) override {}

    std::vector<int> m_Codes;
};
DESCRIBE(ItemRecorder)

struct HiddenLooks : VehicleLooks
{
    bool IsHidden() const override { return true; }
};
}    // namespace

using DragonRoadTest = OneKartTest;

TEST_F(DragonRoadTest, GivesOneDragonRushEvenToHiddenCars)
{
    HiddenLooks looks;
    m_Kart.SetLooks(&looks);
    ItemRecorder& pool = SceneObject::Create("@ItemPool").Add<ItemRecorder>();
    YxGameGlobals::m_ScriptItemPool = pool;
    Instantiate(Template::FromText(R"({ "name": "Pad", "position": [0, 1, 20], "components": [
        { "type": "BoxCollider", "size": [20, 4, 5], "trigger": true },
        { "type": "YxTriggerRoadSpeedUp", "m_eRoadType": "DRAGON" } ] })",
                                   "a test"));
    // The pad spans z 17.5 to 22.5 (20 ± 2.5), so at z 30 the car has passed all of it and a
    // second request would already be in the list.
    DriveUntil([&] { return m_Kart.BodyPosition().z > 30; });
    EXPECT_EQ(pool.m_Codes, std::vector{20});
    // looks is a local object, so the kart must let go of it before the test ends.
    m_Kart.SetLooks(nullptr);
}
