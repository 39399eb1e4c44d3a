// Bananas on the road, and the stun of a car that slips on one.
#pragma once

#include "game/patterns/families/HitOnCar.h"
#include "game/patterns/families/RoadTrap.h"

namespace game
{
class BananaPeel : public RoadTrap
{
    COMPONENT(BananaPeel, RoadTrap)

protected:
    template <class T>
    static T* SpawnAt(const Prefab& prefab, YxVehicleBase* user, const glm::vec3& ground,
                      const glm::vec3& normal)
    {
        T* const banana = Create<T>(prefab, ground, engine::FromToRotation(engine::Up, normal));
        if (banana)
            banana->SetFromVehicle(user);
        return banana;
    }

    engine::Routine ACTIVATE_STATE() override;
    YxVehicleEvent::Type HitAnimationEvent() const override
    {
        return YxVehicleEvent::Type::ITEM_ANI_BANANA_HIT1;
    }

    virtual bool IsUpgraded() const { return false; }
    void TripTarget();

    std::string m_AnimWait = "BananaIdleB1";
};

// The banana that the item drops. It waits for a car to drive into it, and spares the user's team.
class YxPatternBanana_Throw : public BananaPeel
{
    COMPONENT(YxPatternBanana_Throw, BananaPeel)

public:
    static YxPatternBanana_Throw* SpawnFall(const Prefab& prefab, YxVehicleBase* user,
                                            const glm::vec3& ground, const glm::vec3& normal);

protected:
    void Begin() override;
    engine::Routine THROW_STATE() override;
    engine::Routine WAIT_STATE() override;
    Exemptions HitExemptions() const override { return {.mates = true}; }
    void Spring(YxVehicleBase& car) override;

private:
    std::string m_AnimFall = "BananaFallB1";
};

// A banana that can be part of a track, though no track has one. It starts in the state stored in
// its template, and disappears after a while.
class YxPatternBanana_Hit : public BananaPeel
{
    COMPONENT(YxPatternBanana_Hit, BananaPeel)

protected:
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    engine::Routine WAIT_STATE() override;
    void Spring(YxVehicleBase& car) override;

private:
    float m_LifeTime = 60;    // seconds
};

// Like YxPatternBanana_Hit, but guarded cars leave it on the road. If spawned by SpawnFall, it is
// invisible. No item creates it.
class YxPatternBananaUpgrade : public YxPatternBanana_Hit
{
    COMPONENT(YxPatternBananaUpgrade, YxPatternBanana_Hit)

public:
    static YxPatternBananaUpgrade* SpawnFall(const Prefab& prefab, YxVehicleBase* user,
                                             const glm::vec3& ground, const glm::vec3& normal);

protected:
    void Begin() override { Enter(m_StateStart); }
    engine::Routine ACTIVATE_BEFORE_STATE() override;
    Exemptions HitExemptions() const override { return {.guarded = true}; }
    bool IsUpgraded() const override { return true; }

private:
    State m_StateStart = State::NONE;
};

// Shows the stun. The slowdown comes from the banana's table row, and the spin from an animation.
class YxPatternBananaStun : public HitOnCar
{
    COMPONENT(YxPatternBananaStun, HitOnCar)

public:
    static YxPatternBananaStun* Spawn(const Prefab& prefab, YxVehicleBase* car,
                                      const ItemPattern* banana);

protected:
    engine::Routine DISAPEAR_STATE() override;
};
}    // namespace game
