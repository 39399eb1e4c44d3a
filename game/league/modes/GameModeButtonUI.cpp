/*
 * Shows when a mode is open and locks its card outside those hours. Initialize keeps a copy of the
 * hours, and RefreshUI derives the labels and the lock from it. While the card is locked, a
 * routine checks the hours and calls RefreshUI once the mode opens.
 */
#include "game/league/modes/GameModeButtonUI.h"

#include "engine/widget/control/Button.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(GameModeButtonUI, button, openTimeLabel, cannotEnterLabel, CheckGameModeOpenTime)
REQUIRED(GameModeButtonUI, button, openTimeLabel, cannotEnterLabel)

void GameModeButtonUI::Initialize(const YxGameModeOpenTimeData* hours)
{
    m_Data = hours ? std::optional(*hours) : std::nullopt;
    RefreshUI();
}

void GameModeButtonUI::RefreshUI()
{
    const bool hasHours = m_Data && !m_Data->IsAlwaysOpened();
    m_IsLocked = hasHours && !m_Data->IsOpenNow();
    openTimeLabel->Object().SetActive(hasHours);
    if (hasHours)
        openTimeLabel->SetRawText(m_Data->ToString());
    cannotEnterLabel->SetActive(m_IsLocked);

    Stop(&GameModeButtonUI::CheckGameModeOpenTime);
    if (m_IsLocked)
        Start(&GameModeButtonUI::CheckGameModeOpenTime);
}

engine::Routine GameModeButtonUI::CheckGameModeOpenTime()
{
    // RefreshUI starts this only for a locked card, so m_Data has a value here.
    while (!m_Data->IsOpenNow())
        co_await engine::Seconds(1);
    RefreshUI();
}

void GameModeButtonUI::OnDisable()
{
    Super::OnDisable();
    StopAllRoutines();
}
}    // namespace game
