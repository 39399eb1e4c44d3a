// The message popup: title, text and up to three buttons.
#pragma once

#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
class Grid;
}    // namespace engine

namespace game
{
class UILocalizedLabel;

class BasicPopupUI : public PopupUI
{
    COMPONENT(BasicPopupUI, PopupUI)

public:
    using DefaultButtonResponseCallback = engine::Callback<ButtonReponse>;

    // All strings except rawMainText are text keys. An empty key keeps the template's text.
    struct PopupInfo : BasePopupInfo
    {
        ButtonLayout buttonLayout = ButtonLayout::OK;
        std::string titleText;
        std::string mainText;
        std::string rawMainText;    // plain text, shown instead of mainText
        std::string okTextKey = "Text_Ok";
        std::string cancelTextKey = "Text_Cancel";
        std::string closeTextKey;
        bool handleBackButton = true;    // the back key counts as Cancel
        // Called when the close animation has ended.
        DefaultButtonResponseCallback buttonResponseCallback;
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override;
    void OnPressDefaultButtons(ButtonReponse response) override;

protected:
    void OnCreate() override;
    virtual void SetButtonStatus();
    virtual void SetPopupLabels();

    engine::Handle<engine::Button> okButton;
    engine::Handle<UILocalizedLabel> okLabel;
    engine::Handle<engine::Button> cancelButton;
    engine::Handle<UILocalizedLabel> cancelLabel;
    engine::Handle<engine::Button> closeButton;
    engine::Handle<UILocalizedLabel> closeLabel;
    engine::Handle<UILocalizedLabel> titleLabel;
    engine::Handle<UILocalizedLabel> descLabel;
    std::optional<PopupInfo> m_Info;
    engine::Handle<engine::Grid> _grid;    // holds the buttons
};
}    // namespace game
