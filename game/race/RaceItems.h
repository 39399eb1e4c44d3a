// The race master's part in items and skills: their pool, the track's boxes, the drivers' skills.
#pragma once

#include "game/context/Packet_SkillUse.h"
#include "game/race/RaceTopic.h"

namespace game
{
class YxVehicleBase;

class RaceItems : public RaceTopic
{
    GROUP(RaceItems)

public:
    using RaceTopic::RaceTopic;

    // --- in the order of a race ---
    void CreateItemPool();
    void CreateSkillBox(const std::string& track);
    static void ApplyConsumeItemInfo(YxVehicleBase& car);    // its driver's and its parts' skills
    void HandOutSkills();                                    // when all cars are there
    engine::Routine CoroutineShowUIPassiveIcon();
    void LetComputersUseSkills();
    static void ApplyLapBooster(const YxVehicleBase& car);

    // Strikes the car of one slot in the name of another, as if the use had been received.
    static void TestSkillUse(YxVehicleBase* owner, int skillCode, int fromSlot, int targetSlot,
                             Packet_SkillUse::eRecievePass pass);
    void TutorilaUseskill(int skillCode, int fromSlot, int targetSlot,
                          Packet_SkillUse::eRecievePass pass) const;

    int m_OnlyItem = 0;    // see YxItemPool

private:
    float UIPassiveIcon_Wait = 1;    // seconds
    float UIPassiveIcon_During = 1.5f;
};
}    // namespace game
