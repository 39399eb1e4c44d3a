// The game's log. It is silent until the logging component of the persistent scene is told to
// write; what isn't written costs next to nothing.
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

    // As the last part of a line: it is kept in place of where the program stands now.
    struct Trace
    {
        std::string text;
    };

    // --- one line, made of texts, numbers, flags, members of enumerations, exceptions, objects and
    // components. From any thread ---
    template <class... Parts> static void Nor(const Parts&... parts)
    {
        if (IsWriting())
            Write(E_Level::Log, Join(parts...).whole);
    }
    template <class... Parts> static void Toast(const Parts&... parts) { Nor(parts...); }
    template <class... Parts> static void War(const Parts&... parts)
    {
        if (IsWriting())
            Write(E_Level::Warning, Join(parts...).whole);
    }
    template <class... Parts> static void Err(const Parts&... parts)
    {
        if (IsWriting())
            Write(E_Level::Error, Join(parts...).whole);
    }

    // --- the same under a category, and kept as a record where the masks allow it. Only the record
    // names objects and components ---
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

    // Start-up sets it, from a setting, when the logging component stands in its scene.
    static void SetForceWriteLog(bool writes) { s_IsWriting = writes && m_Inst; }

    // --- the records, the oldest first; each is followed by one for every line of its trace ---

    // Which categories (1 << category) and levels are kept: none at first.
    inline static uint32_t m_eCategory = 0;
    inline static uint32_t m_eLevel = 0;
    static void Record(E_Level level, E_Category category, std::string text,
                       std::optional<std::string> stackTrace = std::nullopt);
    static const std::deque<YxLogMessage>& Messages();
    static int GetLogCount();
    static void ClearLogData();    // the view stays

    // A viewer pages through the records that had a level of the mask when it last filtered.
    static int FilterLevel();    // how many those are
    static int GetCurrentLogCount();
    // A full page, as near to the position as there is one. Valid until the next FilterLevel.
    static std::span<const YxLogMessage> GetLogList(int position, int pageSize);
    static std::string TokenFiltering(const YxLogMessage& record, char end);    // its text up to it

    inline static bool bDisplayLogView = false;    // whether the agent of DBG takes messages

    // --- the engine's own lines: they come under the category System, and the first exception
    // among them is reported as a crash ---
    void HandleEngineLog();    // from now on; start-up asks for it if a setting says so
    void LogMessageHandler(const std::string& text, const std::string& stackTrace, E_Level level);

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    struct Line
    {
        std::string whole;
        std::string withoutThings;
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
    inline static std::atomic<bool> s_IsWriting = false;    // other threads write lines, too
};

struct YxLogMessage
{
    YxLog::E_Level LogLevel;
    uint32_t Category;    // its bit; none for a line of a trace
    std::string Message;
    std::string StackTrace;
    bool IsCallStack;    // a line of the trace of the record before
};
}    // namespace game
