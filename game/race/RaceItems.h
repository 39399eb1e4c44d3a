// Items and skills in a race: the item pool, the track's item boxes, the drivers' skills.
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
    // Adds the skills of the car's driver and parts.
    static void ApplyConsumeItemInfo(YxVehicleBase& car);
    void SetUpDriverSkills();    // call once all cars exist
    engine::Routine CoroutineShowUIPassiveIcon();
    void LetComputersUseSkills();
    static void ApplyLapBooster(const YxVehicleBase& car);

    // Makes the car in `fromSlot` use a skill on the car in `targetSlot`, as if another device had
    // reported it.
    static void TestSkillUse(YxVehicleBase* owner, int skillCode, int fromSlot, int targetSlot,
                             Packet_SkillUse::eRecievePass pass);
    void TutorilaUseskill(int skillCode, int fromSlot, int targetSlot,
                          Packet_SkillUse::eRecievePass pass) const;

    int m_ForcedItemCode = 0;    // if not 0, every box gives the item with this code

private:
    float UIPassiveIcon_Wait = 1;    // seconds
    float UIPassiveIcon_During = 1.5f;
};
}    // namespace game
