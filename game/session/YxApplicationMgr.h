// The first component of "Global": sets up the process, starts the first scene, and handles pause,
// restart and exit. It lives as long as the application.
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

    // For programs that don't load the scene "Global", which normally contains this component. The
    // new component survives all scene changes, starts no scene, and sets up no packages.
    static YxApplicationMgr& CreateStandalone();

    // The player's language, overriding the one set in the scene "Global".
    static inline YxLocale PlayerLocale = YxLocale::Unknown;

    engine::CallbackList<float> AppPauseListeners;    // called with the world's RealTime()
    // Called with the time in the background, in seconds.
    engine::CallbackList<float> AppResumeListeners;
    engine::CallbackList<> AppRestartListeners;

    // Signs out from all servers, and returns to the title once any current scene change has ended.
    void Restart();
    engine::Routine WaitTiming();    // calls Restart after a second

    void Exit();
    void ExitAfterWait();    // exits after a second
    bool IsExiting() const { return m_IsExiting; }

    static void WriteDeviceInfo();    // logs the device's properties as warnings

    bool DestroyScreenConsole = false;    // removes the ScreenConsole unless its switch is on

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnApplicationPause(bool paused) override;
    void OnApplicationResume(float secondsInBackground) override
    {
        AppResumeListeners(secondsInBackground);
    }
    void OnDestroy() override;

private:
    void SetUpLogs() const;
    void SetUpGraphics() const;
    void SetUpPackages() const;
    void LeaveOnlineRace() const;
    void OnTrackMissing();
    engine::Routine ExitRoutine();

    inline static engine::Handle<YxApplicationMgr> s_Instance;

    game::BundleLoadType BundleLoadType = game::BundleLoadType::None;
    bool DisableLogging = false;    // turns off the loggers in game/core/logs/Log.h
    YxLocale m_CurrentLocale = YxLocale::CN;
    bool m_IsStandalone = false;
    bool m_IsExiting = false;
};
}    // namespace game
