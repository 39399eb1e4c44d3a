// Implements what the networking needs from the screens and the application, which belong to a
// higher layer.
#pragma once

#include "engine/base/Thing.h"
#include "game/net/lobby/RoomCallbacks.h"
#include "game/net/web/WebCallbacks.h"

#include <map>

namespace game
{
class PopupUI;

// StartGame passes one as a shared pointer to Servers::Create, which hands it on to the login
// object. Callbacks given to the popups run when the player responds, after the call has returned.
class WebScreens : public WebCallbacks
{
public:
    void ShowMessage(const std::string& textKey, std::function<void()> onOk) override;
    void ShowQuestion(const std::string& textKey, std::function<void()> onOk,
                      std::function<void()> onCancel) override;
    void ShowError(const std::string& textKey) override;
    void ShowBulletin(const Bulletin& bulletin, std::function<void()> onOk) override;

    void UpdateLoadingProgress(float fraction) override;

    bool IsAtTitle() const override;
    void StartConnectServer() override;
    void Restart() override;
    void Exit() override;
    void ExitAfterWait() override;

private:
    // The last popup shown for each error text. Entries are overwritten, never erased, so the map
    // grows only with the number of different texts.
    std::map<std::string, engine::Handle<PopupUI>> m_ErrorPopups;
};

// Holds no state: both methods go straight to the room menu or the scene manager.
class RoomScenes : public RoomCallbacks
{
public:
    bool LeaveIfStartMissed() const override;
    void ChangeToIngameScene(const std::string& sceneName) override;
};
}    // namespace game
