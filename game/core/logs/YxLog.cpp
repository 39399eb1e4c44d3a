/*
 * Writes log lines to the engine's log and keeps those with a category in memory as records. The
 * templates in the header join a line's parts and call Write, which passes the line to the engine
 * and, if the category mask has its bit, on to Record. Record checks the level mask and appends
 * the text and its stack trace to s_Records. FilterLevel copies matching records to
 * s_FilteredRecords, the list GetLogList pages through, so it has to run first.
 */
#include "game/core/logs/YxLog.h"

#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "game/core/logs/CrashReport.h"

namespace game
{
DESCRIBE(YxLog)

DESCRIBE_ENUM(YxLog::E_Category, Always, AccelTest, Asset, Camera, CashFixed, Careeer, Cars,
              CharSkill, Event, Friends, Gacha, Tuvel, Load, Local, MagicBox, Period, Product,
              Ranking, hkDalvo, SkillTest, Social, Sound, System, Track, Track_Shortcut, Tutorial,
              UI, Packet, WPacket, None)

namespace
{
constexpr size_t MAX_SIZE_MESSAGE_QUEUE = 1024;
constexpr size_t REMOVE_SIZE_MESSAGE = 100;

std::deque<YxLogMessage> s_Records;
std::vector<YxLogMessage> s_FilteredRecords;

// The last category, None, is 29, so each bit fits into 32 bits. Load, for example, is 12 and
// gives 4096.
uint32_t BitOf(YxLog::E_Category category)
{
    return 1u << static_cast<uint32_t>(category);
}

bool IsRecorded(YxLog::E_Level level)
{
    return YxLog::m_eLevel & static_cast<uint32_t>(level);
}

YxLog::E_Level LevelOf(const engine::LogLine& line)
{
    switch (line.severity)
    {
    case engine::Severity::Normal:
        return YxLog::E_Level::Log;
    case engine::Severity::Warning:
        return YxLog::E_Level::Warning;
    default:
        return line.isException ? YxLog::E_Level::Exception : YxLog::E_Level::Error;
    }
}
}    // namespace

void YxLog::OnCreate()
{
    if (m_Inst)
    {
        Error(E_Category::Always, "a second logging component is disabled");
        SetEnabled(false);
        return;
    }
    m_Inst = this;
}

void YxLog::OnDestroy()
{
    // A second component, disabled in OnCreate, isn't m_Inst and must not turn off the log of the
    // first.
    if (m_Inst.Id() != InstanceId())
        return;
    s_IsWriting = false;
    engine::ObserveLog(nullptr);
}

// --- lines ---

void YxLog::Line::Add(const engine::SceneObject& object)
{
    fullText += object.Name();
}

void YxLog::Line::Add(const engine::Component& component)
{
    fullText += engine::Format("{0} ({1})", component.Object().Name(), component.Class().Name());
}

void YxLog::Line::Add(const engine::FormatValue& value)
{
    const std::string text = value.AsText({}).value();
    fullText += text;
    textWithoutObjects += text;
}

void YxLog::Write(E_Level level, const std::string& text)
{
    const std::string line = "YxLog _ " + text;
    if (level == E_Level::Log)
        engine::Log(line);
    else if (level == E_Level::Warning)
        engine::Warn(line);
    else
        engine::LogError(line);
}

void YxLog::Write(E_Level level, E_Category category, Line line)
{
    Write(level, "Category : " + engine::EnumName(category) + " - " + line.textWithoutObjects);
    // The category mask is checked here and the level mask in Record, so a direct call of Record
    // skips the category mask.
    if (m_eCategory & BitOf(category))
        Record(level, category, std::move(line.fullText), std::move(line.trace));
}

// --- records ---

void YxLog::Record(E_Level level, E_Category category, std::string text,
                   std::optional<std::string> stackTrace)
{
    if (!IsRecorded(level))
        return;
    if (category == E_Category::Load)
        text = engine::Format("[{0}] {1}", float(engine::World::Get().Time().RealTime()), text);
    // Taken after the level check, so lines that aren't recorded cost no stack trace. The views in
    // `calls` point into this string, so it is copied into the record, not moved.
    const std::string trace = stackTrace ? *stackTrace : engine::StackTrace();
    s_Records.push_back({level, BitOf(category), std::move(text), trace, false});

    std::vector<std::string_view> calls = engine::Split(trace, '\n');
    if (!calls.empty() && calls.back().empty())
        calls.pop_back();
    for (const std::string_view call : calls)
        s_Records.push_back({E_Level::Log, 0, std::string(8, ' ').append(call), {}, true});

    // Drops the oldest 100 entries at once, so 1025 become 925. Lines of a stack trace count as
    // entries, so the cut can fall inside a trace and leave its remaining lines at the front.
    if (s_Records.size() > MAX_SIZE_MESSAGE_QUEUE)
        s_Records.erase(s_Records.begin(), s_Records.begin() + REMOVE_SIZE_MESSAGE);
}

const std::deque<YxLogMessage>& YxLog::Messages()
{
    return s_Records;
}

int YxLog::GetLogCount()
{
    return static_cast<int>(s_Records.size());
}

void YxLog::ClearLogData()
{
    s_Records.clear();
}

int YxLog::FilterLevel()
{
    s_FilteredRecords.clear();
    // Lines of a stack trace have the level Log, so a mask of 4 finds warnings without their
    // traces.
    std::ranges::copy_if(s_Records, std::back_inserter(s_FilteredRecords), IsRecorded,
                         &YxLogMessage::LogLevel);
    return GetCurrentLogCount();
}

int YxLog::GetCurrentLogCount()
{
    return static_cast<int>(s_FilteredRecords.size());
}

std::span<const YxLogMessage> YxLog::GetLogList(int position, int pageSize)
{
    // The page size is limited first, so the upper limit of the position can't be negative. With
    // 30 records, position 25 and page size 20 give position 10, the last full page.
    pageSize = std::clamp(pageSize, 0, GetCurrentLogCount());
    position = std::clamp(position, 0, GetCurrentLogCount() - pageSize);
    return std::span(s_FilteredRecords).subspan(size_t(position), size_t(pageSize));
}

std::string YxLog::TokenFiltering(const YxLogMessage& record, char end)
{
    return record.Message.substr(0, record.Message.find(end));
}

// --- the engine's own lines ---

void YxLog::HandleEngineLog()
{
    engine::ObserveLog([self = engine::Handle<YxLog>(this)](const engine::LogLine& line)
                       { self->LogMessageHandler(line.text, line.stackTrace, LevelOf(line)); });
}

void YxLog::LogMessageHandler(const std::string& text, const std::string& stackTrace, E_Level level)
{
    // Comes before the level check, so a crash is reported even if exceptions aren't recorded. The
    // flag is set by the first exception, and later ones aren't uploaded.
    if (level == E_Level::Exception && !std::exchange(m_ExceptionOccured, true))
        CrashReport::Upload(text, stackTrace);
    if (!IsRecorded(level))
        return;
    if (level == E_Level::Error || level == E_Level::Exception)
        Error(E_Category::System, text, Trace{stackTrace});
    else if (level == E_Level::Warning)
        Warning(E_Category::System, text, Trace{stackTrace});
    else
        Normal(E_Category::System, text, Trace{stackTrace});
}
}    // namespace game
