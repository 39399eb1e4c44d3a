// Chests of ten made-up types, which replace the player's own.
#pragma once

#include "game/context/GameMode.h"
#include "game/devtools/screens/BaseDummyData.h"

namespace game
{
class ChestMenuUIDummyData : public BaseDummyData
{
    COMPONENT(ChestMenuUIDummyData, BaseDummyData)

public:
    struct ChestDummyData
    {
        RECORD(ChestDummyData)

        eGameMode GameMode = eGameMode::SPEED;    // any other mode counts as ITEMTEAM
        std::string unlockTime;
    };

    void Initialize() override;

private:
    // Once all chest slots of one game mode are full, the rest of the list is ignored.
    std::vector<ChestDummyData> chestList;
};
}    // namespace game
