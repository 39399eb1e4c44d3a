// A strip of markers for rivals close behind, each on the side where the rival would pass.
#pragma once

#include "game/hud/rivals/WorldOverlay.h"

namespace game
{
class YxIngameUIRearNotificationInfo;
class YxVehicleBase;

class YxIngameUIRearNotification : public WorldOverlay
{
    COMPONENT(YxIngameUIRearNotification, WorldOverlay)

public:
    // If false, the markers stop updating.
    void SetActiveUI(bool isRunning) { is_show_rear_noti_ = isRunning; }

    bool _is_first_only = false;    // only shows a marker for the nearest rival
    // A marker appears when the rival is closer than _show_distance, and disappears when the rival
    // is farther away than _hide_distance. Both are in metres along the road.
    float _show_distance = 0;
    float _hide_distance = 0;

protected:
    void OnStart() override { SetAnotherVehicles(); }
    void LateFrame(float seconds) override;

private:
    static constexpr float DistanceIfNotBehind = 1000;

    struct RearNotificationInfo
    {
        engine::Handle<YxVehicleBase> vehicle_;
        engine::Handle<YxIngameUIRearNotificationInfo> noti_info_;
        float distance_to_local = DistanceIfNotBehind;
    };

    void SetAnotherVehicles();
    void SearchTarget();
    void ShowRearNotification(const RearNotificationInfo& rival, bool mayShow) const;
    // The marker's position, in UI units from the centre of the strip.
    float MarkerX(const RearNotificationInfo& rival, const engine::Camera& camera) const;

    engine::Handle<YxIngameUIRearNotificationInfo> m_Marker;    // only used as a template

    bool is_show_rear_noti_ = false;
    engine::Handle<YxVehicleBase> LocalVehicle;
    std::vector<RearNotificationInfo> rear_noti_info_list_;    // nearest first
};
}    // namespace game
