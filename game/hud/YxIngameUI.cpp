/*
 * Passes what the race tells its HUD on to the widgets of the full race screen. OnCreate registers
 * the screen, binds the buttons and sets up the minimap; OnStart then looks up the local car, fits
 * the layout to the game mode and hides what isn't needed yet. After that the race calls the
 * methods, most of which hand the value to one widget. Name tags and warnings are made on demand
 * and kept here, and the buttons lead out of the race, restart it or act on the local car.
 */
#include "game/hud/YxIngameUI.h"

#include "engine/widget/Panel.h"
#include "engine/widget/picture/TextureWidget.h"
#include "engine/widget/touch/Triggers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxLocalization.h"
#include "game/flow/YxSceneMgr.h"
#include "game/hud/aim/YxGUICrossHairs.h"
#include "game/hud/aim/YxIngameUIWarringAlam.h"
#include "game/hud/labels/RaceLabels.h"
#include "game/hud/minimap/YxIngameUIMiniMap.h"
#include "game/hud/pad/RacePad.h"
#include "game/hud/ranking/YxIngameUIRanking.h"
#include "game/hud/result/ResultRoad.h"
#include "game/hud/rivals/YxIngameUI3DNickName.h"
#include "game/hud/rivals/YxIngameUIAttackState.h"
#include "game/hud/rivals/YxIngameUIRearNotification.h"
#include "game/hud/times/YxIngameUITimes.h"
#include "game/race/IngameScene.h"
#include "game/race/RaceEvents.h"
#include "game/results/LeaveRace.h"
#include "game/results/times/BestTimes.h"
#include "game/results/times/YxIngameUITimeGap.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/Layouts.h"
#include "game/ui/tweens/YxTweenAnimation.h"
#include "game/ui/widgets/UILocalizedLabel.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
using engine::Handle;
using engine::SceneObject;

// m_UISpriteResetLight is in the first list but not in the second, and ShowOnReverse tests it
// before use. m_TextOnReverse is in both and is used without a test.
DESCRIBE(YxIngameUI, m_Pad, m_UIRank, m_UIAttack, m_UIRearNoti, m_CrossHairs, m_UITimes,
         m_UITimeGap, m_SpeedKMH, m_ResultRoad, m_UIPanel, m_UIShowDuration, m_UIHideDuration,
         m_ActiveObjFirst, m_UnActiveObj, m_ObjGameOver, m_ObjSpeedEffect, m_Speedometer,
         m_SpeedometerWithoutGauge, m_TextTcpPing, m_TextUdpPing, m_TextOnReverse,
         m_UISpriteResetLight, m_CurrentLapParent, m_CurrentLapLabel, m_FinalLap,
         m_CurrentLapTweens, m_MinimapTexture, m_Warning, m_NickNameParent, m_OffLineMessage,
         m_ListUIEventLobby, m_ListUIEventRestart, m_ListUIEventExit, m_ListUIEventReward,
         m_ListUIPost, ShowAlpha, OnClickLobby, OnClickRestart, OnClickExitGame, OnClickBooster,
         OnClickDriftBooster)
REQUIRED(YxIngameUI, m_Pad, m_UIRank, m_UIAttack, m_UIRearNoti, m_CrossHairs, m_UITimes,
         m_UITimeGap, m_SpeedKMH, m_ResultRoad, m_UIPanel, m_ObjGameOver, m_ObjSpeedEffect,
         m_Speedometer, m_TextTcpPing, m_TextUdpPing, m_TextOnReverse, m_CurrentLapParent,
         m_CurrentLapLabel, m_FinalLap, m_MinimapTexture, m_Warning, m_NickNameParent,
         m_OffLineMessage)

YxIngameUI* YxIngameUI::Get()
{
    // Null if the HUD in use is of another class, such as PlainHud.
    return dynamic_cast<YxIngameUI*>(&YxGameGlobals::Hud());
}

// --- life ---

void YxIngameUI::OnCreate()
{
    Super::OnCreate();
    YxGameGlobals::Use(this);
    OfflineMessage.Subscribe(*this, &YxIngameUI::ShowOffLineMessage);
    BindButtons();
    // The callback holds this screen by a plain pointer, so m_ResultRoad must not call it once the
    // screen is gone.
    m_ResultRoad->ClearRaceScreen = [this]
    {
        UnActiveInterface();
        HideGameOver();
        // Some modes, such as time attacks, don't close the options at the end of a race.
        HideOptionPopup();
    };
    // The texture is made and given to its widget before the minimap joins the scene; OnDestroy
    // lets go of it.
    MinimapRenderTexture = engine::RenderTexture::Temporary({128, 128});
    m_MinimapTexture->SetTexture(MinimapRenderTexture);
    YxIngameUIMiniMap::AddToActiveScene();
}

void YxIngameUI::OnStart()
{
    // Null if there is no local car or it is of another class. UpdateCrossHair and the booster
    // buttons therefore test it.
    m_Local = dynamic_cast<YxVehicleRemoteController*>(YxGameGlobals::GetVehicleLOCAL());
    // This is the template that AddWarningUI copies, not a warning itself, so it is kept out of
    // sight.
    m_Warning->SetActive(false);
    HideGameOver();
    m_UITimes->SetMyBestTime(StoredBestTime());
    m_TextTcpPing->Object().SetActive(false);
    CheckMode();
    // Each entry has to be set, as it is used without a test; UnActiveInterface, in contrast,
    // passes over empty ones.
    for (const Handle<SceneObject>& object : m_ActiveObjFirst)
        object->SetActive(true);
    ShowUISpeedEffect(false);
    m_CurrentLapParent->SetActive(false);
    m_TextOnReverse->SetText("Text_Reverse");
    ShowOnReverse(false);
}

// Unregisters this screen, unless the next race's screen is already registered.
void YxIngameUI::OnDestroy()
{
    Super::OnDestroy();
    if (Get() == this)
        YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
    MinimapRenderTexture = nullptr;
}

// Nullopt for NONE, CAREER and MAX.
static std::optional<YxIngameUITimes::eGameMode> HudModeOf(eGameMode mode)
{
    // Sorts the modes of the game into the three layouts that the screen knows. A new mode needs a
    // line here: otherwise it falls to the default, and CheckMode logs an error and leaves the
    // layout as it was.
    switch (mode)
    {
        using enum eGameMode;
    case STANDALONE:
    case ITEM:
    case ITEMTEAM:
    case TUTORIAL:
    case PRACTICE:
    case LEAGUE_ITEM:
    case GRANDPRIX_ITEM:
    case DAILYTRACK_ITEM:
        return YxIngameUITimes::eGameMode::ITEM_TEAM;
    case SPEED:
    case LEAGUE_SPEED:
    case GRANDPRIX_SPEED:
    case DAILYTRACK_SPEED:
    case EVENT_GOODS_TRACK:
        return YxIngameUITimes::eGameMode::SPEED;
    case TIMEATTACK:
        return YxIngameUITimes::eGameMode::TIME_ATTACK;
    default:
        return std::nullopt;
    }
}

void YxIngameUI::CheckMode()
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Without a master the mode is NONE, which has no layout, so this ends in the logged error
    // below.
    const eGameMode mode = master ? master->GetGameMode() : eGameMode::NONE;
    const std::optional<YxIngameUITimes::eGameMode> elements = HudModeOf(mode);
    if (!elements)
        return YxLog::Error(YxLog::E_Category::None, "잘못된 게임모드 타입! - ",
                            engine::EnumName(mode));
    m_Pad->ShowItems(elements == YxIngameUITimes::eGameMode::ITEM_TEAM);
    m_UITimes->SetTimeUI(*elements);
    // The speedometer takes other anchors in the item layout alone; the other layouts keep the
    // ones it came with.
    if (elements == YxIngameUITimes::eGameMode::ITEM_TEAM)
        m_Speedometer->SetAnchors(m_SpeedometerWithoutGauge);
    // ShowTimeAttackTimeGuide writes to this widget, which is switched on for runs against the
    // clock.
    if (elements == YxIngameUITimes::eGameMode::TIME_ATTACK)
        m_UITimeGap->Object().SetActive(true);
}

// --- the whole screen ---

void YxIngameUI::ShowUI(bool shown)
{
    // A fade that is still running has to end first, or two routines would set the alpha in turn
    // and the panel would flicker.
    Stop(&YxIngameUI::ShowAlpha);
    Start(&YxIngameUI::ShowAlpha, shown);
}

// Fades over the frames, starting from 0 when showing and from 1 when hiding, whatever the alpha
// was before. With a duration of 0.5, a timer of 0.2 gives 0.4 on the way in and 0.6 on the way
// out. A duration of 0 skips the loop, and with it the division.
engine::Routine YxIngameUI::ShowAlpha(bool shown)
{
    const float duration = shown ? m_UIShowDuration : m_UIHideDuration;
    for (float timer = 0; timer < duration;)
    {
        m_UIPanel->SetAlpha(shown ? timer / duration : 1 - timer / duration);
        timer += engine::World::Get().Time().FrameTime();
        co_await engine::NextFrame();
    }
    // The last step in the loop stops short of the end, so the exact value is set here.
    m_UIPanel->SetAlpha(shown ? 1 : 0);
}

void YxIngameUI::ShowGameOver()
{
    UnActiveInterface();
    m_ObjGameOver->SetActive(true);
}

void YxIngameUI::HideGameOver()
{
    m_ObjGameOver->SetActive(false);
}

void YxIngameUI::UnActiveInterface()
{
    for (const Handle<SceneObject>& object : m_UnActiveObj)
        if (object)
            object->SetActive(false);
}

void YxIngameUI::ShowResult()
{
    // The notice about cars behind is not part of the result, so it goes before the result comes.
    m_UIRearNoti->Object().SetActive(false);
    m_ResultRoad->ShowResult();
}

void YxIngameUI::ShowTimeAttackResult(const std::vector<float>& laps, float seconds)
{
    m_ResultRoad->ShowTimeAttackResult(laps, seconds);
}

// An empty string clears the message.
void YxIngameUI::ShowOffLineMessage(const std::string& text)
{
    m_OffLineMessage->SetRawText(text);
}

// --- the local car ---

void YxIngameUI::UI_SET_SPEED(float kilometresPerHour)
{
    m_SpeedKMH->UI_SET_SPEED(kilometresPerHour);
}

void YxIngameUI::ShowOnReverse(bool wrongWay)
{
    m_TextOnReverse->Object().SetActive(wrongWay);
    if (m_UISpriteResetLight)
        m_UISpriteResetLight->SetActive(wrongWay);
}

void YxIngameUI::UpdateCrossHair()
{
    if (!m_Local)
        return;
    // Once the car is at the goal, this returns before the aimed item is looked at.
    if (m_Local->m_Progress->m_IsGoal)
    {
        m_CrossHairs->UnActive(nullptr);    // even if the car still holds an aimed item
        return;
    }
    // Set again on each update while the car is racing, before the aimed item is read.
    m_Local->m_Aim.SetItemTargetCount(1);
    m_CrossHairs->UpdateCrossHairs(m_Local->m_Aim.GetUseCrossHairsItem());
}

// --- rivals and attacks ---

void YxIngameUI::AddNickName(YxVehicleBase& car)
{
    // If the layout can't be made, this car goes without a tag and the race carries on.
    SceneObject* const tag = InstantiateLayout("@NickName", *m_NickNameParent);
    if (!tag)
        return;
    if (auto* const name = tag->Get<YxIngameUI3DNickName>())
        name->Set(car.m_NickName, car.m_Team, car.m_AvatarTopID, car.Object());
    // Tags are collected hidden, and ShowNickNames brings them all up together. A tag added after
    // that call stays hidden until the next one.
    tag->SetActive(false);
    m_listNickName.push_back(tag);
}

void YxIngameUI::ShowNickNames()
{
    for (const Handle<SceneObject>& tag : m_listNickName)
        tag->SetActive(true);
}

void YxIngameUI::ShowRearNotification(bool shown)
{
    m_UIRearNoti->SetActiveUI(shown);
}

// Adds a warning. It is hidden at first, like its template, because most missiles target somebody
// else.
int YxIngameUI::AddWarningUI(const std::string& icon)
{
    // The copy gets the template's parent, so it lies in the same part of the screen.
    SceneObject* const warning = engine::Instantiate(m_Warning.Get(), m_Warning->Parent());
    warning->Get<YxIngameUIWarringAlam>()->ChangeIcon(icon);
    // The number is raised before use, so each warning has a marker of its own, which the caller
    // passes back to UpdateWarningUI.
    m_Warnings[++m_LastWarningNumber] = warning;
    return m_LastWarningNumber;
}

void YxIngameUI::UpdateWarningUI(int marker, const glm::vec3&, float blinkSeconds, bool shown)
{
    // An unknown marker is ignored, so an update that comes after the warning has ended does no
    // harm. The direction is not used.
    const auto found = m_Warnings.find(marker);
    if (found == m_Warnings.end())
        return;
    if (shown)
        return found->second->Get<YxIngameUIWarringAlam>()->Blink(blinkSeconds);
    // Not shown means over: the widget is destroyed, not just hidden. That must come before the
    // erase, after which the iterator is no longer valid.
    found->second->Destroy();
    m_Warnings.erase(found);
}

void YxIngameUI::SetAttackState(const YxVehicleBase& target, const TagSkill& skill)
{
    m_UIAttack->SetAttackState(target, skill);
}

void YxIngameUI::SetItemUseIcon(int playerSlot, int itemSlot, const TagSkill* item)
{
    m_UIRank->SetItemUseIcon(playerSlot, itemSlot, item);
}

void YxIngameUI::SetItemHitIcon(int playerSlot, const TagSkill& skill)
{
    m_UIRank->SetItemHitIcon(playerSlot, skill);
}

// --- place, laps and times ---

void YxIngameUI::ShowRank(int rank, int)
{
    m_UIRank->ShowOwnRank(rank);
}

void YxIngameUI::ShowCurrentLap(int lap, int laps)
{
    m_CurrentLapParent->SetActive(true);
    m_CurrentLapLabel->SetRawText(
        engine::Format("{0}{1}", lap, YxLocalization::Get().GetFormattedText("Text_Lap")));
    // The final-lap sign needs more than one lap: it shows for lap 3 of 3, but not for 1 of 1.
    m_FinalLap->SetActive(lap == laps && laps > 1);
    // The animations are made to outlast their end, since they are restarted for each new lap.
    for (const Handle<YxTweenAnimation>& animation : m_CurrentLapTweens)
        animation->tween.Persistent().Restart();
    // One animation is enough to report the end; hooking up all of them would call the handler
    // several times for a lap. The test is needed because front() of an empty list is undefined.
    if (!m_CurrentLapTweens.empty())
        m_CurrentLapTweens.front()->tween.WhenComplete(
            {this, &YxIngameUI::OnCompleteShowCurrentLap});
}

void YxIngameUI::SetCurrentTime(float seconds)
{
    m_UITimes->SetCurrentTime(seconds);
}

void YxIngameUI::SetBestLapTime(float seconds)
{
    m_UITimes->SetBestLapTime(seconds);
}

void YxIngameUI::BestTime(float seconds)
{
    StoreIfBest(seconds);
    // Read back from the store instead of taken from the argument, so a slower race leaves the old
    // best on display.
    m_UITimes->SetMyBestTime(StoredBestTime());
}

void YxIngameUI::PrevBestTime_TimeAttack()
{
    m_UITimes->SetMyBestTime(StoredBestTime());
}

void YxIngameUI::BestTime_TimeAttack(float seconds)
{
    // Must be read before BestTime, which may replace the stored value; comparing the two
    // afterwards tells whether this run was a new best.
    const float before = StoredBestTime();
    YxLog::Nor("PrevBestTime_TimeAttack ", before);
    YxLog::Nor("BestTime_TimeAttack ", seconds);
    BestTime(seconds);
    if (StoredBestTime() != before)
        YxLog::Nor("BestTime_TimeAttack ", seconds);
}

void YxIngameUI::ShowTimeAttackTimeGuide(bool isBehind, float gap)
{
    m_UITimeGap->SetState(isBehind, gap, true);
}

void YxIngameUI::SetTcpPing(int64_t ping)
{
    // OnStart switches this label off, so pings are dropped until something switches it on. The
    // UDP label has no such test.
    if (m_TextTcpPing->Object().IsActive())
        m_TextTcpPing->SetText(std::to_string(ping) + "ms");
}

void YxIngameUI::SetUdpPing(int64_t ping)
{
    m_TextUdpPing->SetText(std::to_string(ping) + "ms");
}

// --- buttons ---

void YxIngameUI::BindButtons()
{
    // Gives the same action to each trigger in a list. Empty entries are skipped, so a layout may
    // do without a button.
    const auto bind = [this](const Triggers& triggers, void (YxIngameUI::*action)())
    {
        for (const Handle<engine::ActionTrigger>& trigger : triggers)
            if (trigger)
                trigger->m_OnPress.Set({this, action});
    };
    bind(m_ListUIEventLobby, &YxIngameUI::OnClickLobby);
    bind(m_ListUIEventRestart, &YxIngameUI::OnClickRestart);
    bind(m_ListUIEventExit, &YxIngameUI::OnClickExitGame);
    bind({m_ListUIEventReward}, &YxIngameUI::ShowReward);
    bind({m_ListUIPost}, &YxIngameUI::OnPostSetting);
}

void YxIngameUI::OnClickLobby()
{
    LeaveRaceForLobby(true);
}

void YxIngameUI::OnClickRestart()
{
    // With a scene manager the race scene is loaded again; in a race without one, the IngameScene
    // in the world restarts itself. If neither exists, the press does nothing.
    if (YxSceneMgr* const scenes = YxSceneMgr::Get())
        scenes->ChangeScene(SceneType::Ingame, true);
    else if (const auto* const race = engine::World::Get().FindComponent<IngameScene>())
        race->RestartRace();
}

void YxIngameUI::OnClickExitGame()
{
    if (YxApplicationMgr* const application = YxApplicationMgr::Get())
        application->ExitAfterWait();
}

void YxIngameUI::OnPostSetting()
{
    // The camera is told by a message name, so this screen needn't know its class. A camera that
    // isn't a component gets nothing.
    if (const Component* const camera = YxGameGlobals::Camera().AsComponent())
        camera->Object().Send("OnPostSettings");
}

// Not bound in BindButtons, but listed by name in DESCRIBE, as is OnClickDriftBooster; renaming
// either means changing that list too. Both report the press and send no release.
void YxIngameUI::OnClickBooster()
{
    if (m_Local)
        m_Local->m_Input.OnBoosterPress(true);
}

void YxIngameUI::OnClickDriftBooster()
{
    if (m_Local)
        m_Local->m_Input.OnDriftBooster(true);
}
}    // namespace game
