#include "game/hud/rivals/YxIngameUIRearNotification.h"

#include "engine/render/Camera.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/hud/rivals/YxIngameUIRearNotificationInfo.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUIRearNotification, m_Marker, _is_first_only, _show_distance, _hide_distance)
REQUIRED(YxIngameUIRearNotification, m_Marker)

void YxIngameUIRearNotification::SetAnotherVehicles()
{
    LocalVehicle = YxGameGlobals::m_ScriptVL;
    if (!LocalVehicle)
        return;
    const YxGM& master = *YxGameGlobals::m_ScriptGM;
    for (const engine::Handle<YxVehicleBase>& car : master.Vehicles())
    {
        if (car == LocalVehicle || master.IsSameTeam(*car, *LocalVehicle))
            continue;
        auto& marker = *engine::Instantiate(&m_Marker->Object(), &Object())
                            ->Get<YxIngameUIRearNotificationInfo>();
        marker.SetProfile(car->m_AvatarTopID);
        marker.SetTeamColor(car->m_Team);
        marker.Object().SetActive(false);
        rear_noti_info_list_.push_back({car, marker});
    }
}

// Draws the markers of nearer rivals over those of farther ones.
void YxIngameUIRearNotification::LateFrame(float)
{
    const engine::Camera* const camera = engine::Camera::Main();
    if (!is_show_rear_noti_ || !LocalVehicle || !camera)
        return;
    SearchTarget();
    int depth = m_Marker->panel->Depth();
    for (const RearNotificationInfo& rival : rear_noti_info_list_)
    {
        ShowRearNotification(rival, !_is_first_only || &rival == &rear_noti_info_list_.front());
        rival.noti_info_->panel->SetDepth(depth--);
        if (rival.noti_info_->Object().IsActive())
            rival.noti_info_->Object().SetLocalPosition({MarkerX(rival, *camera), 0, 0});
    }
}

// Rivals who have finished never count as behind the local car.
void YxIngameUIRearNotification::SearchTarget()
{
    const float ownDistance = LocalVehicle->m_Progress->m_DistanceToGoal;
    for (RearNotificationInfo& rival : rear_noti_info_list_)
    {
        const bool isRacing = rival.vehicle_ && !rival.vehicle_->m_Progress->m_IsGoal;
        const float gap = isRacing ? rival.vehicle_->m_Progress->m_DistanceToGoal - ownDistance : 0;
        rival.distance_to_local =
            gap > 0 ? std::min(gap, DistanceIfNotBehind) : DistanceIfNotBehind;
    }
    std::ranges::stable_sort(rear_noti_info_list_, {}, &RearNotificationInfo::distance_to_local);
}

// Shows or hides the rival's marker. The marker keeps its state while the gap is between
// _show_distance and _hide_distance.
void YxIngameUIRearNotification::ShowRearNotification(const RearNotificationInfo& rival,
                                                      bool mayShow) const
{
    engine::SceneObject& marker = rival.noti_info_->Object();
    const float gap = rival.distance_to_local;
    const bool isNear = marker.IsActive() ? gap <= _hide_distance : gap < _show_distance;
    marker.SetActive(mayShow && gap < DistanceIfNotBehind && isNear);
    rival.noti_info_->SetDistance(gap);
}

// Returns the marker's x in UI units: that of the point where the rival would appear when driving
// beside the local car.
float YxIngameUIRearNotification::MarkerX(const RearNotificationInfo& rival,
                                          const engine::Camera& camera) const
{
    constexpr float MaxSideDistance = 20;    // metres
    constexpr float LeftMargin = 52;
    constexpr float RightMargin = 68;
    const engine::SceneObject& own = LocalVehicle->Object();
    float sideOffset = own.PointToLocal(rival.vehicle_->BodyPosition()).x;
    if (!_is_first_only)
        sideOffset = engine::Clamp(sideOffset, -MaxSideDistance, MaxSideDistance);
    const glm::vec3 beside =
        ScreenPositionOf(camera, DrawnPosition(own) + own.RightDirection() * sideOffset);
    // In a drift, this point may be behind the camera, where left and right are swapped.
    const float screenX = beside.z > 0 ? beside.x : std::copysign(HalfScreenSize().x, sideOffset);
    return engine::Clamp(screenX, LeftMargin - HalfScreenSize().x,
                         HalfScreenSize().x - RightMargin);
}
}    // namespace game
