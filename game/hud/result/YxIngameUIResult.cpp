/*
 * Builds the final ranking as a panel of rows. Show picks the header and the row parent for a race
 * with or without teams, orders a copy of the race master's list, and has AddRow create and place
 * a row for each car. A row switches between its two layouts in Fill, which Set and SetTeam share.
 * Where there are two variants, the one without teams is at index 0 and the one with teams at
 * index 1, so a bool can serve as the index.
 */
#include "game/hud/result/YxIngameUIResult.h"

#include "engine/widget/picture/Sprite.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/results/times/YxIngameUILabelTime.h"
#include "game/ui/widgets/UILocalizedLabel.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUIResultContain, m_ImageBG, m_ImageMeBG, m_LoadBGTeam, m_TextRank, m_TextName,
         m_TextTime, m_TextTrophy, m_TextTrophyTeam, m_TextPoint, m_TextPointTeam, m_TeamObj)
REQUIRED(YxIngameUIResultContain, m_ImageBG, m_ImageMeBG, m_TextRank, m_TextName, m_TextTime,
         m_TextTrophy, m_TextTrophyTeam, m_TextPoint)
DESCRIBE(YxIngameUIResult, m_LoadTeamSprite, m_UISpriteTeam, m_LoadObjContain, m_ResultMode,
         m_ResultModeTarget, m_ObjReStart, m_NextPos, Show)
REQUIRED(YxIngameUIResult, m_LoadObjContain, m_ObjReStart)

// --- a row ---

void YxIngameUIResultContain::Set(const std::string& rank, const std::string& name,
                                  const std::string& time)
{
    m_ImageBG->SetSpriteName(m_LoadBGTeam[0]);
    m_TextTrophy->SetEnabled(true);
    Fill(false, rank, name, time);
}

void YxIngameUIResultContain::SetTeam(DqTeamColor team, const std::string& rank,
                                      const std::string& name, const std::string& time)
{
    const bool hasColour = team == DqTeamColor::RED || team == DqTeamColor::BLUE;
    // The team's enum value is the index, so RED and BLUE must stay 1 and 2 to match the order of
    // the sprite names. Other values fall back to index 0, which also keeps the index inside the
    // array.
    m_ImageBG->SetSpriteName(m_LoadBGTeam[hasColour ? size_t(team) : 0]);
    m_TextTrophyTeam->SetEnabled(true);
    Fill(true, rank, name, time);
}

void YxIngameUIResultContain::Fill(bool isTeamRow, const std::string& rank, const std::string& name,
                                   const std::string& time)
{
    m_TeamObj[0]->SetActive(!isTeamRow);
    m_TeamObj[1]->SetActive(isTeamRow);
    m_TextRank->SetRawText(rank);
    // The name is the one text here that a player chose, so it goes through a different setter
    // from the rank and the time.
    m_TextName->SetUntrustedText(name);
    m_TextTime->SetRawText(time);
    m_TextTrophyTeam->SetRawText("-");
}

void YxIngameUIResultContain::SetPoint()
{
    m_TextPoint->SetRawText("-");
}

void YxIngameUIResultContain::SetPointTeam()
{
    for (const Text& label : m_TextPointTeam)
        label->SetRawText("-");
}

void YxIngameUIResultContain::SetBG(bool isOwnRow)
{
    m_ImageMeBG->SetEnabled(isOwnRow);
}

// --- the panel ---

void YxIngameUIResult::Show()
{
    Object().SetActive(true);
    // An online race can't be restarted by one player, so the restart object is hidden.
    if (YxGlobals::PlayerM && YxGameGlobals::OnMultiPlay())
        m_ObjReStart->SetActive(false);

    const YxGM& master = *YxGameGlobals::m_ScriptGM;
    const bool isTeamRace = master.IsGameMode(eGameMode::ITEMTEAM);
    for (const bool inTeams : {false, true})
    {
        m_ResultMode[inTeams]->SetActive(inTeams == isTeamRace);
        m_ResultModeTarget[inTeams]->SetActive(inTeams == isTeamRace);
    }

    // A copy, because the steps below remove entries and change the order, which must not affect
    // the race master's own list.
    YxGM::CarList cars = master.GetCurrentRankList();
    // Must come before the partition and the loop, which both dereference every car.
    std::erase(cars, nullptr);
    if (isTeamRace)
    {
        const DqTeamColor top = master.GetTeamOnTop();
        ShowTeamHeader(top);
        // Puts the leading team's cars first and keeps the order within each team. If blue leads
        // and the order is red, blue, blue, red, the rows are blue, blue, red, red. They are then
        // numbered 1 to 4, so a row's number can differ from the car's place in the race.
        std::ranges::stable_partition(cars, [&](const auto& car) { return car->m_Team == top; });
    }
    int position = 0;
    for (const engine::Handle<YxVehicleBase>& car : cars)
        AddRow(*car, ++position, isTeamRace);
}

void YxIngameUIResult::ShowTeamHeader(DqTeamColor winners)
{
    // A result other than red, including no team at all, puts the blue sprite in the winners'
    // place.
    const bool hasRedWon = winners == DqTeamColor::RED;
    m_UISpriteTeam[0]->SetSpriteName(m_LoadTeamSprite[hasRedWon ? 0 : 1]);
    m_UISpriteTeam[1]->SetSpriteName(m_LoadTeamSprite[hasRedWon ? 1 : 0]);
}

void YxIngameUIResult::AddRow(const YxVehicleBase& car, int position, bool isTeamRace)
{
    engine::SceneObject& object =
        *engine::Instantiate(m_LoadObjContain, m_ResultModeTarget[isTeamRace].Get());
    // Rows go down from the parent's origin: with the default distance of 66.6, the first is at 0
    // and the third at -133.2.
    object.SetLocalPosition(-float(position - 1) * m_NextPos);

    const float record = car.m_Progress->m_FinalRecord;
    // An infinite record marks a car that didn't finish. It has to be caught here, as it has no
    // clock time to format.
    const std::string time = std::isinf(record)
                                 ? YxLocalization::Get().GetFormattedText("Text_ResultRetired")
                                 : ClockText(record);
    // The template must carry this component, because the result is dereferenced without a check.
    YxIngameUIResultContain& row = *object.Get<YxIngameUIResultContain>();
    if (isTeamRace)
    {
        row.SetTeam(car.m_Team, std::to_string(position), car.m_NickName, time);
        row.SetPointTeam();
    }
    else
    {
        row.Set(std::to_string(position), car.m_NickName, time);
        row.SetPoint();
    }
    row.SetBG(car.IsVehicleLocal());
}
}    // namespace game
