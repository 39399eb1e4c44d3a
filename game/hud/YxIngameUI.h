// The root of the race screen, on the template "@UIIngame". As the race's RaceHud, it passes calls
// on to its elements. Countdowns and changes of the game state reach the elements through the event
// bus.
//
// The screen is created just before the cars. Its elements start in the next frame, when the cars
// exist.
#pragma once

#include "engine/widget/Anchored.h"
#include "game/context/RaceHud.h"
#include "game/ui/screens/BaseUI.h"

#include <map>

namespace engine
{
class ActionTrigger;
class Label;
class RenderTexture;
class TextureWidget;
}    // namespace engine

namespace game
{
class RacePad;
class ResultRoad;
class UILocalizedLabel;
class YxGUICrossHairs;
class YxIngameUIAttackState;
class YxIngameUILabelSpeedKMH;
class YxIngameUIRanking;
class YxIngameUIRearNotification;
class YxIngameUITimeGap;
class YxIngameUITimes;
class YxTweenAnimation;
class YxVehicleRemoteController;

class YxIngameUI : public BaseUI, public RaceHud
{
    COMPONENT(YxIngameUI, BaseUI)

public:
    static YxIngameUI* Get();    // null outside races, and in a race that isn't shown

    bool HandleBackButton() override { return false; }

    // --- the whole screen ---
    void ShowUI(bool shown) override;    // fades in, or hides immediately
    void ShowGameOver() override;
    void HideGameOver();
    void UnActiveInterface();    // hides what is only needed while driving
    void ShowResult() override;
    void ShowTimeAttackResult(const std::vector<float>& laps, float seconds) override;

    // --- the local car ---
    void UI_SET_SPEED(float kilometresPerHour) override;
    void ShowOnReverse(bool wrongWay) override;
    bool IsUISpeedEffect() const { return m_ObjSpeedEffect->IsActive(); }
    void ShowUISpeedEffect(bool shown) { m_ObjSpeedEffect->SetActive(shown); }

    // --- the pad: YxIngameUIPad.cpp ---
    void SetDrift(DriftControlType button, bool isPressed) override;
    void SetNitroUI(bool shown, bool isItemMode) override;
    void DriftEndAction() override;
    void SetActiveCrash() override;
    void SetNitroButtonCoolTime(float cooldown, float boostSeconds, int boostLevel) override;
    void SetActive3rdBoostEffect(bool active) override;
    void SetArrSkill(int slot, const TagSkill* item) override;
    void SetArrCharSkill(int slot, const TagSkill* skill) override;
    void SetPassiveSkill(const YxVehicleBase& car, const std::string& icon) override;
    void SetPassiveSkill_Start(const YxVehicleBase& car, const TagSkill& skill) override;
    void HideOptionPopup() override;

    // --- rivals and attacks ---
    void AddNickName(YxVehicleBase& car) override;
    void ShowNickNames() override;
    void ShowRearNotification(bool shown) override;
    int AddWarningUI(const std::string& icon) override;
    void UpdateWarningUI(int marker, const glm::vec3& direction, float blinkSeconds,
                         bool shown) override;
    void SetAttackState(const YxVehicleBase& target, const TagSkill& skill) override;
    void SetItemUseIcon(int playerSlot, int itemSlot, const TagSkill* item) override;
    void SetItemHitIcon(int playerSlot, const TagSkill& skill) override;

    // --- place, laps and times ---
    void ShowRank(int rank, int cars) override;
    void ShowCurrentLap(int lap, int laps) override;
    void SetCurrentTime(float seconds) override;
    void SetBestLapTime(float seconds) override;
    void BestTime(float seconds) override;
    void PrevBestTime_TimeAttack() override;
    void BestTime_TimeAttack(float seconds) override;
    void ShowTimeAttackTimeGuide(bool isBehind, float gap) override;
    void SetTcpPing(int64_t ping) override;
    void SetUdpPing(int64_t ping) override;

    // --- for buttons ---
    void OnClickLobby();
    void ShowReward() { OnClickLobby(); }
    void OnClickRestart();
    void OnClickExitGame();
    void OnPostSetting();
    void OnClickBooster();
    void OnClickDriftBooster();

    engine::Handle<RacePad> m_Pad;
    engine::Handle<YxVehicleRemoteController> m_Local;    // set in OnStart; may be null
    std::shared_ptr<engine::RenderTexture> MinimapRenderTexture;

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override { UpdateCrossHair(); }
    void OnDestroy() override;

private:
    using Objects = std::vector<engine::Handle<engine::SceneObject>>;
    using Triggers = std::vector<engine::Handle<engine::ActionTrigger>>;

    void BindButtons();
    void CheckMode();
    void UpdateCrossHair();
    engine::Routine ShowAlpha(bool shown);
    void OnCompleteShowCurrentLap() { m_CurrentLapParent->SetActive(false); }
    void ShowOffLineMessage(const std::string& text);

    // --- elements ---
    engine::Handle<YxIngameUIRanking> m_UIRank;
    engine::Handle<YxIngameUIAttackState> m_UIAttack;
    engine::Handle<YxIngameUIRearNotification> m_UIRearNoti;
    engine::Handle<YxGUICrossHairs> m_CrossHairs;
    engine::Handle<YxIngameUITimes> m_UITimes;
    engine::Handle<YxIngameUITimeGap> m_UITimeGap;
    engine::Handle<YxIngameUILabelSpeedKMH> m_SpeedKMH;
    engine::Handle<ResultRoad> m_ResultRoad;

    // --- its own widgets ---
    engine::Handle<engine::Panel> m_UIPanel;
    float m_UIShowDuration = 0.25f;    // seconds
    float m_UIHideDuration = 0;
    Objects m_ActiveObjFirst;    // shown in OnStart
    Objects m_UnActiveObj;       // hidden at the end of the race
    engine::Handle<engine::SceneObject> m_ObjGameOver;
    engine::Handle<engine::SceneObject> m_ObjSpeedEffect;
    engine::Handle<engine::Anchored> m_Speedometer;
    engine::Anchors m_SpeedometerWithoutGauge;
    engine::Handle<engine::Label> m_TextTcpPing;
    engine::Handle<engine::Label> m_TextUdpPing;
    engine::Handle<UILocalizedLabel> m_TextOnReverse;
    engine::Handle<engine::SceneObject> m_UISpriteResetLight;    // may be null
    engine::Handle<engine::SceneObject> m_CurrentLapParent;
    engine::Handle<UILocalizedLabel> m_CurrentLapLabel;
    engine::Handle<engine::SceneObject> m_FinalLap;
    // m_CurrentLapParent is hidden when the first tween ends, so the first one must be the longest.
    std::vector<engine::Handle<YxTweenAnimation>> m_CurrentLapTweens;
    engine::Handle<engine::TextureWidget> m_MinimapTexture;
    engine::Handle<engine::SceneObject> m_Warning;    // only used as a template
    engine::Handle<engine::SceneObject> m_NickNameParent;
    engine::Handle<UILocalizedLabel> m_OffLineMessage;    // shown next to the result

    // --- buttons; each can be missing from the layout ---
    Triggers m_ListUIEventLobby;
    Triggers m_ListUIEventRestart;
    Triggers m_ListUIEventExit;
    engine::Handle<engine::ActionTrigger> m_ListUIEventReward;
    engine::Handle<engine::ActionTrigger> m_ListUIPost;

    Objects m_listNickName;
    // The keys are the numbers that AddWarningUI returned.
    std::map<int, engine::Handle<engine::SceneObject>> m_Warnings;
    int m_LastWarningNumber = 0;
};
}    // namespace game
