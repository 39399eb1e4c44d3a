/*
 * Pairs each target that arrives through MarkerTarget with the next unused marker, then moves the
 * paired markers after the camera every frame. Entries are only ever added, so an entry's place in
 * the list is also its marker's place in the array.
 */
#include "game/hud/rivals/YxIngameUI3DTo2D.h"

#include "engine/render/Camera.h"
#include "game/hud/HudEvents.h"

namespace game
{
DESCRIBE(YxIngameUI3DTo2D, m_arrTrasSprite)

// Subscribes here, because a target may be sent before OnStart.
void YxIngameUI3DTo2D::OnCreate()
{
    MarkerTarget.Subscribe(*this, &YxIngameUI3DTo2D::Event_NavUISetTarget);
    for (const engine::Handle<engine::SceneObject>& marker : m_arrTrasSprite)
        marker->SetActive(false);
}

void YxIngameUI3DTo2D::OnDestroy()
{
    MarkerTarget.Unsubscribe(*this);
}

void YxIngameUI3DTo2D::Event_NavUISetTarget(engine::SceneObject* target)
{
    if (!target)
        return;
    if (m_ListUIInfo.size() == m_arrTrasSprite.size())
        return engine::Warn("all screen markers are in use, " + target->Name() + " gets none");
    // The size is read before the entry is added, so it is the index of the first unused marker.
    m_ListUIInfo.push_back({target, m_arrTrasSprite[m_ListUIInfo.size()]});
    m_ListUIInfo.back().m_TraUI->SetActive(true);
}

void YxIngameUI3DTo2D::LateFrame(float)
{
    constexpr float EdgeMargin = 64;
    // Fraction by which a marker approaches its target position every frame.
    constexpr float FollowRate = 0.4f;
    const engine::Camera* const camera = engine::Camera::Main();
    if (!camera)
        return;
    for (const auto& [target, marker] : m_ListUIInfo)
    {
        // A target that no longer exists hides its marker but keeps its entry.
        marker->SetActive(bool(target));
        if (!target)
            continue;
        const glm::vec2 half = HalfScreenSize();
        const glm::vec3 projected = ScreenPositionOf(*camera, DrawnPosition(*target));
        // Behind the camera the projection is mirrored, so x is negated and the marker goes to the
        // bottom edge.
        glm::vec2 screenPosition =
            projected.z < 0.1f ? glm::vec2(-projected.x, -half.y) : glm::vec2(projected);
        // Pulls a marker at or beyond an edge inside by the margin: with a half height of 360, y =
        // -360 becomes -296.
        for (const int axis : {0, 1})
            if (std::abs(screenPosition[axis]) >= half[axis])
                screenPosition[axis] = std::copysign(half[axis] - EdgeMargin, screenPosition[axis]);
        marker->SetLocalPosition(
            engine::Lerp(marker->LocalPosition(), {screenPosition, 0}, FollowRate));
    }
}
}    // namespace game
