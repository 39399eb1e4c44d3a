// The game's log. It is off by default; --show log turns it on.
//
//     YxLog::Nor("lap ", lap, " of ", laps);
//     YxLog::Error(YxLog::E_Category::Track, "no start point, the kart stands at the origin");
#pragma once

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/reflect/Enum.h"

#include <atomic>
#include <deque>

namespace game
{
struct YxLogMessage;

class YxLog : public engine::Component
{
    COMPONENT(YxLog, engine::Component)

public:
    enum class E_Level
    {
        Error = 1,
        Assert = 2,
        Warning = 4,
        Log = 8,
        Exception = 16
    };

    enum class E_Category
    {
        Always,
        AccelTest,
        Asset,
        Camera,
        CashFixed,
        Careeer,
        Cars,
        CharSkill,
        Event,
        Friends,
        Gacha,
        Tuvel,
        Load,
        Local,
        MagicBox,
        Period,
        Product,
        Ranking,
        hkDalvo,
        SkillTest,
        Social,
        Sound,
        System,
        Track,
        Track_Shortcut,
        Tutorial,
        UI,
        Packet,
        WPacket,
        None
    };

    // Pass a Trace as the last part of a line to store this stack trace instead of the current one.
    struct Trace
    {
        std::string text;
    };

    // --- lines ---
    // Parts can be strings, numbers, bools, enum values, exceptions, objects and components.
    // Thread-safe.
    template <class... Parts> static void Nor(const Parts&... parts)
    {
        if (IsWriting())
            Write(E_Level::Log, Join(parts...).fullText);
    }
    template <class... Parts> static void Toast(const Parts&... parts) { Nor(parts...); }
    template <class... Parts> static void War(const Parts&... parts)
    {
        if (IsWriting())
            Write(E_Level::Warning, Join(parts...).fullText);
    }
    template <class... Parts> static void Err(const Parts&... parts)
    {
        if (IsWriting())
            Write(E_Level::Error, Join(parts...).fullText);
    }

    // --- lines with a category ---
    // Lines with a category are also stored as records if the masks below allow it. Only the
    // records contain the names of objects and components.
    template <class... Parts> static void Normal(E_Category category, const Parts&... parts)
    {
        if (IsWriting())
            Write(E_Level::Log, category, Join(parts...));
    }
    template <class... Parts> static void Warning(E_Category category, const Parts&... parts)
    {
        if (IsWriting())
            Write(E_Level::Warning, category, Join(parts...));
    }
    template <class... Parts> static void Error(E_Category category, const Parts&... parts)
    {
        if (IsWriting())
            Write(E_Level::Error, category, Join(parts...));
    }

    // Turns the log on or off. Can't turn it on before the logging component exists.
    static void SetForceWriteLog(bool writes) { s_IsWriting = writes && m_Inst; }

    // --- records ---
    // Records are stored oldest first. Each is followed by one record per line of its stack trace.

    // Which categories (1 << category) and levels are stored: none by default.
    inline static uint32_t m_eCategory = 0;
    inline static uint32_t m_eLevel = 0;
    static void Record(E_Level level, E_Category category, std::string text,
                       std::optional<std::string> stackTrace = std::nullopt);
    static const std::deque<YxLogMessage>& Messages();
    static int GetLogCount();
    static void ClearLogData();    // keeps the records found by FilterLevel

    // Copies the records whose level is in m_eLevel, and returns their number. GetLogList returns
    // the copies page by page.
    static int FilterLevel();
    static int GetCurrentLogCount();
    // Returns a page that starts at `position`, or earlier if it wouldn't be full. Valid until the
    // next FilterLevel.
    static std::span<const YxLogMessage> GetLogList(int position, int pageSize);
    // Returns the record's text up to `end`.
    static std::string TokenFiltering(const YxLogMessage& record, char end);

    inline static bool bDisplayLogView = false;    // lets sc_Log_Agent accept messages

    // --- lines from the engine ---
    // Records the engine's log lines under the category System, and reports the first exception
    // among them as a crash.
    void HandleEngineLog();    // called at start-up if the preference "HandleEngineLog" is set
    void LogMessageHandler(const std::string& text, const std::string& stackTrace, E_Level level);

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    struct Line
    {
        std::string fullText;
        std::string textWithoutObjects;
        std::optional<std::string> trace;

        void Add(const Trace& given) { trace = given.text; }
        void Add(const engine::SceneObject& object);
        void Add(const engine::Component& component);
        void Add(const std::exception& error) { Add(engine::FormatValue(error.what())); }
        void Add(const engine::FormatValue& value);
        template <engine::DescribedEnum T> void Add(T member) { Add(engine::EnumName(member)); }
    };
    template <class... Parts> static Line Join(const Parts&... parts)
    {
        Line line;
        (line.Add(parts), ...);
        return line;
    }

    static bool IsWriting() { return s_IsWriting.load(std::memory_order_relaxed); }
    static void Write(E_Level level, const std::string& text);
    static void Write(E_Level level, E_Category category, Line line);

    bool m_ExceptionOccured = false;

    inline static engine::Handle<YxLog> m_Inst;
    inline static std::atomic<bool> s_IsWriting = false;    // read by other threads, too
};

struct YxLogMessage
{
    YxLog::E_Level LogLevel;
    uint32_t Category;    // the category's bit; 0 for a line of a stack trace
    std::string Message;
    std::string StackTrace;
    bool IsCallStack;    // true for a line of a stack trace
};
}    // namespace game
