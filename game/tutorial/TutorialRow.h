// The meaning of the numbers and strings in a row of "cs_tutorialTable".
#pragma once

#include "game/data/tables/YxCSVTutorilaInfo.h"

#include <stdexcept>

namespace game
{
enum class eTutorialType : int32_t
{
    None,
    Touch,          // calls the row's function, if any, then waits for a click or press on targets
    Explanation,    // shows a dialog, with optional targets to look at
    Wait,           // waits for `Value` real seconds
    Trigger,        // waits for a TutorialTrigger, then runs a step of the type in `Value`
    CallFunction,
    WaitCheckingEvent,    // waits for an event from the game, then calls the row's function, if any
    DisabelButton         // disables controls until the step whose TID is `Value`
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

// Thrown, with the reason, if a row can't be carried out. The tutorial continues with the next row.
// Rows can fail because tables are downloaded and races can end early.
struct RowFailure : std::runtime_error
{
    using runtime_error::runtime_error;
};
}    // namespace game
