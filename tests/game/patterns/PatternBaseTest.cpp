/*
 * Tests what patterns have in common: how long they live, when their callbacks run, how patterns
 * of one use share their info, and how faulty templates are handled. Carrier, a simple pattern,
 * stands for the others in the first two tests, with templates built from text. The callbacks
 * append words to m_Calls, so one string shows both how often and in what order they ran. The last
 * test instead runs real skills with spoiled templates and reads the log.
 */
#include "game/patterns/families/Carrier.h"
#include "tests/game/patterns/PatternRace.h"

using namespace engine;
using namespace game;

class PatternBase : public PatternRace
{
protected:
    // The fields are pasted in after a comma, so they must not be empty, or the text would no
    // longer be valid.
    static YxItemBase::Prefab CarrierWith(const std::string& fields)
    {
        return Template::FromText(R"({"name": "Saucer", "components": [
            {"type": "ClipPlayer", "m_Clips": ["Items/Clips/Banana"]},
            {"type": "Carrier", )" + fields +
                                      "}]}",
                                  "test");
    }

    YxItemBase& m_Item = *m_Pool.Create(Banana(), &m_Player)->ItemBase();
    std::string m_Calls;
    YxPatternItemBase::InfoCallback m_OnEnd = [this](const SharedPatternInfo&)
    { m_Calls += "end "; };
};

TEST_F(PatternBase, CarrierEndsAfterItsRideTimeOrClipAndRunsItsCallback)
{
    // The first carrier ends by its ride time. The second has none and ends with its clip, which
    // takes 1.2 seconds.
    for (const auto& [fields, seconds] : {std::pair{R"("m_RideTime": 0.5)", 0.5f},
                                          std::pair{R"("m_AnimThrow": "BananaIdleB1")", 1.2f}})
    {
        m_Calls.clear();
        const Handle<Carrier> carrier = YxPatternItemBase::Spawn<Carrier>(
            CarrierWith(fields), &m_Player, nullptr, m_Item, m_OnEnd);
        Drive(0.3f);
        EXPECT_EQ(carrier->Object().Position(), m_Player.BodyPosition());
        EXPECT_NEAR(0.3f + DriveUntil([&] { return !carrier; }), seconds, 0.07f);
        // A comparison with the whole string also fails if the callback ran twice.
        EXPECT_EQ(m_Calls, "end ");
    }
}

TEST_F(PatternBase, ActivationCallbackRunsOncePerPatternAndEndCallbackOncePerUse)
{
    const auto prefab = CarrierWith(R"("m_RideTime": 9, "m_StoredInfo": {"m_ActiveTimes": 7})");
    const auto onActivate = [&](const SharedPatternInfo&, const CarList&) { m_Calls += "acts "; };
    // This overload takes the item and makes the info. The spawns below pass that info on, so they
    // belong to the same use.
    auto* const first =
        YxPatternItemBase::Spawn<Carrier>(prefab, &m_Player, &m_Leader, m_Item, m_OnEnd);
    const SharedPatternInfo info = YxPatternItemBase::InfoOf(first);
    EXPECT_EQ(info->m_ActiveTimes, 7) << "the value comes from the template";
    EXPECT_EQ(info->m_ActiveDuration, 2) << "the value comes from the skill's row";
    auto* const second =
        YxPatternItemBase::Spawn<Carrier>(info, prefab, &m_Player, &m_Chaser, {}, onActivate);
    auto* const blocked =
        YxPatternItemBase::Spawn<Carrier>(info, prefab, &m_Player, &m_Chaser, {}, onActivate);
    // The info decides who the user is: it names the player, although the leader is passed as the
    // vehicle.
    EXPECT_EQ(YxPatternItemBase::Spawn<Carrier>(info, prefab, &m_Leader)->FromVehicle(), &m_Player);

    // A pattern whose target blocked it may enter ACTIVATE, but its activation callback must not
    // run.
    blocked->SetIsItemDeffence(TargetResponse::Shield_Defence_Block);
    // The second round repeats the same calls and must add nothing to m_Calls.
    for (int twice = 0; twice < 2; ++twice)
    {
        second->Enter(State::ACTIVATE);
        blocked->Enter(State::ACTIVATE);
        first->OnStop();    // ends it before its first frame
    }
    Drive(0.1f);
    // The one "acts" comes from the second carrier and the one "end" from the first, in the order
    // of the calls above.
    EXPECT_EQ(m_Calls, "acts end ");
    // Four carriers were spawned and only the first has ended. The others have a ride time of 9
    // seconds.
    EXPECT_EQ(Count(), 3);
}

TEST_F(PatternBase, BadTemplateIsLoggedOnceAndTheRaceGoesOn)
{
    // This test creates its own items, and ExpectCleanEnd requires that no YxItemBase is left, so
    // the fixture's item is cleared first.
    m_Item.ClearAll();
    struct Case
    {
        const TagSkill& row;
        // Points to the member of the item that receives the bad template, because the banana is
        // spoiled in its throw template and the others in m_Prefab.
        YxItemBase::Prefab YxItemBase::*field;
        const char* stored;    // name of a stored template, whose fields are changed
        // These are added to the stored template's text and override its values, so they start
        // with a comma. With an empty string, the stored template is used as it is, under the name
        // Bad.
        const char* fields;
        const char* line;
    };
    const Case cases[] = {
        {Missile(), &YxItemBase::m_Prefab, nullptr, "", "no template for its YxPatternMissile"},
        {Missile(), &YxItemBase::m_Prefab, "GuardThrow", "", "has no YxPatternMissile"},
        {Missile(), &YxItemBase::m_Prefab, "MissileFlight", R"(, "AniName": ["Loop"])",
         "no clip Loop"},
        {Missile(), &YxItemBase::m_Prefab, "MissileFlight", R"(, "m_ArrayParticleExplosion": [])",
         "no m_ArrayParticleExplosion"},
        {Guard(), &YxItemBase::m_Prefab, "GuardBubble", R"(, "m_particleObj": ["Glitter"])",
         "no effect 1"},
        {Banana(), &YxItemBase::m_PrefabThrow, "BananaThrow", R"(, "m_AnimWait": "Lie")",
         "no clip Lie"}};
    for (const Case& each : cases)
    {
        // Each case gets its own log, so the count of lines starts from zero.
        const LogCapture log;
        // The same fault occurs twice but may be logged only once, so that repeated uses of a
        // skill don't flood the log.
        for (int twice = 0; twice < 2; ++twice)
        {
            YxSkillItem& item = *m_Pool.Create(each.row, &m_Player);
            // The template is replaced before the item is executed, because that is when its
            // patterns are spawned. A null stored name leaves the item without a template.
            item.ItemBase()->*each.field =
                each.stored ? Template::FromText(
                                  std::string(R"({"name": "Bad", "template": "Items/Patterns/)") +
                                      each.stored + '"' + each.fields + "}",
                                  "test")
                            : nullptr;
            item.Execute_RsNet({Packet_SkillUse{1, 1, {At(m_Leader)}}});
            Drive(3.5f);
            // Some patterns may still be running in spite of the fault. They are stopped so that
            // they don't reach into the next use.
            for (YxPatternItemBase* pattern : m_World.FindComponents<YxPatternItemBase>())
                pattern->OnStop();
        }
        EXPECT_EQ(log.Lines(), 1) << log.Text();
        EXPECT_TRUE(log.Has(each.line)) << log.Text();
    }
    ExpectCleanEnd();
}
