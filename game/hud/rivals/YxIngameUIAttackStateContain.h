// An entry in the attack feed: whom the player hit, and with what.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"

namespace game
{
class YxVehicleBase;

class YxIngameUIAttackStateContain : public engine::Component
{
    COMPONENT(YxIngameUIAttackStateContain, engine::Component)

public:
    struct Pose
    {
        glm::vec3 position;
        glm::vec3 scale;
        float alpha;
    };

    void Set(const YxVehicleBase& struck, const std::string& itemIcon);
    void Slide(const Pose& from, const Pose& to, float seconds);

private:
    engine::Handle<engine::Label> UserName;    // may be null, like ItemIcon
    engine::Handle<engine::Sprite> ItemIcon;
    engine::Handle<engine::Sprite> ProfileTeam, ProfileTeamBG, TeamBG;
    std::vector<engine::Colour> ArrColorTeam;    // colours of the driver's name, by team
};
}    // namespace game
