/*
 * Redeems a typed or pasted coupon in two requests. GetUseCoupon exchanges the text for a chest,
 * then OnCouponAnswer opens that chest at a price of 0, and its contents go to
 * CouponAnimationPopupUI, which replaces this popup. m_Wait covers both requests in turn, and
 * OnBtnOk does nothing while it is waiting.
 */
#include "game/shop/coupons/CouponPopupUI.h"

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/widget/control/Button.h"
#include "engine/widget/control/TextInput.h"
#include "game/shop/coupons/CouponAnimationPopupUI.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(CouponPopupUI, _input, _btnCopy, _lblWrong)
REQUIRED(CouponPopupUI, _input, _btnCopy, _lblWrong)

void CouponPopupUI::OnCreate()
{
    Super::OnCreate();
    _input->m_OnChange.Set({this, &CouponPopupUI::OnTextChange});
    _input->m_OnSubmit.Set({this, &CouponPopupUI::OnBtnOk});
    _btnCopy->m_OnClick.Set({this, &CouponPopupUI::OnCopyText});
}

void CouponPopupUI::Initialize(const BasePopupInfo* settings)
{
    Super::Initialize(settings);
    _input->SetText("");
    _lblWrong->SetRawText("");
    // Called directly, so that the OK button matches the emptied field from the start.
    OnTextChange();
}

void CouponPopupUI::OnTextChange()
{
    okButton->SetUsable(!_input->Text().empty());
}

// Serial numbers copied from a page often include white space or a line break.
void CouponPopupUI::OnCopyText()
{
    _input->SetText(std::string(engine::Trim(engine::Input::Get().Clipboard())));
}

void CouponPopupUI::OnPressDefaultButtons(ButtonReponse response)
{
    if (response == ButtonReponse::OK)
        OnBtnOk();
    else if (response == ButtonReponse::Cancel)
        DestroyUI();
}

void CouponPopupUI::OnBtnOk()
{
    // The text field's submit event also ends up here, without passing the OK button, so the empty
    // text has to be checked again.
    if (_input->Text().empty() || m_Wait.IsWaiting() || IsClosing())
        return;
    Web* const web = m_Wait.ForWeb();
    if (!web)
        return _lblWrong->SetText("Msg_CommonError");
    // Removes the message of an earlier attempt while the new one is running.
    _lblWrong->SetRawText("");
    web->GetUseCoupon(_input->Text(), {this, &CouponPopupUI::OnCouponAnswer});
}

void CouponPopupUI::OnCouponAnswer(const YxNetwork::ChestCoupon* chest, const std::string& errorKey)
{
    // The first wait has to end before ForWeb begins the one for opening the chest. It also lets
    // the player try again after an error.
    m_Wait.End();
    if (!chest)
        return _lblWrong->SetText(errorKey);
    if (Web* const web = m_Wait.ForWeb(&Web::OnResponseRequestChestOpenListeners,
                                       {this, &CouponPopupUI::OnReceiveRewardItems}))
        web->RequestChestOpen(chest->index, 0);
}

void CouponPopupUI::OnReceiveRewardItems(const std::vector<YxNetwork::NetChestItems>* rows)
{
    // Without rewards there is nothing to animate, so this popup stays open.
    if (!rows || rows->empty())
        return;
    CouponAnimationPopupUI::PopupInfo info;
    // Copies the rows before the popup goes, so the animation has its own data.
    info.itemlist = *rows;
    DestroyUI();
    YxUIMgr::Get()->ShowPopup<CouponAnimationPopupUI>(std::move(info));
}
}    // namespace game
