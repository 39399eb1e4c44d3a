// What the web client needs from the screens and the application, which belong to a higher layer.
#pragma once

#include "game/net/web/Bulletin.h"

#include <functional>

namespace game
{
class WebCallbacks
{
public:
    virtual ~WebCallbacks() = default;

    // Shows a system popup with one button. The back key doesn't close it.
    virtual void ShowMessage(const std::string& textKey, std::function<void()> onOk) {}
    // Shows a popup with two buttons. The back key presses the second one.
    virtual void ShowQuestion(const std::string& textKey, std::function<void()> onOk,
                              std::function<void()> onCancel)
    {
    }
    // Shows the popup only once, even if several requests fail with the same text at once.
    virtual void ShowError(const std::string& textKey) {}
    virtual void ShowBulletin(const Bulletin& bulletin, std::function<void()> onOk) {}

    virtual void UpdateLoadingProgress(float fraction) {}

    virtual bool IsAtTitle() const { return true; }
    virtual void StartConnectServer() {}    // called when all tables are loaded
    virtual void Restart() {}
    virtual void Exit() {}
    virtual void ExitAfterWait() {}
};
}    // namespace game
