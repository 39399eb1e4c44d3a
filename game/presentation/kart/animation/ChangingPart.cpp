/*
 * Fades a part between its base shape and its other shape. Boost events and the show-off in
 * PlayOnce both go through EVENT_ANIM_PART_BOOST_ACTIVATE, which replaces the running change with
 * a new one. Activate sets m_OnAnimation at its end, and PlayOnce waits for that before it changes
 * the part back. OnCreate has to come before OnEnable, because it decides whether the part
 * subscribes at all.
 */
#include "game/presentation/kart/animation/ChangingPart.h"

namespace game
{
DESCRIBE(ChangingPart, PlayOnce)
DESCRIBE(YxVehiclePartAnimBody)
DESCRIBE(YxVehiclePartAnimWing)

namespace
{
constexpr const char* m_ConstAnimBaseIdle = "Base";
constexpr const char* m_ConstAnimChangeStart = "ChangeStart";
constexpr const char* m_ConstAnimChangeIdle = "ChangeIdle";
constexpr const char* m_ConstAnimChangeBack = "ChangeBack";
constexpr const char* m_ConstAnimBaseIdleLoop = "Idle";
constexpr float ShapeFadeSeconds = 0.1f;
}    // namespace

void ChangingPart::OnCreate()
{
    m_Animation = Get<engine::ClipPlayer>();
    if (!m_Animation)
        return;
    m_IsAnimPart = std::ranges::all_of(std::array{m_ConstAnimBaseIdle, m_ConstAnimChangeStart,
                                                  m_ConstAnimChangeIdle, m_ConstAnimChangeBack},
                                       [this](const char* clip) { return m_Animation->Has(clip); });
    m_Animation->SetPlaysAutomatically(false);
}

void ChangingPart::OnEnable()
{
    if (!m_IsAnimPart)
        return;
    MovePartsForBoost.Subscribe(*this, &ChangingPart::EVENT_ANIM_PART_BOOST_ACTIVATE);
    m_PlayEvent.Subscribe(*this, &ChangingPart::ChangeOnce);
    m_Animation->Play(m_ConstAnimBaseIdle);
}

void ChangingPart::OnDisable()
{
    if (!m_IsAnimPart)
        return;
    MovePartsForBoost.Unsubscribe(*this);
    m_PlayEvent.Unsubscribe(*this);
}

void ChangingPart::EVENT_ANIM_PART_BOOST_ACTIVATE(bool isActive,
                                                  engine::Handle<engine::SceneObject> car)
{
    // The event names one car, and parts of other cars must not react to it.
    if (!m_ObjectRoot || car != m_ObjectRoot)
        return;
    // Cleared before the new routine starts, so that PlayOnce waits for this change and doesn't
    // see the end of an earlier one.
    m_OnAnimation = false;
    m_ChangeRoutine.Stop();
    m_ChangeRoutine = Run(isActive ? Activate() : Deactivate());
}

engine::Routine ChangingPart::Activate()
{
    m_Animation->CrossFade(m_ConstAnimChangeStart, ShapeFadeSeconds);
    // Wakes 0.1 seconds before the clip ends, so that the next fade overlaps its tail: a clip of 1
    // second gives a wait of 0.9.
    co_await engine::Seconds(m_Animation->Length(m_ConstAnimChangeStart) - ShapeFadeSeconds);
    m_Animation->CrossFade(m_ConstAnimChangeIdle, ShapeFadeSeconds);
    m_OnAnimation = true;
}

engine::Routine ChangingPart::Deactivate()
{
    // A part that is already in its base shape has nothing to change back from.
    if (!m_Animation->IsPlaying(m_ConstAnimBaseIdle))
        m_Animation->CrossFade(m_ConstAnimChangeBack, ShapeFadeSeconds);
    co_await engine::Seconds(m_Animation->Length(m_ConstAnimChangeBack) - ShapeFadeSeconds);
    m_Animation->CrossFade(m_ConstAnimBaseIdle, ShapeFadeSeconds);
}

void ChangingPart::ChangeOnce()
{
    // Without a car, the call in PlayOnce would return early, and nothing would set the flag it
    // then waits for.
    if (!m_ObjectRoot)
        return;
    Stop(&ChangingPart::PlayOnce);
    Start(&ChangingPart::PlayOnce);
}

engine::Routine ChangingPart::PlayOnce()
{
    co_await engine::Seconds(0.25f);
    EVENT_ANIM_PART_BOOST_ACTIVATE(true, m_ObjectRoot);
    co_await engine::Until([this] { return m_OnAnimation; });
    co_await engine::Seconds(1);
    EVENT_ANIM_PART_BOOST_ACTIVATE(false, m_ObjectRoot);
}

void YxVehiclePartAnimWing::OnCreate()
{
    ChangingPart::OnCreate();
    m_IsIdleLoopAnimPart = m_Animation && m_Animation->Has(m_ConstAnimBaseIdleLoop);
    // The idle loop wins even if all four shape clips exist. With m_IsAnimPart false, OnEnable
    // neither subscribes nor plays "Base" over the loop.
    m_IsAnimPart = m_IsAnimPart && !m_IsIdleLoopAnimPart;
}

void YxVehiclePartAnimWing::Frame(float seconds)
{
    if (m_IsIdleLoopAnimPart && !m_Animation->IsPlaying(m_ConstAnimBaseIdleLoop))
        m_Animation->Play(m_ConstAnimBaseIdleLoop);
}
}    // namespace game
