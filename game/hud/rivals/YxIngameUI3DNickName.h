// The name tag above another car, on the template "@NickName". It shrinks with distance, and fades
// out where it would overlap a nearer car's tag or hide the player's car.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "game/context/GameMode.h"
#include "game/hud/rivals/WorldOverlay.h"

namespace game
{
class YxIngameUI3DNickName : public WorldOverlay
{
    COMPONENT(YxIngameUI3DNickName, WorldOverlay)

public:
    void Set(const std::string& name, DqTeamColor team, int characterId, engine::SceneObject& car);
    static std::string GetTeamBG(DqTeamColor team);    // a sprite's name

protected:
    void LateFrame(float seconds) override;

private:
    void Hide();
    bool IsTargetSeen() const;
    bool IsCovered() const;
    bool IsNearerThanPlayer(const engine::Camera& camera) const;

    engine::Handle<engine::Widget> m_Obj;    // all visible parts of the tag
    engine::Handle<engine::Label> Nickname;
    engine::Handle<engine::Sprite> profileImage, profileBorder;
    std::vector<engine::Colour> TeamColor;

    engine::Handle<engine::SceneObject> m_TraTarget;
    float m_Distance = 0;        // metres from the camera
    engine::Rect m_TagBounds;    // to detect overlapping tags
};
}    // namespace game
