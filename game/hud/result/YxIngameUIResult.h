// The final ranking as a panel inside the race screen.
#pragma once

#include "engine/object/Template.h"
#include "game/context/GameMode.h"

namespace engine
{
class Sprite;
}

namespace game
{
class UILocalizedLabel;
class YxVehicleBase;

// One car's row. Trophies and points aren't awarded, so both show a dash.
class YxIngameUIResultContain : public engine::Component
{
    COMPONENT(YxIngameUIResultContain, engine::Component)

public:
    void Set(const std::string& rank, const std::string& name, const std::string& time);
    void SetTeam(DqTeamColor team, const std::string& rank, const std::string& name,
                 const std::string& time);
    void SetPoint();
    void SetPointTeam();
    void SetBG(bool isOwnRow);

private:
    using Text = engine::Handle<UILocalizedLabel>;

    void Fill(bool isTeamRow, const std::string& rank, const std::string& name,
              const std::string& time);

    engine::Handle<engine::Sprite> m_ImageBG, m_ImageMeBG;
    std::array<std::string, 3> m_LoadBGTeam;    // no team, red, blue
    Text m_TextRank, m_TextName, m_TextTime, m_TextTrophy, m_TextTrophyTeam, m_TextPoint;
    std::array<Text, 2> m_TextPointTeam;
    std::array<engine::Handle<engine::SceneObject>, 2> m_TeamObj;    // without teams, with teams
};

class YxIngameUIResult : public engine::Component
{
    COMPONENT(YxIngameUIResult, engine::Component)

public:
    void Show();    // shows the race master's ranking

private:
    using AloneOrInTeams = std::array<engine::Handle<engine::SceneObject>, 2>;

    void ShowTeamHeader(DqTeamColor winners);
    void AddRow(const YxVehicleBase& car, int position, bool isTeamRace);

    std::array<std::string, 2> m_LoadTeamSprite;                     // red, blue
    std::array<engine::Handle<engine::Sprite>, 2> m_UISpriteTeam;    // winners, losers
    std::shared_ptr<engine::Template> m_LoadObjContain;              // template of a row
    // The ranking's header, without and with teams.
    AloneOrInTeams m_ResultMode;
    // The parent of the rows, without and with teams.
    AloneOrInTeams m_ResultModeTarget;
    engine::Handle<engine::SceneObject> m_ObjReStart;
    glm::vec3 m_NextPos{0, 66.6f, 0};    // distance from a row to the one above
};
}    // namespace game
