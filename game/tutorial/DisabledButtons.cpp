/*
 * Takes touch controls out of use and gives them back later. Disabling adds a record per control
 * to a list, with the sprite's colour and the step at which it returns. Reaching that step, or
 * ending the run, restores the matching records and removes them.
 */
#include "game/tutorial/DisabledButtons.h"

#include "game/tutorial/TutorialTargets.h"

namespace game
{
void DisabledButtons::Disable(const Names& paths, int32_t untilTID)
{
    std::vector<engine::TouchArea*> areas;
    for (const std::string& path : paths)
        if (!areas.emplace_back(
                FindTarget(path).GetInSubtree<engine::TouchArea>(engine::Search::WithInactive)))
            throw RowFailure(path + " has no touch area");

    // Starts after all paths are resolved, so a missing control throws before anything has
    // changed.
    for (engine::TouchArea* const area : areas)
    {
        engine::Sprite* const sprite = area->Get<engine::Sprite>();
        _disableButtonBackupList.push_back(
            {area, sprite, sprite ? sprite->GetColour() : engine::Colour(), untilTID});
        area->SetEnabled(false);
        if (sprite)
            sprite->SetColour({0.5f, 0.5f, 0.5f, 1});
    }
}

// Restores the last control first, so that a control greyed out twice until the same step gets its
// original colour back.
void DisabledButtons::CheckingDisableButton(int32_t tid)
{
    for (size_t i = _disableButtonBackupList.size(); i-- > 0;)
    {
        const DisableButtonBackupData& record = _disableButtonBackupList[i];
        if (record.ActiveTID != tid)
            continue;
        if (record.Collider)
            record.Collider->SetEnabled(true);
        if (record.Sprite)
            record.Sprite->SetColour(record.TintColor);
        // Since the loop runs backwards, erasing shifts only records that were already visited.
        // `record` is invalid after this.
        _disableButtonBackupList.erase(_disableButtonBackupList.begin() + std::ptrdiff_t(i));
    }
}

void DisabledButtons::EnableAll()
{
    // The last record matches its own ID, so each pass removes at least one.
    while (!_disableButtonBackupList.empty())
        CheckingDisableButton(_disableButtonBackupList.back().ActiveTID);
}
}    // namespace game
