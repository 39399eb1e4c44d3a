// A balloon tied to the back of its user's car. It may stop one hammer.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class YxPatternBallon : public YxPatternItemBase
{
    COMPONENT(YxPatternBallon, YxPatternItemBase)

public:
    // `chance`, from 0 to 1, is the probability that the balloon blocks a hammer. It is ignored if
    // `outcomes` isn't empty; see SetSeed.
    static YxPatternBallon* Spawn(const Prefab& prefab, YxVehicleBase* car, float seconds,
                                  float chance, std::span<const float> outcomes);

    bool CheckGuard(int roll, float destroyDelay) override;
    void Guard(float destroyDelay);    // makes the balloon pop after this many seconds
    void LocationRenewal(int index, int count) override;

    // Sets one outcome per hammer; after the last, the first is used again. 0 lets the hammer
    // through.
    void SetSeed(std::span<const float> outcomes) override;
    bool GetCurrentSeed() const;    // true if the next outcome from SetSeed blocks the hammer
    float GetBallonPercent() const { return m_BallonPercent; }

protected:
    void Begin() override;
    engine::Routine ACTIVATE_STATE() override;
    engine::Routine DISAPEAR_STATE() override;

private:
    void Untie();

    // --- authored ---
    std::string m_AnimStart;
    std::string m_AnimIdle;
    std::string m_AnimBoom;
    std::string m_AnimEnd;
    glm::vec3 InitLocalPos{0, 0.8f, -0.6f};
    float m_EffectTime = 3.36f;    // seconds from the last clip's start to the balloon's removal
    engine::Handle<engine::SceneObject> m_BoomEffect;

    float m_BallonPercent = 0;
    std::vector<float> m_Seed;
    size_t m_SeedCount = 0;    // how many values of m_Seed have been used
    bool m_ActiveGuard = false;
    float c_DestroyDelay = 1;    // seconds
    engine::Handle<YxVehicleBase> m_TiedCar;
};
}    // namespace game
