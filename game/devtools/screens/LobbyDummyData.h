// The loading screen, which lies over the lobby in each of its looks by turns.
#pragma once

#include "game/devtools/screens/BaseDummyData.h"

namespace game
{
class LoadingDummyData : public BaseDummyData
{
    COMPONENT(LoadingDummyData, BaseDummyData)

protected:
    void SetUpMenu(MenuUI& menu) override;

private:
    float secondsEach = 2;
};
}    // namespace game
