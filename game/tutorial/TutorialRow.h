// What the numbers and texts of a row of "cs_tutorialTable" mean.
#pragma once

#include "game/data/tables/YxCSVTutorilaInfo.h"

#include <stdexcept>

namespace game
{
enum class eTutorialType : int32_t
{
    None,
    Touch,          // perhaps a function; then the player must click or press the targets
    Explanation,    // a dialog, and perhaps targets to look at
    Wait,           // `Value` real seconds
    Trigger,        // for a place on the track; then the kind that `Value` names
    CallFunction,
    WaitCheckingEvent,    // for the game's report; then perhaps a function
    DisabelButton         // until the step whose TID is `Value`
};

enum class eTouchType : int32_t
{
    None,
    Click,
    Press
};

using TutorialRow = TutorialTableData;
using Names = std::vector<std::string>;

inline bool IsNone(std::string_view cell)
{
    return cell.empty() || cell.find("null") != cell.npos;
}
inline bool IsNone(const Names& cell)
{
    return cell.empty() || IsNone(cell.front());
}

// Tables can be downloaded, and races can end early: a row that can't be carried out says why, and
// the runner goes on with the next.
struct RowFailure : std::runtime_error
{
    using runtime_error::runtime_error;
};
}    // namespace game
