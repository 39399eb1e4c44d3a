/*
 * Sets up an item race in which using an item leaves only a record. The pool turns a skill code
 * into a ToyItem on its own object, and firing or discarding that item adds its code to the pool's
 * lists. The fixture registers itself as HUD and network, so changes to the slots end up in its
 * own fields, where tests compare them.
 */
#include "tests/game/vehicle/ItemKartTest.h"

using namespace engine;
using namespace game;

namespace
{
class ToyItem : public HeldItem
{
    COMPONENT(ToyItem, HeldItem)

public:
    void Execute() override
    {
        Get<ToyPool>()->m_FiredItems.push_back(m_BaseSkillID);
        // Stays in step with m_FiredItems: an item fired without a target records a null pointer.
        Get<ToyPool>()->m_AimedCars.push_back(m_Target);
    }
    void Discard() override { Get<ToyPool>()->m_DiscardedItems.push_back(m_BaseSkillID); }
    int BaseMaxTargetCount() const override { return bTargetItem ? 1 : 0; }
    void ClearTargets() override { m_Target = nullptr; }
    void AddTarget(YxVehicleBase& car) override { m_Target = &car; }

private:
    YxVehicleBase* m_Target = nullptr;
};
DESCRIBE(ToyItem)
}    // namespace

DESCRIBE(ToyPool)
DESCRIBE(ToyPattern)

HeldItem* ToyPool::Create(int code, YxVehicleBase* owner)
{
    const TagSkill* const row = YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
    return row ? CreateCharSkill(*row, owner) : nullptr;
}

HeldItem* ToyPool::CreateCharSkill(const TagSkill& row, YxVehicleBase*)
{
    // The item sits on the pool's own object, which is how its Get<ToyPool>() finds the lists.
    ToyItem& item = Object().Add<ToyItem>();
    item.m_TagSkill = &row;
    item.m_BaseSkillID = row.Code;
    item.bTargetItem = row.Target_On;
    item.bDefenceItem = row.Code == Shield;
    return &item;
}

ItemKartTest::ItemKartTest()
{
    m_Master.SetGameMode(eGameMode::ITEMTEAM);
    m_Kart.m_Team = DqTeamColor::RED;
    m_Kart.m_PlayerSlot = 0;
    YxGameGlobals::m_ScriptItemPool = m_Pool;
    YxGameGlobals::Use(static_cast<RaceHud*>(this));
    YxGameGlobals::Use(static_cast<RaceNetwork*>(this));
    AddFlatGround();
}

ItemKartTest::~ItemKartTest()
{
    // The globals point to this fixture, so they are reset before it is gone.
    YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
    YxGameGlobals::Use(static_cast<RaceNetwork*>(nullptr));
}

YxVehicleRemoteController& ItemKartTest::AddRival(const glm::vec3& position, DqTeamColor team)
{
    YxVehicleRemoteController& rival = AddKart(position, 0, DqPlayerType::AI);
    rival.m_Team = team;
    // AddKart has already joined the car, so the count includes it: the first rival makes two cars
    // and gets slot 1, next to the player's slot 0.
    rival.m_PlayerSlot = m_Master.CountVehicles() - 1;
    return rival;
}

void ItemKartTest::StartRaceAndDrive()
{
    StartRace();
    Drive(1);
}

ToyPattern& ItemKartTest::Pattern(int code, YxVehicleBase& target, YxVehicleBase* user)
{
    ToyPattern& pattern = SceneObject::Create("Pattern").Add<ToyPattern>();
    pattern.m_Row = &SkillRow(code);
    pattern.m_Target = &target;
    pattern.m_User = user;
    return pattern;
}

void ItemKartTest::Strike(Type kind, ToyPattern& pattern)
{
    YxVehicleNotify::SendNotify(kind, &pattern.m_Target->Object(), &pattern);
}

// An empty slot becomes 0, so {Banana, 0} means that only the second slot is free.
ItemKartTest::Codes ItemKartTest::HeldItems(const YxVehicleBase& car)
{
    Codes codes;
    for (const HeldItem* item : {car.m_Slots.GetRaceItemNum(0), car.m_Slots.GetRaceItemNum(1)})
        codes.push_back(item ? item->m_BaseSkillID : 0);
    return codes;
}
