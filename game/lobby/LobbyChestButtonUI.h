// The lobby's chest button. Shows the chest that can be opened first, and counts down until then.
// Without chests, it shows a plain icon.
#pragma once

#include "game/lobby/LobbyButtonUI.h"

namespace engine
{
class Sprite;
class TextureWidget;
}    // namespace engine

namespace game
{
class UILocalizedLabel;
class YxInvenChestItem;

class LobbyChestButtonUI : public LobbyButtonUI
{
    COMPONENT(LobbyChestButtonUI, LobbyButtonUI)

public:
    void Initialize() override;
    // Null if the player has no chest.
    const YxInvenChestItem* SelectedChest() const { return m_SelectedInvenItem.get(); }

protected:
    void SetNewIcon() override;

private:
    void ShowDefaultIcon();
    void ShowReadyIcon();
    void ShowWaitingIcon();
    void ShowPicture(bool isReady);
    engine::Routine UpdateRemainingTime_cr();

    engine::Handle<engine::Sprite> buttonIcon;    // shown if the player has no chest
    engine::Handle<engine::TextureWidget> chestIcon;
    engine::Handle<engine::SceneObject> effectLevel1;    // shown if the player has a chest
    engine::Handle<engine::SceneObject> effectLevel2;    // shown if a chest can be opened
    engine::Handle<UILocalizedLabel> buttonLabel;

    std::shared_ptr<YxInvenChestItem> m_SelectedInvenItem;
};
}    // namespace game
