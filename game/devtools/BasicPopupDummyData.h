/*
 * Holds the sample values for a basic popup, an OK button layout unless changed and a main text,
 * and hands them over as popup info.
 */
#pragma once

#include "game/devtools/screens/BaseDummyData.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
class BasicPopupDummyData : public BasePopupDummyData<BasicPopupUI::PopupInfo>
{
    COMPONENT(BasicPopupDummyData, BasePopupDummyData)

public:
    BasicPopupUI::PopupInfo GetDummyPopupInfo() override;

private:
    PopupUI::ButtonLayout buttonLayout = PopupUI::ButtonLayout::OK;
    std::string mainText;
};
}    // namespace game
