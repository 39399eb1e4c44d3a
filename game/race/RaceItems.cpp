/*
 * Sets up the items and skills of a race and triggers those that don't come from a player's press.
 * ApplyConsumeItemInfo attaches the skill components to a car; the later steps find them there and
 * skip cars that have none. It therefore has to run before SetUpDriverSkills, the passive icons,
 * the computer drivers' skills and the lap booster can have an effect.
 */
#include "game/race/RaceItems.h"

#include "game/assets/ResourceLoader.h"
#include "game/context/YxGameGlobals.h"
#include "game/items/YxItemPool.h"
#include "game/items/skills/CharSkillRate.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/items/skills/YxPartsSkill.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"

using namespace engine;

namespace game
{
DESCRIBE(RaceItems, UIPassiveIcon_Wait, UIPassiveIcon_During, CoroutineShowUIPassiveIcon)

void RaceItems::CreateItemPool()
{
    // The forced code is handed over only here, so it has to be set before the pool is created.
    if (auto* pool =
            ResourceLoader::Instantiate<YxItemPool>("@ItemPool", m_Master.m_InstanceRoot.Get()))
        pool->m_ForcedItemCode = m_ForcedItemCode;
}

void RaceItems::CreateSkillBox(const std::string& track)
{
    if (!m_Master.NeedRaceItemSystem())
        return;
    const std::string path = "Prefab/Ingame/Track_SkillBox/" + track;
    if (SceneObject* const boxes = Instantiate(ResourceLoader::Find<Template>(path)))
        boxes->SetName("@SkillBoxList");
    else
        Warn("there is no " + path + ", the race goes on without item boxes");
}

void RaceItems::ApplyConsumeItemInfo(YxVehicleBase& car)
{
    if (car.IsLocalSimulate())
    {
        // Only cars simulated on this device get a parts skill, while the driver's skills below
        // are added to every car, even one without character info.
        YxPartsSkill& parts = car.Object().Add<YxPartsSkill>();
        parts.m_TargetVehicle = car;
        car.m_PartsSkill = parts;
    }
    YxCharSkills& skills = car.Object().Add<YxCharSkills>();
    skills.Set(car, car.m_CharacterInfo ? std::optional(CharSkill::Create(*car.m_CharacterInfo))
                                        : std::nullopt);
    car.m_CharSkill = skills;
}

void RaceItems::SetUpDriverSkills()
{
    for (const YxVehicleBase* car : m_Master.Cars())
        if (YxCharSkills* const skills = YxCharSkills::Of(car))
            skills->SetCharSkill();
}

Routine RaceItems::CoroutineShowUIPassiveIcon()
{
    co_await Seconds(UIPassiveIcon_Wait);
    const Handle<YxVehicleBase> local = YxGameGlobals::m_ScriptVL;
    const YxCharSkills* const skills = YxCharSkills::Of(local.Get());
    // The list is copied, so the loop doesn't depend on the car's component across its waits. The
    // car itself is checked again for each icon. With the default times, icons start after 1, 2.5
    // and 4 seconds; without a car the list is empty.
    const YxCharSkills::Passives passives =
        skills ? skills->m_DicPassiveLocal : YxCharSkills::Passives();
    for (const TagSkill::EffectInfo* passive : passives)
    {
        if (local)
            YxGameGlobals::Hud().SetPassiveSkill_Start(*local, *passive->tagSkill);
        co_await Seconds(UIPassiveIcon_During);
    }
}

void RaceItems::LetComputersUseSkills()
{
    for (YxVehicleRemoteController* car : m_Master.Cars())
        if (car->IsPlayerTypeAI() && car->m_CharSkill)
            car->m_ComputerItemUse.OnCharSkill_AI();
}

void RaceItems::ApplyLapBooster(const YxVehicleBase& car)
{
    if (YxCharSkills* const skills = YxCharSkills::Of(&car))
        skills->EVENT_CONSUME_ITEM_APPLY(YxCharSkills::TYPE::LAP_BOOSTER);
}

void RaceItems::TestSkillUse(YxVehicleBase* owner, int skillCode, int fromSlot, int targetSlot,
                             Packet_SkillUse::eRecievePass pass)
{
    YxItemPool* const pool = YxItemPool::Current();
    YxSkillItem* const item = pool ? pool->Create(skillCode, owner) : nullptr;
    if (!item)
        return;
    // Only the skill's first effect is sent, so the skill needs at least one. Slots are narrowed
    // to a byte and must lie between 0 and 255.
    const Packet_SkillUse use{uint8_t(item->m_TagSkill->EffectInfos[0].EffectType),
                              uint8_t(fromSlot),
                              {{uint8_t(targetSlot), uint8_t(CharSkillRate::Range()), pass}}};
    item->Execute_RsNet({use});
}

void RaceItems::TutorilaUseskill(int skillCode, int fromSlot, int targetSlot,
                                 Packet_SkillUse::eRecievePass pass) const
{
    // The item always belongs to the car in slot 0, whatever `fromSlot` says.
    TestSkillUse(m_Master.GetVehicleFromPlayerSlotID(0), skillCode, fromSlot, targetSlot, pass);
}
}    // namespace game
