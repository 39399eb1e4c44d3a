// Chests of ten made-up kinds, in the place of those that the player has.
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

        eGameMode GameMode = eGameMode::SPEED;    // all others lie on the items' shelf
        std::string unlockTime;
    };

    void Initialize() override;

private:
    std::vector<ChestDummyData> chestList;    // read until one shelf is full
};
}    // namespace game
