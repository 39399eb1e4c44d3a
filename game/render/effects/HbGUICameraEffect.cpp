/*
 * Drives the paint particles and the demonstrating hand. StartEffect looks up the camera and the
 * particle system that the drawing methods use. StartTouchTime sets the two ends between which
 * MoveToFinger moves the hand; until then both are zero, so the hand is put at its parent's
 * origin.
 */
#include "game/render/effects/HbGUICameraEffect.h"

#include "engine/object/World.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(HbGUICameraEffect, oUIPaintExplain2, m_ParticlePaint, fDuratoin, StartEffect,
         StartTouchTime, EndTouchTime, DrawOnffEffect, DrawExplain, MoveToFinger, DrawStarEffectPos)

void HbGUICameraEffect::StartEffect()
{
    m_eState = State::END;
    _GUICamera = Get<engine::Camera>();
    // Stays null if no paint object is set; DrawOnffEffect and DrawStarEffectPos then do nothing.
    ParticlePaint = m_ParticlePaint ? m_ParticlePaint->Get<engine::ParticleSystem>() : nullptr;
}

void HbGUICameraEffect::StartTouchTime()
{
    YxLog::Nor("=======================================StartTouchTime============");
    EndPoint = {-30.04f, 100, 0};
    StartPoint = {30.04f, 100, 0};
    m_eState = State::TOUCH_MOVE_SCREEN;
    fBeginTouchTime = YxGameGlobals::GetRealTime();
}

void HbGUICameraEffect::DrawOnffEffect(bool on)
{
    if (ParticlePaint)
        ParticlePaint->SetEmitting(on);
}

void HbGUICameraEffect::MoveToFinger()
{
    const double now = engine::World::Get().Time().GameTime();
    const float progress = float(now - StartTime) / fDuratoin / 5;
    if (oUIPaintExplain2)
        oUIPaintExplain2->SetLocalPosition(engine::Lerp(StartPoint, EndPoint, progress));
    if (progress >= fDuratoin)
    {
        StartTime = now;
        // Exchanging the ends sends the hand back the way it came.
        std::swap(StartPoint, EndPoint);
    }
}

void HbGUICameraEffect::DrawStarEffectPos(float x, float y, float z)
{
    if (!_GUICamera || !ParticlePaint)
        return;
    // Only x and y of the converted point are used; the paint keeps its own depth.
    const glm::vec3 ScreenPos = _GUICamera->ScreenToWorld({x, y, 0.5f});
    engine::SceneObject& paint = ParticlePaint->Object();
    paint.SetPosition({ScreenPos.x, ScreenPos.y, paint.Position().z});
}
}    // namespace game
