/*
 * Queues notice texts and plays them one at a time as a tween sequence: wait, scroll if the text
 * is too long, wait, fade. RefreshMsg starts a notice, and CanShowMsg allows that only while the
 * strip _imgBack is inactive, so code that ends a notice must deactivate the strip before the next
 * can start. WaitMessage feeds the queue through AddMsg. Frame takes an obstructed notice off the
 * screen and retries the queue on every call.
 */
#include "game/ui/overlays/NoticeMessageUI.h"

#include "engine/tween/ObjectTweens.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/tweens/YxWidgetTweenShortcuts.h"

namespace game
{
DESCRIBE(NoticeMessageUI, _noticeObj, _lobbyParent, _inGameParent, _imgBack, _rect, _label,
         moveWaitTime, moveSpeed, showTime, fadeOutTime, shortTextAlignment, WaitMessage)
REQUIRED(NoticeMessageUI, _noticeObj, _lobbyParent, _inGameParent, _imgBack, _rect, _label)

NoticeMessageUI* NoticeMessageUI::Get()
{
    // Relies on OnCreate setting s_Instance during the load. The current scene may have completed
    // before the banner began to listen, so the handler is called directly to place it. Returns
    // null if there is no manager or loading fails.
    if (!s_Instance && YxUIMgr::Get() &&
        YxUIMgr::Get()->LoadUI<NoticeMessageUI>("NoticeMessageUI", YxUILayer::System))
        s_Instance->OnChangeSceneComplete();
    return s_Instance.Get();
}

void NoticeMessageUI::Hide()
{
    if (!s_Instance)
        return;
    s_Instance->_sequence.Kill();
    s_Instance->_noticeObj->SetActive(false);
}

void NoticeMessageUI::OnCreate()
{
    s_Instance = this;
    Super::OnCreate();
    UIServices::scenes.ChangeSceneCompleteListeners.Add(
        {this, &NoticeMessageUI::OnChangeSceneComplete});
}

void NoticeMessageUI::OnEnable()
{
    // Stopping first keeps a second polling loop from running beside an earlier one.
    Stop(&NoticeMessageUI::WaitMessage);
    Start(&NoticeMessageUI::WaitMessage);
}

void NoticeMessageUI::Frame(float)
{
    if (_imgBack->IsActiveInTree() && !IsUnobstructed())
    {
        _sequence.Kill();
        _imgBack->SetActive(false);
        // Goes to the front, so the interrupted text is the next one shown, and from its
        // beginning.
        _msgQueue.push_front(_label->Text());
    }
    RefreshMsg();
}

void NoticeMessageUI::OnDisable()
{
    _msgQueue = {};
    _sequence.Kill();
    if (_imgBack)
        _imgBack->SetActive(false);
    Super::OnDisable();
}

void NoticeMessageUI::OnDestroy()
{
    UIServices::scenes.ChangeSceneCompleteListeners.Remove(
        {this, &NoticeMessageUI::OnChangeSceneComplete});
    Super::OnDestroy();
}

void NoticeMessageUI::OnChangeSceneComplete()
{
    const SceneType scene = UIServices::scenes.CurSceneType;
    const bool isOn = scene != SceneType::Global && scene != SceneType::Title;
    // Ends the current notice without putting it back in the queue. Texts still waiting stay
    // there, and with the strip inactive the RefreshMsg below can start the next one.
    _sequence.Kill();
    _imgBack->SetActive(false);
    if (isOn)
        _imgBack->SetParent((scene == SceneType::Lobby ? _lobbyParent : _inGameParent).Get(),
                            engine::Keep::LocalPlacement);
    _imgBack->SetLocalPosition(glm::vec3(0));
    _noticeObj->SetActive(isOn);
    RefreshMsg();
}

// Fetches a notice every second while the banner is on. Begins in the next frame, when the banner
// has been placed for its scene.
engine::Routine NoticeMessageUI::WaitMessage()
{
    co_await engine::NextFrame();
    for (;;)
    {
        // AddMsg would drop the text while the banner is off, so none is fetched then.
        if (_noticeObj->IsActiveInTree())
            AddMsg(UIServices::notices->GetMessage());
        co_await engine::Seconds(1);
    }
}

void NoticeMessageUI::AddMsg(const std::string& msg)
{
    if (msg.empty() || !_noticeObj->IsActiveInTree())
        return;
    _msgQueue.push_back(msg);
    RefreshMsg();
}

bool NoticeMessageUI::CanShowMsg() const
{
    return _noticeObj->IsActiveInTree() && !_imgBack->IsActive() && IsUnobstructed();
}

bool NoticeMessageUI::IsUnobstructed()
{
    YxUIMgr& screens = *YxUIMgr::Get();
    // Ignores hidden popups: a race closes its options popup, but keeps it for reuse.
    const PopupUI* const popup = screens.FrontPopup();
    return !(popup && popup->Object().IsActiveInTree()) &&
           !screens.GetOpenedUI<BaseUI>(YxUILayer::Scenario);
}

void NoticeMessageUI::RefreshMsg()
{
    if (_msgQueue.empty() || !CanShowMsg())
        return;
    _imgBack->SetActive(true);
    _label->SetUntrustedText(_msgQueue.front());
    // The previous notice's fade left the label at alpha 0.
    _label->SetAlpha(1);
    _msgQueue.pop_front();
    ShowMsg();
}

void NoticeMessageUI::ShowMsg()
{
    _rect->FollowAnchors();
    // A label of 500 in a clip width of 300 gives 210, which takes 3.5 seconds at the default
    // speed. In that panel, texts wider than 290 scroll.
    const float overWidth = _label->Size().x - _rect->ClipSize().x + Padding;
    PlaceLabel(overWidth > 0 ? Alignment::Left : shortTextAlignment);

    _sequence = engine::Sequence::Make();
    if (overWidth > 0)
    {
        engine::SceneObject& text = _label->Object();
        // Starts from the position PlaceLabel has just set, so the label must be placed first.
        const glm::vec3 end = text.LocalPosition() - glm::vec3(overWidth, 0, 0);
        _sequence.AppendWait(moveWaitTime)
            .Append(MoveLocallyTo(text, end, overWidth / moveSpeed).With(engine::Ease::Linear));
    }
    _sequence.AppendWait(showTime)
        .Append(YxWidgetTweenShortcuts::Fade(*_label, 0, fadeOutTime))
        .WhenComplete({this, &NoticeMessageUI::ShowMsgComplete});
}

void NoticeMessageUI::PlaceLabel(Alignment alignment)
{
    const engine::Pivot pivot = alignment == Alignment::Left    ? engine::Pivot::Left
                                : alignment == Alignment::Right ? engine::Pivot::Right
                                                                : engine::Pivot::Centre;
    _label->SetPivot(pivot);
    // Keeps half of Padding free at the edge: with a clip width of 300, left-aligned text starts
    // 145 left of the centre, 5 inside the panel.
    const float fromCentre =
        (_rect->ClipSize().x - Padding) * (engine::RelativePositionOf(pivot).x - 0.5f);
    _label->Object().SetLocalPosition({_rect->ClipCentre().x + fromCentre, 0, 0});
}

void NoticeMessageUI::ShowMsgComplete()
{
    // Must come before RefreshMsg, which shows nothing while the strip is active.
    _imgBack->SetActive(false);
    RefreshMsg();
}
}    // namespace game
