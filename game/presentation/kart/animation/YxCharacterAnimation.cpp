/*
 * Runs a driver's animation as a state machine whose states are played by routines. A request
 * enters through SetNextState, which weighs the priorities of the clip records; ChangeState then
 * stores the state and its record, and NextState swaps the running routine for the new one. The
 * routines play clips through PlayCheck and StartClip, wait, and fall back to NONE, which leads
 * straight on to DRIVING. Clips reported by another device bypass the states through
 * PlayCheck_NET. Initialize has to supply the car first, because NextState starts no routine
 * without one.
 */
#include "game/presentation/kart/animation/YxCharacterAnimation.h"

#include "engine/math/Random.h"
#include "engine/render/Renderer.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/presentation/kart/effects/YxCharEffectStart.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxCharacterAnimation, m_IgnoreEvent, m_CharEffectStart, Goal1st, ApproachItem)

namespace
{
// A separate generator, because a driver's gestures must not affect the race's random numbers.
engine::Random s_AnimationRandom;

// Steering is tested first, so a drifting car that steers by 0.25 or less still gets
// DRIVING_NORMAL. A steer of -0.6 gives CORNERING_L without a drift, DRIFT_L in a drift at 25 m/s
// and DRIVING_BACKWARD_L in a drift at 15 m/s.
AnimationID ChooseDrivingClip(const YxVehicleBase& car)
{
    using enum AnimationID;
    constexpr float MinCorneringSteer = 0.25f;    // fraction of full steering
    constexpr float Fast = 20;                    // m/s
    const float steer = car.m_Drive->m_CurrentSteer;
    if (std::abs(steer) <= MinCorneringSteer)
        return DRIVING_NORMAL;
    if (!car.m_Drift->m_OnDriftState)
        return steer > 0 ? CORNERING_R : CORNERING_L;
    if (car.m_Motion->m_fVelocityMag > Fast)
        return steer > 0 ? DRIFT_R : DRIFT_L;
    return steer > 0 ? DRIVING_BACKWARD_R : DRIVING_BACKWARD_L;
}

// Limits how long LOOP_STATE waits for Quit. The boost ids index their table by the distance from
// the first id, so each group of three has to stay consecutive and in order: BOOST_2L reads entry
// 1 of m_GaugeBooster.
float SecondsOfLoop(AnimationID id, const YxVehicleBase& car)
{
    using enum AnimationID;
    switch (id)
    {
    case BOOST_INSTANT_1L:
    case BOOST_INSTANT_2L:
    case BOOST_INSTANT_3L:
        return car.m_Drift->m_fDriftBooster[int(id) - int(BOOST_INSTANT_1L)].duration;
    case BOOST_1L:
    case BOOST_2L:
    case BOOST_3L:
        return car.m_GaugeBooster->m_GaugeBooster[int(id) - int(BOOST_1L)].duration;
    case BOOST_ZONE:
        return 1;
    case ITEM_SON_CLOUD_IDLE:
    case ITEM_LUBU_RUSH_IDLE:
        return 20;
    default:
        return 2;
    }
}

// Disables details that can't be seen in a race, where the driver is small on screen.
void DisableShadingDetails(const engine::SceneObject& driver)
{
    for (engine::Renderer* renderer : driver.GetAllInSubtree<engine::MeshRenderer>())
        if (const auto material = renderer->OwnMaterial())
            for (const char* keyword : {"_MASK_ON", "_SPECULAR_ON", "_REFLECTTEX_ON"})
                material->SetKeyword(keyword, false);
}
}    // namespace

void YxCharacterAnimation::OnCreate()
{
    m_Animation = Get<engine::ClipPlayer>();
    if (!m_CharEffectStart)
        m_CharEffectStart = Get<YxCharEffectStart>();
}

// Returns to driving, because the state's routine ended when the driver was deactivated.
void YxCharacterAnimation::OnEnable()
{
    if (m_eState != StateAnim::NONE && !m_IgnoreEvent && !m_StateRoutine.IsRunning())
        ChangeState(StateAnim::NONE, nullptr);
}

// Has to run after OnCreate, since no clip starts without m_Animation. If another device drives
// the car, no state is entered here: m_AnimationCurrent stays null, so PlayCheck refuses no
// reported clip for its priority until a state is set.
void YxCharacterAnimation::Initialize(YxVehicleBase& car)
{
    assert(!m_ScriptVehicle && "a driver is seated once");
    m_ScriptVehicle = car;
    YxEventManager::Init().AddListenerVehicle(car.Object(), *this,
                                              &YxCharacterAnimation::OnVehicleNoti);
    PlayCheck(AnimationID::DRIVING_NORMAL);
    if (car.IsLocalSimulate())
        ChangeState(StateAnim::NONE, nullptr);
    if (YxGameGlobals::m_ScriptGM)
        DisableShadingDetails(Object());
}

// --- clips ---

float YxCharacterAnimation::GetAnimationLength(AnimationID id) const
{
    const YxAni* const record = GetAnimation(id);
    return record && m_Animation ? m_Animation->Length(record->m_Target) : 0;
}

bool YxCharacterAnimation::IsPlaying(AnimationID id) const
{
    const YxAni* const record = GetAnimation(id);
    return record && m_Animation && m_Animation->IsPlaying(record->m_Target);
}

void YxCharacterAnimation::PlayCheck(AnimationID id)
{
    const YxAni* const record = GetAnimation(id);
    // Equal priority passes. DRIVING_STATE depends on this test too: a driving clip with a lower
    // priority than DRIVING_NORMAL, the state's record, would not start.
    if (record && (!m_AnimationCurrent || record->m_Priority >= m_AnimationCurrent->m_Priority))
        StartClip(*record, record->m_Mode == YxAni::Once);
}

void YxCharacterAnimation::Play(AnimationID id)
{
    const YxAni* const record = GetAnimation(id);
    if (!record || !m_Animation)
        return;
    m_Animation->SetLoop(record->m_Target, record->m_Mode == YxAni::Loop);
    m_CurrentID = id;
}

void YxCharacterAnimation::PlayEnd(AnimationID id)
{
    // A state that is still waiting would otherwise play its next clip over this one. m_eState and
    // m_AnimationCurrent keep their values, so a later SetNextState is still weighed against the
    // old record.
    StopAllRoutines();
    if (const YxAni* const record = GetAnimation(id))
        StartClip(*record, true);
}

// Unless `restarts` is set, a new clip begins at a random point, so that drivers side by side don't
// move in step.
void YxCharacterAnimation::StartClip(const YxAni& record, bool restarts)
{
    if (!m_Animation)
        return;
    const char* const clip = record.m_Target;
    // Read before the fade, which itself starts the clip. DRIVING_STATE can request the same clip
    // every frame, and without this check a running loop would jump to a random point each time.
    const bool wasPlaying = m_Animation->IsPlaying(clip);
    restarts ? m_Animation->CrossFadeFromStart(clip, record.m_BlendTime)
             : m_Animation->CrossFade(clip, record.m_BlendTime);
    if (!restarts && !wasPlaying)
        m_Animation->SetTime(clip, s_AnimationRandom.Range(0.0f, m_Animation->Length(clip)));
    // A clip that the player lacks doesn't become m_CurrentID, so GetCurrentAnimationID goes on
    // naming the last clip that did start.
    if (!m_Animation->Has(clip))
        return;
    Play(record.m_ID);
    if (m_CharEffectStart)
    {
        m_CharEffectStart->Stop(clip);
        m_CharEffectStart->Play(clip);
    }
}

void YxCharacterAnimation::Quit(AnimationID id)
{
    if (m_AnimationCurrent && m_AnimationCurrent->m_ID == id)
        m_QuitLoop = true;
}

// Plays the clip that another device reports. The same id arrives with every update of the car, so
// clips that don't loop aren't restarted.
void YxCharacterAnimation::PlayCheck_NET(AnimationID id)
{
    const YxAni* const record = GetAnimation(id);
    if (!record || !m_ScriptVehicle || m_ScriptVehicle->m_Progress->m_IsGoal)
        return;
    // The exchange stores the id even if PlayCheck then refuses the clip. For a clip A that plays
    // once, the reports A, A, B, A can start it on the first and the last A, but not on the
    // second. The other test covers a clip that is already playing here for another reason.
    const bool isRepeated =
        std::exchange(m_ReceivedID, id) == id || (m_CurrentID == id && IsPlaying(id));
    if (record->m_Mode == YxAni::Loop || !isRepeated)
        PlayCheck(id);
}

AnimationID YxCharacterAnimation::PickVariant(AnimationID id)
{
    // The offset is added to the id's number, so the variants have to be neighbours in the enum.
    return static_cast<AnimationID>(int(id) + s_AnimationRandom.Range(0, 1));
}

// --- states ---

void YxCharacterAnimation::SetNextState(StateAnim state, const YxAni* record, bool force)
{
    if (record && m_AnimationCurrent && record->m_Priority < m_AnimationCurrent->m_Priority)
    {
        if (m_Animation && m_Animation->IsPlaying())
            return;
        if (!force)
            return NextState();
    }
    ChangeState(state, record);
}

engine::Routine YxCharacterAnimation::SetNextStateDelayed(StateAnim state, const YxAni* record,
                                                          float delay)
{
    // Priorities are compared after the delay, against the record that is current by then, so
    // `record` has to stay valid until that moment.
    co_await engine::Seconds(delay);
    SetNextState(state, record);
}

void YxCharacterAnimation::ChangeState(StateAnim state, const YxAni* record)
{
    m_eState = state;
    m_AnimationCurrent = record;
    NextState();
}

// Every state's routine waits at least once before it changes the state, so m_StateRoutine always
// refers to the latest routine.
void YxCharacterAnimation::NextState()
{
    m_StateRoutine.Stop();
    // An inactive driver keeps the new state and record but gets no routine. OnEnable then goes
    // back to driving, unless m_IgnoreEvent is set.
    if (!m_ScriptVehicle || !Object().IsActiveInTree())
        return;
    const AnimationID id = m_AnimationCurrent ? m_AnimationCurrent->m_ID : AnimationID::NONE;
    switch (m_eState)
    {
    case StateAnim::NONE:
        return ChangeState(StateAnim::DRIVING, GetAnimation(AnimationID::DRIVING_NORMAL));
    case StateAnim::ONCE:
        m_StateRoutine = Run(ONCE_STATE(id));
        break;
    case StateAnim::LOOP:
        m_StateRoutine = Run(LOOP_STATE(id));
        break;
    case StateAnim::DRIVING:
        m_StateRoutine = Run(DRIVING_STATE());
        break;
    case StateAnim::RANDOM:
        m_StateRoutine = Run(ONCE_STATE(PickVariant(AnimationID::DRIVING_RANDOM1)));
        break;
    case StateAnim::HAMMER_HIT:
        m_StateRoutine = Run(HAMMER_HIT_STATE());
        break;
    case StateAnim::MISSILE_HIT:
        m_StateRoutine = Run(ONCE_STATE(AnimationID::ITEM_MISSILE_HIT));
        break;
    case StateAnim::TIME_BASED:
    case StateAnim::END:
        break;
    }
}

engine::Routine YxCharacterAnimation::ONCE_STATE(AnimationID id)
{
    PlayCheck(id);
    co_await engine::Seconds(GetAnimationLength(id));
    ChangeState(StateAnim::NONE, nullptr);
}

engine::Routine YxCharacterAnimation::LOOP_STATE(AnimationID id)
{
    PlayCheck(id);
    // Clears a request that Quit left behind in an earlier state, which would end this loop at
    // once. PlayCheck comes before the wait because it sets m_CurrentID, from which the time limit
    // is looked up.
    m_QuitLoop = false;
    co_await engine::Until([this] { return m_QuitLoop; },
                           SecondsOfLoop(m_CurrentID, *m_ScriptVehicle));
    ChangeState(StateAnim::NONE, nullptr);
}

// If another device drives the car, the clip that it reports takes precedence.
engine::Routine YxCharacterAnimation::DRIVING_STATE()
{
    while (m_ScriptVehicle)
    {
        // A received clip is left alone while it is both current and playing. Once it has ended,
        // the steering chooses the clip again, so the driver keeps moving between reports.
        if (m_ScriptVehicle->IsLocalSimulate() || m_CurrentID != m_ReceivedID ||
            !IsPlaying(m_ReceivedID))
            PlayCheck(ChooseDrivingClip(*m_ScriptVehicle));
        co_await engine::NextFrame();
    }
}

engine::Routine YxCharacterAnimation::HAMMER_HIT_STATE()
{
    using enum AnimationID;
    static constexpr AnimationID HammerHitClips[] = {ITEM_HAMMER_HIT1, ITEM_HAMMER_HIT2,
                                                     ITEM_HAMMER_HIT3};
    for (const AnimationID id : HammerHitClips)
    {
        PlayCheck(id);
        // Each clip gets its full length before the next one starts: lengths of 0.4, 1 and 0.6
        // seconds return the driver to driving after about 2 seconds.
        co_await engine::Seconds(GetAnimationLength(id));
    }
    ChangeState(StateAnim::NONE, nullptr);
}
}    // namespace game
