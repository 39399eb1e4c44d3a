// Controls that a tutorial step has disabled and greyed out until a later step.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "engine/widget/touch/TouchArea.h"
#include "game/tutorial/TutorialRow.h"

namespace game
{
class DisabledButtons
{
public:
    // Throws RowFailure if a control is missing.
    void Disable(const Names& paths, int32_t untilTID);
    // Call this when step `tid` is reached. Enables the controls that were disabled until then.
    void CheckingDisableButton(int32_t tid);
    void EnableAll();

private:
    struct DisableButtonBackupData
    {
        engine::Handle<engine::TouchArea> Collider;
        engine::Handle<engine::Sprite> Sprite;    // can be null
        engine::Colour TintColor;
        int32_t ActiveTID = 0;
    };

    std::vector<DisableButtonBackupData> _disableButtonBackupList;
};
}    // namespace game
