// Simulates two thumbs that drive the player's car, with any layout of the on-screen buttons: they
// steer, drift, use the moment booster, and reset a stuck car. Nitro, items and skills are left to
// the script that uses this helper. The thumbs are fingers 8 and 9.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class YxVehicleBase;

// What a fairly good driver would press now.
struct DrivingAdvice
{
    explicit DrivingAdvice(const YxVehicleBase& car);

    bool steersLeft = false;
    bool steersRight = false;
    bool beginsDrift = false;
    bool takesMomentBooster = false;
    bool hasRoomToBoost = false;
};

class Thumbs : public engine::Component
{
    COMPONENT(Thumbs, engine::Component)

protected:
    void Frame(float seconds) override;
    void OnDestroy() override { LiftThumbs(); }

private:
    struct Thumb
    {
        int finger;
        std::string button = {};    // the touched button; empty while the thumb is lifted

        void MoveToButton(const std::string& other);
        void Tap(const std::string& other) { MoveToButton(button.empty() ? other : ""); }
    };

    void LiftThumbs();

    Thumb m_SteeringThumb{8};
    Thumb m_TappingThumb{9};
    float m_SecondsStuck = 0;
};
}    // namespace game
