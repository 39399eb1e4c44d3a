// The loading screen over the lobby, shown in each of its styles in turn.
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
