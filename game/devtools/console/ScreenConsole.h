// `--show console`: overlays the frame rate and the latest log, room and relay lines.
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
    static void CreateIfEnabled();    // creates a console that outlives all scenes

    // Messages are cut to 255 characters, then split into lines.
    void AddMessage(std::string_view message) override { AddLines(message, "{0}"); }
    void AddMessage(Log::LogLevel logLevel, std::string_view message) override;
    // Unused in the game; the first error opens the panel.
    void AddErrorMessage(std::string_view message);

    std::string GetMessageText() const;
    std::string GetKeyboardInputText() const;

    // Counts of key presses, for temporary debugging code to fill.
    std::map<std::string, int> m_DicTouchInfo;

protected:
    void OnStart() override;
    void Frame(float seconds) override;
    void LateFrame(float seconds) override;

private:
    void AddLines(std::string_view message, std::string_view format);
    void MeasureFrameRate();
    void ShowPanel(glm::vec2 origin);

    float m_UpdateInterval = 0.5f;    // seconds over which the frame rate is averaged
    // Despite its name, hides the panel while there is nothing to show.
    bool showKeyboardInput = false;
    int maxMessages = 25;
    glm::vec2 consoleStartPos{0.01f, 0.065f};    // pixels of a 1280x720 screen
    glm::vec2 boxSize{175, 25};                  // pixels, not scaled
    // Font sizes for a screen width of 1280 pixels.
    int defaultFontSize = 23;
    // Small enough for captions to fit their boxes on a screen that is 2560 pixels wide.
    int defaultButtonFontSize = 12;

    double m_LastInterval = 0;
    int m_Frames = 0;
    std::string m_FpsText;
    std::deque<std::string> m_Messages;    // oldest first
    bool m_HideMessages = true;
    int m_ErrorCount = 0;
    engine::ImmediateStyle m_MessageStyle;
    engine::ImmediateStyle m_ButtonStyle;
};
}    // namespace game
