// Karts in an item race, with dummy items and patterns that only record calls.
#pragma once

#include "game/vehicle/items/HeldItem.h"
#include "game/vehicle/items/ItemPattern.h"
#include "tests/game/vehicle/KartTest.h"

// These codes are looked up in the loaded skill table, so they must match its rows. The enum is
// unscoped so that its values convert to the int codes of the slots.
enum Code
{
    Banana = 1,
    Shield = 5,
    Nitro = 6,
    Missile = 7,
    Thunder = 9,
    Dragon = 20
};

// The code must have a row in the table, because the result is dereferenced without a check.
inline const game::TagSkill& SkillRow(int code)
{
    return *game::YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
}

class ToyPool : public game::ItemSource
{
    COMPONENT(ToyPool, game::ItemSource)

public:
    game::HeldItem* Create(int code, game::YxVehicleBase* owner) override;
    game::HeldItem* CreateCharSkill(const game::TagSkill& row, game::YxVehicleBase* owner) override;
    // Only the kind of reaction is kept; the car, the pattern and the number are ignored.
    void SpawnReaction(game::HitReaction reaction, game::YxVehicleBase&, game::ItemPattern*,
                       float) override
    {
        m_Reactions.push_back(reaction);
    }

    std::vector<int> m_FiredItems;
    std::vector<int> m_DiscardedItems;
    std::vector<game::YxVehicleBase*> m_AimedCars;    // the target of each item fired
    std::vector<game::HitReaction> m_Reactions;
};

// An item effect whose answers are plain fields. A test sets them, sends the pattern to a car with
// Strike(), and then reads what the car did with it from m_Answer and m_StopCount.
class ToyPattern : public game::ItemPattern
{
    COMPONENT(ToyPattern, game::ItemPattern)

public:
    const game::TagSkill* Skill() const override { return m_Row; }
    const game::Packet_SkillUse* PacketSkillUse() const override { return &m_Use; }
    game::YxVehicleBase* FromVehicle() const override { return m_User; }
    game::YxVehicleBase* TargetVehicle() const override { return m_Target; }
    void SetIsItemDeffence(game::Packet_SkillUse::eRecievePass answer) override
    {
        m_Answer = answer;
    }
    bool CheckGuard(int, float) override { return m_IsGuarding; }
    // Takes the pattern off its target's list, so m_Target must be set. The counter also reveals a
    // pattern that is stopped twice.
    void OnStop() override
    {
        ++m_StopCount;
        m_Target->m_Patterns.RemovePattern(*this);
    }

    const game::TagSkill* m_Row = nullptr;
    game::Packet_SkillUse m_Use;
    game::YxVehicleBase* m_User = nullptr;
    game::YxVehicleBase* m_Target = nullptr;
    // Empty until a car answers, so a missing answer differs from every possible one.
    std::optional<game::Packet_SkillUse::eRecievePass> m_Answer;
    bool m_IsGuarding = false;
    int m_StopCount = 0;
};

class ItemKartTest : public KartTest, public game::RaceHud, public game::RaceNetwork
{
protected:
    using Type = game::YxVehicleEvent::Type;
    using Codes = std::vector<int>;

    ItemKartTest();
    ~ItemKartTest() override;

    game::YxVehicleRemoteController& AddRival(const glm::vec3& position,
                                              game::DqTeamColor team = game::DqTeamColor::BLUE);
    void StartRaceAndDrive();    // runs until one second into the race
    ToyPattern& Pattern(int code, game::YxVehicleBase& target, game::YxVehicleBase* user = nullptr);
    static void Strike(Type kind, ToyPattern& pattern);
    static Codes HeldItems(const game::YxVehicleBase& car);

    // The slot must be 0 or 1, since at() throws for others. A slot of -1 is caught too, because
    // it becomes a huge size_t.
    void SetArrSkill(int slot, const game::TagSkill* item) override
    {
        m_ShownCodes.at(size_t(slot)) = item ? item->Code : 0;
    }
    void SetItemHitIcon(int, const game::TagSkill&) override { ++m_HitIconCount; }
    void SetAttackState(const game::YxVehicleBase&, const game::TagSkill&) override
    {
        ++m_AttackReportCount;
    }
    // Each report holds both slots, so one entry shows the complete state after a change.
    void SendTCP_GetItem(int, int16_t first, int16_t second) override
    {
        m_SentCodes.push_back({first, second});
    }

    Codes m_ShownCodes{0, 0};
    std::vector<Codes> m_SentCodes;
    int m_HitIconCount = 0;
    int m_AttackReportCount = 0;
    ToyPool& m_Pool = engine::SceneObject::Create("@ItemPool").Add<ToyPool>();
    // AddKart needs m_World and m_Master, which exist by now because they belong to a base class.
    // The player's kart therefore joins the race before any rival.
    game::YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
};
