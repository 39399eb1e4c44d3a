// Announces a better rank on a track, with a picture of a cup for the top three.
#pragma once

#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
}

namespace game
{
class UILocalizedLabel;

class PopupRankPromotion : public PopupUI
{
    COMPONENT(PopupRankPromotion, PopupUI)

public:
    struct PopupInfo : BasePopupInfo
    {
        int nRank = 0;
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    void ShowMyRankStatus(int rank);

private:
    engine::Handle<UILocalizedLabel> rankLabel;
    engine::Handle<engine::SceneObject> m_obj1st, m_obj2nd, m_obj3rd, m_objEffect;
    engine::Handle<engine::Button> closeButton;
};
}    // namespace game
