/*
 * Takes a splash from its creation to the end of the ink. Spawn fills in the pattern and hides it,
 * Begin makes it the car's current paint, and ACTIVATE_BEFORE_STATE waits for the moment of
 * impact. ACTIVATE_STATE then shows it and tells the car. The car's m_ListItemAffectedPaint names
 * the current splash, and decides which one may report the end.
 */
#include "game/patterns/paint/YxPatternPaint.h"

#include "game/context/RaceLayers.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/ItemEvents.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternPaint)
DESCRIBE(HbPatternPaintThrow)

YxPatternPaint* YxPatternPaint::Spawn(const Prefab& prefab, const YxItemBase& item,
                                      YxVehicleBase& target)
{
    auto* const paint = CreateAt<YxPatternPaint>(prefab, &target);
    if (!paint)
        return nullptr;
    paint->Info().m_ActiveDuration =
        paint->m_Upgrade ? PaintValues::m_PaintTimeUpgrade : PaintValues::m_PaintTime;
    paint->Info().m_EffectInfo = item.m_EffectInfo;
    paint->SetFromVehicle(item.FromVehicle());
    // Begin leaves at once if there is no target, so this must be set before it runs.
    paint->SetTargetVehicle(&target);
    // Keeps the splash out of sight until it lands. ACTIVATE_STATE puts the saved layers back.
    paint->m_ListLayerBackup = ChangeLayerWithBackupAll(paint->Object(), m_LayerHide);
    if (IsLocal(&target))
        ItemWarning.Send(paint->FromVehicleSlotNumber(), false, DqItemType::PAINT);
    return paint;
}

void YxPatternPaint::Begin()
{
    YxVehicleBase* const car = TargetVehicle();
    if (!car || !Needs(m_Animation, "ClipPlayer") || !NeedsClip(m_Animation->DefaultClip()))
        return Leave();
    ReplaceOlderPaint(*car);
    AttachToBody(Object(), car);
    Enter(State::ACTIVATE_BEFORE);
}

// Only the car's latest paint reports its end, because a report by an older one would wipe away the
// new ink.
void YxPatternPaint::ReplaceOlderPaint(YxVehicleBase& car)
{
    // The exchange happens before the stop, so the older splash no longer finds itself registered
    // when it ends, and stays silent.
    PatternRegister::Stop(std::exchange(car.m_Effects.m_ListItemAffectedPaint, this));
    OnEnd(
        [this, painted = engine::Handle(&car)]
        {
            if (!painted || painted->m_Effects.m_ListItemAffectedPaint.Id() != InstanceId())
                return;
            painted->m_Effects.m_ListItemAffectedPaint = nullptr;
            if (InRace(painted))
                painted->Notify(YxVehicleEvent::Type::ITEM_PAINT_CAMERA_PAINT_END);
        });
}

engine::Routine YxPatternPaint::ACTIVATE_BEFORE_STATE()
{
    co_await engine::Seconds(Info().m_ActiveTimes);
    // Paint has already skipped cars in a rush, but this one may have started its rush during the
    // wait.
    Enter(TargetVehicle()->IsInRush() ? State::DISAPEAR : State::ACTIVATE);
}

// Removes the ink when the car finishes.
void YxPatternPaint::Frame(float seconds)
{
    if (const YxVehicleBase* const car = TargetVehicle(); car && car->m_Progress->m_IsGoal)
        OnStop();
}

engine::Routine YxPatternPaint::ACTIVATE_STATE()
{
    using enum YxVehicleEvent::Type;
    TargetVehicle()->Notify(m_Upgrade ? ITEM_PAINT_PAINT_UPGRADE : ITEM_PAINT_PAINT);
    Hitting(*this, *TargetVehicle());
    if (IsLocal(FromVehicle()))
        SendSuccessItemMessage(DqItemType::PAINT);
    RestoreLayerWithBackup(m_ListLayerBackup);
    PSObjectActive(m_ArrayOptionalEffect, true);
    m_Animation->Play();
    co_await RaceSeconds(Info().m_ActiveDuration);
    Enter(State::DISAPEAR);
}

void HbPatternPaintThrow::EndRide()
{
    EnableRendererRecursive(Object(), false);
    YxPatternThrowBase::EndRide();
}
}    // namespace game
