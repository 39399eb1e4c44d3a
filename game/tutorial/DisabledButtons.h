// Controls that a step has switched off and greyed, until a later one.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "engine/widget/touch/TouchArea.h"
#include "game/tutorial/TutorialRow.h"

namespace game
{
class DisabledButtons
{
public:
    void Disable(const Names& paths, int32_t activeTID);    // all of them, or it fails the row
    void CheckingDisableButton(int32_t tid);    // brings back those that waited for this step
    void EnableAll();

private:
    struct DisableButtonBackupData
    {
        engine::Handle<engine::TouchArea> Collider;
        engine::Handle<engine::Sprite> Sprite;    // may be none
        engine::Colour TintColor;
        int32_t ActiveTID = 0;
    };

    std::vector<DisableButtonBackupData> _disableButtonBackupList;
};
}    // namespace game
