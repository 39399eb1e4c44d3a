// One car's row in the results of a race.
#pragma once

#include "game/context/GameMode.h"
#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Sprite;
}

namespace game
{
class UILocalizedLabel;

std::string MedalOfRank(int rank);    // the sprite behind the rank's number

class ResultPlayerInfoUI : public BaseUI
{
    COMPONENT(ResultPlayerInfoUI, BaseUI)

public:
    struct Info
    {
        eGameMode gameMode = eGameMode::SPEED;
        DqTeamColor team = DqTeamColor::NONE;
        int rank = 0;
        std::string name;
        float record = 0;    // seconds; infinite if the car didn't finish
        bool isSelf = false;
        bool isWinner = false;
        int rating = 0;
        std::string characterIcon;
    };

    void SetInfo(const Info& info);

    void SetBorderImage(DqTeamColor team);
    // In a team race, shows the team's place.
    void SetRank(eGameMode mode, int rank, bool isWinner);
    void SetName(const std::string& name);
    void SetRecord(float seconds);
    void SetSelfInfo(bool isSelf);
    void SetRating(int rating);

private:
    engine::Handle<UILocalizedLabel> rankLabel, nameLabel, recordLabel, ratingLabel;
    engine::Handle<engine::Sprite> profileImage;
    engine::Handle<engine::Sprite> m_Medal;
    engine::Handle<engine::SceneObject> blueBorderImage, redBorderImage, commonBorderImage;
    engine::Handle<engine::SceneObject> leftSelfHighlightImage, rightSelfHighlightImage;
};
}    // namespace game
