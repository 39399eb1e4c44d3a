/*
 * Chains a driver's clips, so that the end of one leads to the next. Play switches the clip and
 * starts WaitAnimationCompletion, which waits and then calls for an idle clip after the resting
 * one, or for the resting one after any other. m_CurrentAnimation tells the routine which case
 * applies, and makes Play ignore a repeated request. Initialize must come first, because nothing
 * plays without a clip player.
 */
#include "game/showroom/HbCharacterAnimationSquare.h"

namespace game
{
DESCRIBE(HbCharacterAnimationSquare, m_IdleSwitchTime, m_CrossFadeDuration, m_IdleAnimationList,
         WaitAnimationCompletion)

// Indexed by CharacterActionType.
static constexpr const char* m_strCharacterActionTypeName_Square[] = {
    "Stand",     "Walk1",     "Run1",      "",      "",       "",     "Talk1",  "Indifferent1",
    "Surprise1", "Applause1", "Greeting1", "Love1", "Angry1", "Sad1", "Happy1", "StandW"};
// One entry shorter than the table above: StandW, at index 15, is past the end here, so
// GetCharacterActionTypeName returns an empty name for it.
static constexpr const char* m_strCharacterActionTypeName_Vehicle[] = {
    "StandW",        "",           "",           "",           "",       "Sleep1W", "Talk1W",
    "Indifferent1W", "Surprise1W", "Applause1W", "Greeting1W", "Love1W", "Angry1W", "Sad1W",
    "Happy1W"};

void HbCharacterAnimationSquare::Initialize(engine::SceneObject* model, bool isSeated)
{
    if (!model)
        return;
    m_Animation = model->Get<engine::ClipPlayer>();
    if (!m_Animation)
        return;
    m_Animation->SetOnlyWhileSeen(true);
    // Must be set before the next line, because the lookup picks its table by m_VehicleSit: the
    // resting clip is "StandW" for a seated driver and "Stand" otherwise.
    m_VehicleSit = isSeated;
    m_DefaultAnimation = GetCharacterActionTypeName(CharacterActionType::Stand);
    // Play ignores the current clip, so without this a new model with the same resting clip as the
    // last one wouldn't start it.
    m_CurrentAnimation.clear();
    PlayAnimation(m_DefaultAnimation, false);
}

bool HbCharacterAnimationSquare::IsActive() const
{
    return m_Animation && m_Animation->Object().IsActiveInTree();
}

std::string HbCharacterAnimationSquare::GetCharacterActionTypeName(CharacterActionType action) const
{
    using Names = std::span<const char* const>;
    const Names names = m_VehicleSit ? Names(m_strCharacterActionTypeName_Vehicle)
                                     : Names(m_strCharacterActionTypeName_Square);
    return size_t(action) < names.size() ? names[size_t(action)] : "";
}

engine::RoutineHandle HbCharacterAnimationSquare::PlayAnimation(const std::string& name,
                                                                bool isReversed)
{
    return Play(name, isReversed, true);
}

engine::RoutineHandle HbCharacterAnimationSquare::PlayAnimationNoBlend(const std::string& name,
                                                                       bool isReversed)
{
    return Play(name, isReversed, false);
}

engine::RoutineHandle HbCharacterAnimationSquare::Play(const std::string& name, bool isReversed,
                                                       bool blends)
{
    // IsActive comes first because it also rules out a null m_Animation before Has is called.
    if (!IsActive() || name == m_CurrentAnimation || !m_Animation->Has(name))
        return {};
    // Ends the previous clip's wait, which would otherwise start its follow-up in the middle of
    // this clip.
    StopAllRoutines();
    m_CurrentAnimation = name;
    if (blends)
        m_Animation->CrossFade(name, m_CrossFadeDuration);
    else
        m_Animation->Play(name);
    SetAnimationDirection(isReversed);
    return Start(&HbCharacterAnimationSquare::WaitAnimationCompletion, blends);
}

engine::Routine HbCharacterAnimationSquare::WaitAnimationCompletion(bool playsNext)
{
    const bool isDefault = m_CurrentAnimation == m_DefaultAnimation;
    // The resting clip is held for m_IdleSwitchTime, whatever its length; other clips get their
    // own length.
    const float seconds = isDefault ? m_IdleSwitchTime : m_Animation->Length(m_CurrentAnimation);
    co_await engine::Seconds(seconds);
    if (playsNext && isDefault)
        PlayIdleAnimation();
    else if (playsNext)
        PlayAnimation(m_DefaultAnimation, false);
}

void HbCharacterAnimationSquare::PlayIdleAnimation()
{
    if (m_IdleAnimationList.empty())
        return;
    // The index moves before it is used: with the two default clips, the first call plays Idle2 (0
    // + 1), the second Idle1 (2 % 2 = 0).
    m_CurrentIdleIndex = (m_CurrentIdleIndex + 1) % m_IdleAnimationList.size();
    PlayAnimation(m_IdleAnimationList[m_CurrentIdleIndex], false);
}

void HbCharacterAnimationSquare::SetAnimationDirection(bool isReversed)
{
    if (!m_Animation)
        return;
    m_Animation->SetSpeed(m_CurrentAnimation, isReversed ? -1 : 1);
    m_Animation->SetTime(m_CurrentAnimation, isReversed ? 1 : 0);
}

void HbCharacterAnimationSquare::SetAnimationFrame(const std::string& name)
{
    if (!m_Animation || name == m_CurrentAnimation)
        return;
    // Without this, the pending wait could replace the held frame with another clip.
    Stop(&HbCharacterAnimationSquare::WaitAnimationCompletion);
    m_Animation->SetSpeed(name, 0);
    m_Animation->Play(name);
}
}    // namespace game
