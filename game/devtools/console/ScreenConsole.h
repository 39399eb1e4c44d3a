// `--show console`: the frame rate, and the latest lines of loggers, room and relay, over whatever
// runs.
#pragma once

#include "engine/input/ImmediateUi.h"
#include "game/core/logs/DeveloperConsole.h"

#include <deque>
#include <map>

namespace game
{
class ScreenConsole : public DeveloperConsole
{
    COMPONENT(ScreenConsole, DeveloperConsole)

public:
    static void CreateIfSwitchedOn();    // one that outlives all scenes

    // Each takes the first 255 characters, line by line.
    void AddMessage(std::string_view message) override { AddLines(message, "{0}"); }
    void AddMessage(Log::LogLevel logLevel, std::string_view message) override;
    void AddErrorMessage(std::string_view message);    // counted; the first one opens the panel

    std::string GetMessageText() const;
    std::string GetKeyboardInputText() const;

    std::map<std::string, int> m_DicTouchInfo;    // for whoever wants to count presses

protected:
    void OnStart() override;
    void Frame(float seconds) override;
    void LateFrame(float seconds) override;

private:
    void AddLines(std::string_view message, std::string_view format);
    void MeasureFrameRate();
    void ShowPanel(glm::vec2 origin);

    float m_UpdateInterval = 0.5f;     // seconds over which the frames are counted
    bool showKeyboardInput = false;    // then there is no panel while it has nothing to show
    int maxMessages = 25;
    glm::vec2 consoleStartPos{0.01f, 0.065f};    // pixels of a 1280x720 screen
    glm::vec2 boxSize{175, 25};                  // pixels of any screen
    int defaultFontSize = 23;          // of messages, as the next at a width of 1280 pixels
    int defaultButtonFontSize = 12;    // captions then still fit their boxes at 2560

    double m_LastInterval = 0;
    int m_Frames = 0;
    std::string m_FpsText;
    std::deque<std::string> m_Messages;    // the oldest first
    bool m_HideMessages = true;
    int m_ErrorCount = 0;
    engine::ImmediateStyle m_MessageStyle;
    engine::ImmediateStyle m_ButtonStyle;
};
}    // namespace game
