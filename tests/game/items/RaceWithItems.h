// A team race on the small track in which only the test uses items and skills: there are no item
// boxes, and the drivers have no skills. Even slots are blue, with the player in slot 0; odd ones
// are red.
#pragma once

#include "game/items/YxItemPool.h"
#include "game/items/skills/YxCharSkills.h"
#include "tests/game/race/RaceFixture.h"

#include <deque>

class RaceWithItems : public RaceFixture, public game::RaceNetwork
{
protected:
    using Effect = game::TagSkill::eEffects;
    using TargetingRule = game::TagSkill::eTargeting;
    using TargetResponse = game::Packet_SkillUse::eRecievePass;
    using Slots = std::vector<int>;

    static constexpr int Banana = 1;
    static constexpr int Guard = 5;
    static constexpr int Nitro = 6;
    static constexpr int Missile = 7;

    RaceWithItems() { game::YxGameGlobals::Use(this); }
    ~RaceWithItems() { game::YxGameGlobals::Use(static_cast<game::RaceNetwork*>(nullptr)); }

    void SetUp() override
    {
        m_Settings.mode = game::eGameMode::ITEMTEAM;
        const engine::LogCapture boxWarnings;
        Prepare();
        RunUntil(game::GameState::ON_GAME);
        for (int slot = 0; slot < 6; ++slot)
        {
            Skills(slot).Destroy();
            Car(slot).m_Effects = {};
            Car(slot).m_Boosts.RemoveDicMaxSpeed(game::eAddSpeedID::Base);
            game::YxCharSkills& none = Car(slot).Object().Add<game::YxCharSkills>();
            none.Set(Car(slot), std::nullopt);
            Car(slot).m_CharSkill = none;
        }
        m_World.RunSeconds(2.5);    // until the start boosters have ended
    }

    void BeginAnotherRace()
    {
        for (engine::SceneObject* root : m_World.ActiveScene().Roots())
            root->DestroyNow();
        m_Settings.seed = *m_Settings.seed + 1;
        SetUp();
    }

    static game::YxItemPool& Pool() { return *game::YxItemPool::Current(); }
    game::YxCharSkills& Skills(int slot) { return *game::YxCharSkills::Of(&Car(slot)); }

    // Returns a new table row for a skill with this effect. The skill uses the nitro item, so that
    // it takes effect at once.
    static game::TagSkill& Row(Effect effect, TargetingRule rule = TargetingRule::Myself,
                               float seconds = 1, std::vector<float> values = {30, 150})
    {
        // The rows must outlive the world, like those of the skill table.
        static std::deque<game::TagSkill> rows;
        game::TagSkill& row = rows.emplace_back();
        row.Code = 1000 + int(rows.size());
        game::TagSkill::EffectInfo& info = row.EffectInfos[0];
        info.EffectType = effect;
        info.Effect_Model = "Nitro";
        info.Effect_Time = seconds;
        info.Result_Target = rule;
        info.IValue.assign(values.begin(), values.end());
        return row;
    }

    static game::TagSkill& Passive(Effect effect, TargetingRule rule = TargetingRule::Myself,
                                   std::vector<float> values = {})
    {
        game::TagSkill& row = Row(effect, rule, 0, std::move(values));
        row.Skill_Type = game::TagSkill::eOPERATION::PASSIVE;
        row.EffectInfos[0].Effect_Model = "0";
        return row;
    }

    template <class RowOrCode> game::YxSkillItem& Use(const RowOrCode& skill, int slot)
    {
        game::YxSkillItem& item = *Pool().Create(skill, &Car(slot));
        item.Execute();
        return item;
    }

    template <class Test> Slots SlotsWhere(Test fits)
    {
        Slots slots;
        for (int slot = 0; slot < 6; ++slot)
            if (fits(Car(slot)))
                slots.push_back(slot);
        return slots;
    }
    Slots GuardedSlots()
    {
        return SlotsWhere([](game::YxVehicleBase& car) { return car.m_Effects.IsGuardPattern(); });
    }
    Slots Stopped()
    {
        return SlotsWhere([](game::YxVehicleBase& car) { return car.m_Stops->m_OnStopState; });
    }

    // --- the server ---
    bool IsInOnlineRace() const override { return m_IsOnline; }
    void SendTCP_GetItem(int slot, int16_t first, int16_t second) override
    {
        m_SentItemSlots.push_back({first, second});
    }
    void SendTCP_UseItem(int code, int slot, const game::SkillUsePackets& packets) override
    {
        m_SentUses.push_back({code, packets});
    }

    bool m_IsOnline = false;
    std::vector<std::pair<int, int>> m_SentItemSlots;
    std::vector<std::pair<int, game::SkillUsePackets>> m_SentUses;
};
