// The name tag over another car, "@NickName". It shrinks with the distance, and gives way to the
// tag of a nearer car, and to the player's car.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "game/context/GameMode.h"
#include "game/hud/rivals/OverTheWorld.h"

namespace game
{
class YxIngameUI3DNickName : public OverTheWorld
{
    COMPONENT(YxIngameUI3DNickName, OverTheWorld)

public:
    void Set(const std::string& name, DqTeamColor team, int characterId, engine::SceneObject& car);
    static std::string GetTeamBG(DqTeamColor team);    // a sprite's name

protected:
    void LateFrame(float seconds) override;

private:
    bool IsTargetSeen() const;
    bool IsCovered() const;
    bool IsBeforePlayer(const engine::Camera& camera) const;

    engine::Handle<engine::Widget> m_Obj;    // all that is seen of it
    engine::Handle<engine::Label> Nickname;
    engine::Handle<engine::Sprite> profileImage, profileBorder;
    std::vector<engine::Colour> TeamColor;

    engine::Handle<engine::SceneObject> m_TraTarget;
    float m_Distance = 0;    // metres from the camera
    engine::Rect m_Place;    // among the other tags
};
}    // namespace game
