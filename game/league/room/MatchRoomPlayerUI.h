// One player's card in the match room.
#pragma once

#include "engine/widget/picture/Sprite.h"

namespace game
{
class UILocalizedLabel;
struct YxRoomPlayer;

class MatchRoomPlayerUI : public engine::Component
{
    COMPONENT(MatchRoomPlayerUI, engine::Component)

public:
    void SetInfo(const YxRoomPlayer* player);    // null for a slot that is still free
    void SetReadyIcon(bool show) { readyImage->Object().SetActive(show); }

private:
    void SetCharacterIcon(const YxRoomPlayer* player);
    void SetVehicleIcon(const YxRoomPlayer* player);

    engine::Handle<engine::Sprite> bgImage;    // can be null
    engine::Handle<engine::Sprite> waitingImage;
    engine::Handle<engine::Sprite> characterIconImage;
    engine::Handle<engine::Sprite> vehicleIconImage;
    engine::Handle<engine::Sprite> readyImage;
    engine::Handle<engine::Sprite> hostImage;
    engine::Handle<UILocalizedLabel> nameLabel;
    engine::Colour joinedBgColor;
    engine::Colour waitingBgColor;
};
}    // namespace game
