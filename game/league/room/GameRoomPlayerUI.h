// One player's card in the game room, with a live view of their driver and car.
#pragma once

#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Sprite;
class TextureWidget;
}    // namespace engine

namespace game
{
class UILocalizedLabel;
class YxModelViewer;
struct YxRoomPlayer;

class GameRoomPlayerUI : public BaseUI
{
    COMPONENT(GameRoomPlayerUI, BaseUI)

public:
    void SetPlayerInfo(const YxRoomPlayer* player);    // null for an empty slot
    void SetReadyStatus(bool show);
    void SetHostIcon(bool show);

protected:
    void PreClose() override;

private:
    void ShowTypeIcons(const YxRoomPlayer* player);
    void LoadModels(const YxRoomPlayer* player);

    engine::Handle<UILocalizedLabel> nicknameLabel;
    engine::Handle<engine::Sprite> selfIcon;    // marks the host
    engine::Handle<engine::Sprite> characterTypeIcon;
    engine::Handle<engine::Sprite> vehicleTypeIcon;
    engine::Handle<engine::Sprite> isReadyIcon;
    engine::Handle<engine::Sprite> borderImage;    // marks the local player
    engine::Handle<engine::Sprite> teamRedIcon;
    engine::Handle<engine::Sprite> teamBlueIcon;
    engine::Handle<engine::TextureWidget> renderTextureTarget;

    engine::Handle<YxModelViewer> m_ModelViewer;
};
}    // namespace game
