// What the web client needs of the screens and of the application, which stand above it.
#pragma once

#include "game/net/web/Bulletin.h"

#include <functional>

namespace game
{
class WebNeighbours
{
public:
    virtual ~WebNeighbours() = default;

    // System popups with one button, which the back key doesn't close.
    virtual void ShowMessage(const std::string& textKey, std::function<void()> onOk) {}
    // With a second button, which the back key presses.
    virtual void ShowQuestion(const std::string& textKey, std::function<void()> onOk,
                              std::function<void()> onCancel)
    {
    }
    virtual void ShowError(const std::string& textKey) {}    // once, however many fail together
    virtual void ShowBulletin(const Bulletin& bulletin, std::function<void()> onOk) {}

    virtual void UpdateLoadingProgress(float share) {}

    virtual bool IsAtTitle() const { return true; }
    virtual void StartConnectServer() {}    // all tables are there
    virtual void Restart() {}
    virtual void Exit() {}
    virtual void ExitAfterWait() {}
};
}    // namespace game
