/*
 * Fills a message popup from a PopupInfo and reports which button closed it. OnCreate wires the
 * buttons; Initialize copies the settings into m_Info, from which the buttons and labels are set
 * up. A press goes to OnPressDefaultButtons, which registers the answer as a close listener and
 * then destroys the popup, so the caller hears of it once closing is complete.
 */
#include "game/ui/popups/BasicPopupUI.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/layout/Grid.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
namespace
{
// Narrows the cells and their buttons to fit the grid's own widget.
void FitIntoRow(engine::Grid& grid)
{
    const engine::Widget* const row = grid.Get<engine::Widget>();
    const std::vector<engine::SceneObject*> cells = grid.Cells();
    if (!row || cells.empty())
        return;
    // Three cells of 200 in a row of 500 get 500 / 3 = 166, so cells and buttons each lose 34 and
    // the gaps between buttons stay. Cells that fit are left alone, and narrowed ones are never
    // widened again.
    const int excessWidth = std::max(0, int(grid.m_CellSize.x) - row->Width() / int(cells.size()));
    grid.m_CellSize.x -= float(excessWidth);
    for (const engine::SceneObject* const cell : cells)
        if (engine::Widget* const button = cell->Get<engine::Widget>())
            button->SetWidth(button->Width() - excessWidth);
}
}    // namespace

DESCRIBE(BasicPopupUI, okButton, okLabel, cancelButton, cancelLabel, closeButton, closeLabel,
         titleLabel, descLabel, _grid)

void BasicPopupUI::OnCreate()
{
    Super::OnCreate();
    const auto wire = [this](const engine::Handle<engine::Button>& button, ButtonReponse response)
    {
        if (button)
            button->m_OnClick.Set([this, response] { OnPressDefaultButtons(response); });
    };
    wire(okButton, ButtonReponse::OK);
    wire(cancelButton, ButtonReponse::Cancel);
    wire(closeButton, ButtonReponse::Close);
}

void BasicPopupUI::Initialize(const BasePopupInfo* settings)
{
    // Keeps a copy because `settings` is valid only during this call, while the callback is needed
    // at the press. Null settings leave the template unchanged.
    m_Info = Read<PopupInfo>(settings);
    if (!m_Info)
        return;
    SetButtonStatus();
    SetPopupLabels();
}

// Needs m_Info to be set. Layout None is in none of the lists, so it hides all three buttons.
void BasicPopupUI::SetButtonStatus()
{
    using enum ButtonLayout;
    const auto showFor = [this](const engine::Handle<engine::Button>& button,
                                std::initializer_list<ButtonLayout> layouts)
    {
        if (button)
            button->Object().SetActive(std::ranges::count(layouts, m_Info->buttonLayout) > 0);
    };
    showFor(okButton, {OK, OK_Cancel, OK_Cancel_Close});
    showFor(cancelButton, {OK_Cancel, OK_Cancel_Close});
    showFor(closeButton, {OK_Cancel_Close, Close});
    if (!_grid)
        return;
    FitIntoRow(*_grid);
    _grid->LayOut();
}

void BasicPopupUI::SetPopupLabels()
{
    for (const auto& [label, key] : {std::pair{titleLabel.Get(), &m_Info->titleText},
                                     {okLabel.Get(), &m_Info->okTextKey},
                                     {cancelLabel.Get(), &m_Info->cancelTextKey},
                                     {closeLabel.Get(), &m_Info->closeTextKey}})
        if (label && !key->empty())    // otherwise keeps the layout's text
            label->SetText(*key);
    if (descLabel)
        descLabel->SetUntrustedTextOr(m_Info->rawMainText, m_Info->mainText);
}

// Reports Cancel even if the layout has no cancel button. The key counts as handled in every case,
// so a popup that ignores it still keeps it from being passed on.
bool BasicPopupUI::HandleBackButton()
{
    if (m_Info && m_Info->handleBackButton)
        OnPressDefaultButtons(ButtonReponse::Cancel);
    return true;
}

void BasicPopupUI::OnPressDefaultButtons(ButtonReponse response)
{
    if (IsClosing())    // two buttons were tapped: only the first counts
        return;
    // Must be added before DestroyUI, which can complete the close before it returns. The listener
    // holds copies of the callback and the response, so it does not depend on the popup's own
    // members.
    if (m_Info && m_Info->buttonResponseCallback)
        CloseCompleteListeners.Add([answer = m_Info->buttonResponseCallback, response]
                                   { answer(response); });
    DestroyUI();
}
}    // namespace game
