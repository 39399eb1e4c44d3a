// A speed pad whose strength changes every few seconds. A panel and coloured effects show the
// current strength.
//
// In scenes, set m_Timing to ON_COLLIDE_EXIT. Otherwise, each car that drives over the pad restarts
// the pad's clips.
#pragma once

#include "game/triggers/YxTrigger.h"
#include "game/vehicle/Boost.h"

namespace engine
{
class Texture;
}

namespace game
{
struct tagCarPartsInfo;

class YxTriggerRandomSpeedUp : public YxTrigger
{
    COMPONENT(YxTriggerRandomSpeedUp, YxTrigger)

public:
    // Sets the strength of all random pads from the local player's kart.
    static void TuneFor(const tagCarPartsInfo& body);

    int CurrentIndex() const { return m_CurrentIndex; }    // the pad's level, from 0

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnContactBegin(const engine::Contact& contact) override;

private:
    engine::Routine CoroutineChange();
    int GetNextIndex() const;
    void ShowColour();
    void Boost(YxVehicleBase& car, float bonus) const;
    float CheckDistance(const YxVehicleBase& car) const;

    static constexpr int Levels = 3;
    struct Tuning
    {
        float speed = 0;                        // km/h
        float accel = 0;                        // km/h per second
        float distance = 0;                     // minimum metres behind the leader for extra speed
        std::array<float, 3> bonusFactors{};    // extra speed as a fraction, by the pad's level
    };
    static const std::array<Tuning, Levels> DefaultTuning;
    static std::array<Tuning, Levels> s_Tuning;

    std::array<std::string, 3> m_AnimationName;    // start, idle, end
    // Path of the object that must be on screen for the clips to play.
    std::string m_strBoostZoneInFrame = "BoostZoneInFrame";
    bool m_IsDirectional = false;
    float m_ChangeTime = 5;    // seconds per level
    bool m_IsRandomChange = false;
    std::vector<int> m_ArrayRandomRate;    // probability of each level, in percent
    std::vector<engine::Handle<engine::Renderer>> m_ArrayPanelRenderer;
    std::vector<std::shared_ptr<engine::Texture>> m_ArrayPanelTexture;
    std::vector<engine::Handle<engine::Renderer>> m_ArrayEffectRenderer;
    std::vector<engine::Colour> m_ArrayEffectColor;
    // Maps each level of the pad to the level of the car's boost.
    std::vector<int> m_ArrayBoostEffectIndex{1, 2, 3};
    std::array<float, 3> m_DurationTime{1, 1, 1};
    int m_CurrentIndex = 0;
};
}    // namespace game
