// Asks for a coupon's serial number. The server turns a valid one into a chest, which is opened at
// once.
#pragma once

#include "game/screens/ServerWait.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace engine
{
class TextInput;
}

namespace game
{
class CouponPopupUI : public BasicPopupUI
{
    COMPONENT(CouponPopupUI, BasicPopupUI)

public:
    using BasicPopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    void OnPressDefaultButtons(ButtonReponse response) override;

protected:
    void OnCreate() override;

private:
    void OnTextChange();
    void OnCopyText();    // pastes from the clipboard
    void OnBtnOk();
    void OnCouponAnswer(const YxNetwork::ChestCoupon* chest, const std::string& errorKey);
    void OnReceiveRewardItems(const std::vector<YxNetwork::NetChestItems>* rows);

    engine::Handle<engine::TextInput> _input;
    engine::Handle<engine::Button> _btnCopy;
    engine::Handle<UILocalizedLabel> _lblWrong;

    ServerWait m_Wait;
};
}    // namespace game
