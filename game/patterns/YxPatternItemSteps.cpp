// Methods of YxPatternItemBase that derived classes call in their routines.
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/HbNotificationCenter.h"
#include "game/core/YxEventManager.h"
#include "game/items/SkillCodes.h"
#include "game/items/YxItemPool.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/patterns/Steps.h"
#include "game/patterns/YxPatternItemBase.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/Attacks.h"

namespace game
{
// --- attacking ---

const TagSkill* YxPatternItemBase::Skill() const
{
    return Info().m_EffectInfo ? Info().m_EffectInfo->tagSkill : nullptr;
}

// Gives the address of the packet that Info() holds, not of a copy, or null if there is none.
// Callers must test the result and not keep it longer than that record.
const Packet_SkillUse* YxPatternItemBase::PacketSkillUse() const
{
    return Info().m_PacketSkillUse ? &*Info().m_PacketSkillUse : nullptr;
}

bool YxPatternItemBase::DecidesHitOn(const YxVehicleBase* car)
{
    return car && car->IsLocalSimulate();
}

void YxPatternItemBase::Attack(YxVehicleEvent::Type hit, std::initializer_list<float> values)
{
    assert(AttackOf(hit) && "an attack needs its row in Attacks.h");
    // Clear the target's previous reaction (blocked or reflected). A target that has already
    // finished doesn't report a new one, so the old one would still apply.
    SetIsItemDeffence(Packet_SkillUse::eRecievePass::None);
    YxVehicleBase* const target = TargetVehicle();
    // The old reaction is cleared even when there is no target, because the reset comes before
    // this test.
    if (!target)
        return;
    YxVehicleNotify notification{target->Object(), hit, {}};
    notification.m_Event.m_Script = this;
    notification.m_Event.m_ValueFLT = values;
    YxEventManager::Init().ObserverVehicle(target->Object(), notification);
}

// Splits one answer into two flags: Reflect sets m_IsReflect and clears the block,
// Shield_Defence_Block does the opposite, and None clears both, which is how Attack() resets them.
void YxPatternItemBase::SetIsItemDeffence(Packet_SkillUse::eRecievePass answer)
{
    m_IsReflect = answer == Packet_SkillUse::eRecievePass::Reflect;
    SetIsItemDeffence(answer == Packet_SkillUse::eRecievePass::Shield_Defence_Block);
}

void YxPatternItemBase::SetIsItemDeffence(bool isBlocked)
{
    m_IsShield_Defence_Block = isBlocked;
    // A block also empties CallActionActivate. Passing false later, as Attack() does through None,
    // doesn't bring it back.
    if (isBlocked)
        CallActionActivate = {};
}

void YxPatternItemBase::SwapUserAndTarget()
{
    // Saved first, since the next line overwrites the user.
    YxVehicleBase* const user = FromVehicle();
    SetFromVehicle(TargetVehicle());
    SetTargetVehicle(user);
}

void YxPatternItemBase::ReportSuccess(DqItemType type) const
{
    YxVehicleBase* const user = FromVehicle();
    if (IsLocal(user))
        SendSuccessItemMessage(type);
    NotifyIfSimulated(user, YxVehicleEvent::Type::ITEM_ANI_RESULT_SUCCESS1);
}

void YxPatternItemBase::SendSuccessItemMessage(DqItemType type)
{
    HbNotificationCenter::instance().PostNotification("SUCCESS_ITEM_MESSAGE",
                                                      static_cast<int32_t>(type));
}

void YxPatternItemBase::RecordHitTime() const
{
    if (YxVehicleBase* const target = TargetVehicle())
        target->m_Effects.m_ItemLastTimeAffected = float(engine::World::Get().Time().GameTime());
}

void YxPatternItemBase::UseFollowUpSkill(YxVehicleBase* attacker) const
{
    const YxCharSkills* const skills = YxCharSkills::Of(attacker);
    YxItemPool* const pool = YxItemPool::Current();
    YxVehicleBase* const victim = TargetVehicle();
    // The null test on `skills` must stay ahead of HasPassive(). A target that is the attacker
    // itself is left out, so the curse isn't turned on its own user.
    if (!skills || !skills->HasPassive(SkillCode::SkullCurse) || !pool || !isSuccess_Activate ||
        !victim || victim == attacker)
        return;
    if (YxSkillItem* const curse = pool->Create(SkillCode::SkullCurse, attacker))
        curse->ExcuteToTarget(victim);
}

YxVehicleBase* YxPatternItemBase::ItemUser() const
{
    // Asks the item for its user, not this pattern, whose own user may have been changed by
    // SwapUserAndTarget().
    return Info().m_YxItemBase ? Info().m_YxItemBase->FromVehicle() : nullptr;
}

bool YxPatternItemBase::IsMateOfUser(const YxVehicleBase& car) const
{
    // Compares teams only, so the user's own car passes too if its team equals m_FromTeam. Without
    // a game mode object or outside team mode, no car is a mate.
    return YxGameGlobals::m_ScriptGM && YxGameGlobals::m_ScriptGM->IsTeamMode() &&
           car.m_Team == m_FromTeam;
}

// --- attaching to cars ---

void YxPatternItemBase::AttachTargetVehicle(engine::SceneObject& object) const
{
    Attach(object, TargetVehicle());
}

void YxPatternItemBase::AttachFromVehicle(engine::SceneObject& object) const
{
    Attach(object, FromVehicle());
}

void YxPatternItemBase::SelectAttachFromVehicle(engine::SceneObject& object, std::string_view node,
                                                bool reparents) const
{
    const YxVehicleBase* const user = FromVehicle();
    engine::SceneObject* const body = user ? user->m_Chassis->m_BodyRoot.Get() : nullptr;
    // The body itself may be the wanted node; otherwise the search goes below it. With no user or
    // body, `found` is null and the object stays as it was. If `reparents` is false, the node is
    // just a condition for resetting the object within its present parent.
    engine::SceneObject* const found = !body || body->Name() == node ? body : body->FindBelow(node);
    if (!found)
        return;
    object.SetLocalPosition(glm::vec3(0));
    object.SetLocalRotation(engine::NoRotation);
    if (reparents)
        object.SetParent(found);
}

// --- resources that are released when the pattern ends, if not before ---

void YxPatternItemBase::Register()
{
    // Leaves the earlier car first, so a repeated call can't leave an entry behind. The car is
    // remembered in m_RegisteredOn because the target may have changed by the time Unregister()
    // runs.
    Unregister();
    m_RegisteredOn = TargetVehicle();
    if (m_RegisteredOn)
        m_RegisteredOn->m_Patterns.AddPattern(*this);
}

void YxPatternItemBase::Unregister()
{
    if (const auto car = std::exchange(m_RegisteredOn, nullptr))
        car->m_Patterns.RemovePattern(*this);
}

void YxPatternItemBase::Listen(const YxVehicleBase& car)
{
    StopListening();
    m_SubscribedCar = car.Object();
    YxEventManager::Init().AddListenerVehicle(car.Object(), *this,
                                              &YxPatternItemBase::OnNotiDefence);
}

void YxPatternItemBase::StopListening()
{
    // The field is emptied before the call, so calling this again does nothing. The callback must
    // be the same one that Listen() added.
    if (const auto car = std::exchange(m_SubscribedCar, nullptr))
        YxEventManager::Init().EventRemoveVehicle(*car, *this, &YxPatternItemBase::OnNotiDefence);
}

void YxPatternItemBase::AddWarning()
{
    // An earlier marker is removed even if there is no skill to supply an icon for a new one.
    RemoveWarning();
    if (Skill())
        m_WarningUI = YxGameGlobals::Hud().AddWarningUI(Skill()->Icon);
}

void YxPatternItemBase::ShowWarning(const glm::vec3& direction, float blinkSeconds) const
{
    if (m_WarningUI && IsLocal(TargetVehicle()))
        YxGameGlobals::Hud().UpdateWarningUI(m_WarningUI, direction, blinkSeconds, true);
}

void YxPatternItemBase::RemoveWarning()
{
    // 0 means that there is no marker. Resetting the field here makes further calls harmless and
    // stops ShowWarning() from updating a removed marker.
    if (const int marker = std::exchange(m_WarningUI, 0))
        YxGameGlobals::Hud().UpdateWarningUI(marker, glm::vec3(0), 0, false);
}

void YxPatternItemBase::PlayPatternSound(const YxVehicleBase* car, SOUND_FX sound, float seconds)
{
    if (!IsLocal(car))
        return;
    RaceSound& player = YxGameGlobals::Sound();
    seconds > 0 ? player.PlaySoundFx(sound, seconds) : player.PlaySoundFx(sound);
    // Keeps one hold per sound, so playing the same sound again replaces its entry.
    // StopPatternSound() works by erasing that entry.
    m_Sounds[sound] = player.HoldSoundFx(sound);
}

void YxPatternItemBase::KeepPlaying(const YxVehicleBase* car, SOUND_FX sound)
{
    if (!IsLocal(car) || YxGameGlobals::IsRacePaused())
        return;
    YxGameGlobals::Sound().PlaySoundFxCheck(sound);
    m_Sounds[sound] = YxGameGlobals::Sound().HoldSoundFx(sound);
}

void YxPatternItemBase::StopPatternSound(SOUND_FX sound)
{
    m_Sounds.erase(sound);
}

void YxPatternItemBase::HideCar(const YxVehicleBase& car, bool withDriver)
{
    m_HiddenCar = car;
    m_Hiding = withDriver ? Hiding::BodyAndDriver : Hiding::Body;
    // Both fields are set before the refresh, so Hides() already gives the new answer while it
    // runs. ShowCar() likewise clears m_HiddenCar first.
    RefreshVisibility(car);
}

void YxPatternItemBase::ShowCar()
{
    if (const auto car = std::exchange(m_HiddenCar, nullptr))
        RefreshVisibility(*car);
}

ItemPattern::Hiding YxPatternItemBase::Hides(const YxVehicleBase& car) const
{
    // m_Hiding keeps its last value after ShowCar(), so the answer depends on the car matching
    // first.
    return m_HiddenCar.Get() == &car ? m_Hiding : Hiding::Nothing;
}

// --- the pattern's template ---

float YxPatternItemBase::PlayClip(std::string_view clip, float fadeSeconds, engine::FadeOut others)
{
    // A missing clip gives a warning and a length of 0, so a caller that waits for the returned
    // time goes straight on. `others` matters only when fading.
    if (!NeedsClip(clip))
        return 0;
    fadeSeconds > 0 ? m_Animation->CrossFade(clip, fadeSeconds, others) : m_Animation->Play(clip);
    return m_Animation->Length(clip);
}

float YxPatternItemBase::PlayState(std::string_view state)
{
    if (!m_Animator)
    {
        WarnMissing("StatePlayer");
        return 0;
    }
    m_Animator->Play(state);
    // If the player didn't switch to the requested state, the current length belongs to another
    // state, so 0 is returned instead.
    return m_Animator->CurrentState() == state ? m_Animator->CurrentLength() : 0;
}

// Takes the state as a std::string by value because the routine may resume after the caller's text
// is gone; a string_view could then dangle. A delay of 0 skips the wait entirely.
engine::Routine YxPatternItemBase::NextAni(float delay, std::string state)
{
    if (delay != 0)
        co_await engine::Seconds(delay);
    PlayState(state);
}

engine::Routine YxPatternItemBase::StateAni()
{
    // Start is played first and its length becomes the delay: if it lasts 2 seconds, Loop follows
    // after 2 seconds. If Start is missing, the delay is 0 and Loop follows without a wait.
    co_await NextAni(PlayState("Start"), "Loop");
}

void YxPatternItemBase::ShowEffect(std::span<const engine::Handle<engine::SceneObject>> effects,
                                   size_t index, bool shown) const
{
    // An index past the end and an empty handle are treated alike: a warning, and nothing is
    // switched.
    if (index < effects.size() && effects[index])
        effects[index]->SetActive(shown);
    else
        WarnMissing("effect " + std::to_string(index));
}

bool YxPatternItemBase::NeedsClip(std::string_view clip) const
{
    return Needs(m_Animation && m_Animation->Has(clip), "clip " + std::string(clip));
}

void YxPatternItemBase::WarnMissing(std::string_view what) const
{
    engine::WarnOnce(Object().Name() + ": the template has no " + std::string(what) +
                     ", the race goes on without it");
}
}    // namespace game
