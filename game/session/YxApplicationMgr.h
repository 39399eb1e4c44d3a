// The first component of "Global": it sets the process up, starts the first scene, and sees to
// pause, restart and exit. It lives as long as the application.
#pragma once

#include "engine/base/Callback.h"
#include "engine/object/Component.h"
#include "game/assets/packages/BundleLoad.h"
#include "game/data/YxLocalization.h"

namespace game
{
class YxApplicationMgr : public engine::Component
{
    COMPONENT(YxApplicationMgr, engine::Component)

public:
    static YxApplicationMgr* Get() { return s_Instance.Get(); }

    // For a start without "Global": it outlives all scenes, changes none, and knows no packages.
    static YxApplicationMgr& CreateAlone();

    // The player's language, in place of the one that "Global" names.
    static inline YxLocale PlayerLocale = YxLocale::Unknown;

    engine::CallbackList<float> AppPauseListeners;     // get the real seconds since the start
    engine::CallbackList<float> AppResumeListeners;    // get the seconds away
    engine::CallbackList<> AppRestartListeners;

    // Signs out at all servers and goes back to the title, after a scene change that is under way.
    void Restart();
    engine::Routine WaitTiming();    // the same after a second

    void Exit();
    void ExitAfterWait();    // of a second
    bool IsExiting() const { return m_IsExiting; }

    static void WriteDeviceInfo();    // as warnings

    bool DestroyScreenConsole = false;    // the developers' console removes itself

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnApplicationPause(bool paused) override;
    void OnApplicationResume(float secondsAway) override { AppResumeListeners(secondsAway); }
    void OnDestroy() override;

private:
    void SetUpLogs() const;
    void SetUpPicture() const;
    void SetUpPackages() const;
    void LeaveRaceOfRoom() const;
    void LeaveRoomWithoutTrack();
    engine::Routine ExitRoutine();

    inline static engine::Handle<YxApplicationMgr> s_Instance;

    game::BundleLoadType BundleLoadType = game::BundleLoadType::None;
    bool DisableLogging = false;    // of the named loggers
    YxLocale m_CurrentLocale = YxLocale::CN;
    bool m_IsAlone = false;
    bool m_IsExiting = false;
};
}    // namespace game
