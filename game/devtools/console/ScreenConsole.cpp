/*
 * Draws the frame rate and a panel of log lines over the game. Messages are shortened, split into
 * lines and wrapped in colour tags before they join the m_Messages queue, whose oldest lines Frame
 * removes. LateFrame draws everything anew each time, and the panel's buttons change the shared
 * state while they are being drawn.
 */
#include "game/devtools/console/ScreenConsole.h"

#include "engine/base/Switch.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "engine/render/Screen.h"
#include "game/session/YxApplicationMgr.h"

namespace game
{
using namespace engine;

DESCRIBE(ScreenConsole, m_UpdateInterval, showKeyboardInput, maxMessages, consoleStartPos, boxSize,
         defaultFontSize, defaultButtonFontSize)

namespace
{
Switch s_ShowConsole("console", "the frame rate and the latest log, room and relay lines",
                     Switch::Other);

constexpr glm::vec2 ReferenceSize{1280, 720};
constexpr std::string_view RedFormat = "<color=red>{0}</color>";

// Counts UTF-16 units, so characters outside the basic plane count twice.
std::string FirstCharacters(std::string_view text, size_t count)
{
    // Decoding 4 * count bytes is enough: a UTF-16 unit takes at most 3 bytes in UTF-8, so the
    // limit is reached before a last character that the cut may have split.
    std::u32string characters = ToCharacters(text.substr(0, 4 * count));
    size_t length = 0;
    // Stops before a character that doesn't fit whole. With a limit of 3, two letters and an emoji
    // count 1, 2, then 4, so only the letters stay.
    for (size_t units = 0; length < characters.size(); ++length)
        if ((units += characters[length] > 0xFFFF ? 2 : 1) > count)
            break;
    return FromCharacters(characters.substr(0, length));
}

ImmediateStyle ConsoleStyle(int fontSize, ImmediateStyle::Alignment alignment, bool isText)
{
    // Font sizes are meant for a width of 1280: size 20 becomes 30 on a screen 1920 pixels wide.
    return {.fontSize = int(std::nearbyint(float(fontSize * Screen::Width()) / ReferenceSize.x)),
            .alignment = alignment,
            .wraps = isText,
            .clips = isText,
            .colour = {1, 0, 1, 1},
            .background = {0, 0, 0, 0.7f}};
}
}    // namespace

void ScreenConsole::CreateIfEnabled()
{
    if (!s_ShowConsole)
        return;
    SceneObject& object = SceneObject::Create("ScreenConsole");
    World::Get().KeepAcrossScenes(object);
    object.Add<ScreenConsole>();
    game::Log::LoadLogConfig();    // before the title screen does it, so that no line is lost
}

void ScreenConsole::OnStart()
{
    const YxApplicationMgr* const application = YxApplicationMgr::Get();
    // A console from CreateIfEnabled stays, because its switch is on. This only removes one that
    // was created in another way.
    if (application && application->DestroyScreenConsole && !s_ShowConsole)
        Object().Destroy();
    m_MessageStyle = ConsoleStyle(defaultFontSize, ImmediateStyle::Alignment::LowerLeft, true);
    m_ButtonStyle =
        ConsoleStyle(defaultButtonFontSize, ImmediateStyle::Alignment::UpperCentre, false);
}

// --- lines ---

void ScreenConsole::AddMessage(game::Log::LogLevel logLevel, std::string_view message)
{
    // Indexed by log level, so the order has to match the enum. Levels beyond the third are
    // dropped.
    constexpr std::array Formats{std::string_view("<color=magenta>{0}</color>"),
                                 std::string_view("<color=yellow>{0}</color>"), RedFormat};
    if (size_t(logLevel) < Formats.size())
        AddLines(message, Formats[size_t(logLevel)]);
}

void ScreenConsole::AddErrorMessage(std::string_view message)
{
    AddLines(message, RedFormat);
    // Only the first error since the last clearing opens a hidden panel. Later ones just raise the
    // count, so the player can hide the panel again.
    if (m_ErrorCount++ == 0)
        m_HideMessages = false;
}

void ScreenConsole::AddLines(std::string_view message, std::string_view format)
{
    const std::string text = FirstCharacters(message, 255);
    const std::vector<std::string_view> lines = Split(text, '\n');
    for (const std::string_view& line : lines)
    {
        // Removes the return of a "\r\n" pair. The last line has no line feed after it and keeps
        // its return: "a\r\nb\r" gives "a" and "b\r".
        const bool hasReturn = &line != &lines.back() && line.ends_with('\r');
        // Each line needs its own colour tags, because Frame removes lines one by one.
        m_Messages.push_back(Format(format, line.substr(0, line.size() - hasReturn)));
    }
}

std::string ScreenConsole::GetMessageText() const
{
    std::string text;
    for (const std::string& line : m_Messages)
        (text += line) += '\n';
    return text;
}

std::string ScreenConsole::GetKeyboardInputText() const
{
    std::string text;
    for (const auto& [name, count] : m_DicTouchInfo)
        text += Format("{0}: {1}\n", name, count);
    return text;
}

// --- each frame ---

void ScreenConsole::Frame(float)
{
    // Removes one line per frame, so that a burst stays readable. An online race logs more than
    // that, so at most MaxExtraLines extra lines are kept.
    constexpr size_t MaxExtraLines = 200;
    // The signed comparison lets a limit of zero or less empty the queue. Otherwise the queue
    // settles one line below maxMessages.
    if (!m_Messages.empty() && int(m_Messages.size()) >= maxMessages)
        m_Messages.pop_front();
    // Without the max, a negative limit would turn into a huge unsigned size.
    while (m_Messages.size() > size_t(std::max(maxMessages, 0)) + MaxExtraLines)
        m_Messages.pop_front();
    MeasureFrameRate();
}

void ScreenConsole::MeasureFrameRate()
{
    ++m_Frames;
    const double now = World::Get().Time().RealTime();
    // Also keeps the divisor below above zero, as long as the interval isn't negative.
    if (now <= m_LastInterval + m_UpdateInterval)
        return;
    // Averages over the whole interval and restarts the count: 30 frames in 0.5 seconds give 60.
    m_FpsText = Format("FPS: {0:f2}\n", std::exchange(m_Frames, 0) / (now - m_LastInterval));
    m_LastInterval = now;
}

void ScreenConsole::LateFrame(float)
{
    // Scales the position from 1280 x 720 to the screen: (64, 36) becomes (96, 54) at 1920 x 1080.
    const glm::vec2 origin =
        consoleStartPos * glm::vec2(Screen::Width(), Screen::Height()) / ReferenceSize;
    ImmediateUi::Box({origin.x, origin.y, boxSize.x, boxSize.y}, m_FpsText, m_ButtonStyle);
    // With showKeyboardInput set, the panel appears only when there is something to list;
    // otherwise it is always there.
    if (!showKeyboardInput || !m_Messages.empty() || !m_DicTouchInfo.empty())
        ShowPanel(origin + glm::vec2(0, boxSize.y));
}

void ScreenConsole::ShowPanel(glm::vec2 origin)
{
    const auto isPressed = [&](int column, const std::string& caption)
    {
        return ImmediateUi::Button(
            {origin.x + float(column) * boxSize.x, origin.y, boxSize.x, boxSize.y}, caption,
            m_ButtonStyle);
    };
    const std::string toggle = !m_HideMessages ? "Hide Messages"
                               : m_ErrorCount < 1
                                   ? "Show Messages"
                                   : Format("<color=red>Show Messages ({0})</color>", m_ErrorCount);
    // A press flips the flag. The caption was chosen before that, so it changes in the next frame.
    m_HideMessages ^= isPressed(0, toggle);
    if (m_HideMessages)
        return;
    if (isPressed(1, "Clear Messages"))
    {
        m_Messages.clear();
        m_DicTouchInfo.clear();
        m_ErrorCount = 0;
        return;
    }
    const float top = origin.y + boxSize.y;
    ImmediateUi::Box({origin.x, top, float(Screen::Width()), float(Screen::Height()) - top},
                     GetMessageText(), m_MessageStyle);
}
}    // namespace game
