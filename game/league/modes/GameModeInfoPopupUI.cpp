/*
 * Fills the rows of the popup from three lists that are matched by index: a mode, its title label
 * and its description label.
 */
#include "game/league/modes/GameModeInfoPopupUI.h"

#include "engine/widget/control/Button.h"
#include "game/core/text/UtilEnum.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(GameModeInfoPopupUI, closeButton, gameModeList, gameModeTitleLabels, gameModeDescLabels)
REQUIRED(GameModeInfoPopupUI, closeButton)

void GameModeInfoPopupUI::Initialize(const BasePopupInfo*)
{
    for (size_t row = 0; row < RowCount(); ++row)
    {
        const eGameMode mode = gameModeList[row];
        gameModeTitleLabels[row]->SetText(UtilEnum::GetString(mode));
        gameModeDescLabels[row]->SetText("Msg_GameModeDesc_" + engine::EnumName(mode));
    }
    closeButton->m_OnClick.Set({this, &GameModeInfoPopupUI::DestroyUI});
}

size_t GameModeInfoPopupUI::RowCount() const
{
    // The shortest list decides, which keeps the index valid in all three. With 4 modes, 4 titles
    // and 3 descriptions, 3 rows are filled.
    return std::min({gameModeList.size(), gameModeTitleLabels.size(), gameModeDescLabels.size()});
}

void GameModeInfoPopupUI::CheckContent(engine::FieldReader& file) const
{
    Super::CheckContent(file);
    // Surplus labels aren't reported. Initialize leaves their text alone.
    if (RowCount() < gameModeList.size())
        file.ReportProblem("gameModeList has more modes than labels, the last ones are left out");
}
}    // namespace game
