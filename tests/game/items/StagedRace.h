// A team race on the default track with the game's own items, in which the test positions the cars.
// There are no item boxes, and the drivers have no skills. Even slots are blue, with the player in
// slot 0; odd ones are red.
#pragma once

#include "game/items/YxItemPool.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/patterns/YxPatternItemBase.h"
#include "tests/game/items/RaceWatch.h"
#include "tests/game/race/RaceFixture.h"

// Codes in the table "cs_Skill".
enum Item : int
{
    Banana = 1,
    Hammer,
    GoldenBomb,
    IceBall,
    Guard,
    Nitro,
    Missile,
    Paint,
    Thunder,
    Ufo,
    GoldenUfo,
    Balloon,
    Warp,
    Turtle,
    Magnet = 16,
    Remover,
    Seal,
    GodShield,
    Dragon,
    Cloud = 22,
    LubuRush,
    PigShield,
    TeamShield = 26,
    SkullCurse,
    SkullBomb,
    SpikeMissile,
    Daqiao,
    MagnetRush = 44
};

class StagedRace : public RaceFixture
{
protected:
    using Car = game::YxVehicleBase;
    using Event = game::YxVehicleEvent::Type;
    using TargetResponse = game::Packet_SkillUse::eRecievePass;

    void SetUp() override { Restart(); }
    void Restart();    // starts a race with slots 0 to 3 and waits until the start boosts end

    Car& Slot(int slot) { return RaceFixture::Car(slot); }
    Car& Player() { return Slot(0); }
    Car& Rival() { return Slot(1); }
    Car& Teammate() { return Slot(2); }

    // Puts the car on the road at full speed, this many metres into the lap.
    void Put(Car& car, float metres, float metresRight = 0);
    // Removes the cars in these slots from the race.
    void RemoveFromRace(std::initializer_list<int> slots);
    float DistanceDriven(const Car& car) const;    // including completed laps

    // Uses an item as if another device had reported the use, with the targets and their response
    // already decided.
    void Fire(int code, Car& user, std::vector<Car*> targets,
              TargetResponse answer = TargetResponse::None);
    void FireAtSelf(int code, Car& user) { Fire(code, user, {&user}); }

    void Run(float seconds) { m_World.RunSeconds(seconds); }
    bool RunUntil(const std::function<bool()>& isDone, float maxSeconds = 10);
    using RaceFixture::RunUntil;
    void Pause(float seconds);
    void ExpectEffectsToEnd();

    template <class T = game::YxPatternItemBase> T* Find() { return m_World.FindComponent<T>(); }

    std::optional<RaceWatch> m_Watch;
};
