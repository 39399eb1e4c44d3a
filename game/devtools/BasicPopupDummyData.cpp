/*
 * Builds the popup's info from the two described fields; whatever else it holds keeps its default.
 */
#include "game/devtools/BasicPopupDummyData.h"

namespace game
{
DESCRIBE(BasicPopupDummyData, buttonLayout, mainText)

BasicPopupUI::PopupInfo BasicPopupDummyData::GetDummyPopupInfo()
{
    BasicPopupUI::PopupInfo info;
    info.buttonLayout = buttonLayout;
    info.mainText = mainText;
    return info;
}
}    // namespace game
