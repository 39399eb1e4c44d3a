// The game's log. It is silent until the logging component of the persistent scene is told to
// write; what isn't written costs next to nothing.
//
//     YxLog::Nor("lap ", lap, " of ", laps);
//     YxLog::Error(YxLog::E_Category::Track, "no start point, the kart stands at the origin");
#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/reflect/Enum.h"

#include <atomic>
#include <deque>
#include <sstream>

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

    // --- one line, made of texts and numbers ---
    template <class... Parts> static void Nor(const Parts&... parts)
    {
        if (IsWriting())
            Write(engine::Severity::Normal, Join(parts...));
    }
    template <class... Parts> static void Toast(const Parts&... parts) { Nor(parts...); }
    template <class... Parts> static void War(const Parts&... parts)
    {
        if (IsWriting())
            Write(engine::Severity::Warning, Join(parts...));
    }
    template <class... Parts> static void Err(const Parts&... parts)
    {
        if (IsWriting())
            Write(engine::Severity::Error, Join(parts...));
    }

    // --- the same under a category, and kept in the list below where the masks allow it ---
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

    // Which categories (1 << category) and levels are kept: none at first.
    inline static uint32_t m_eCategory = 0;
    inline static uint32_t m_eLevel = 0;
    static const std::deque<YxLogMessage>& Messages();    // the oldest first
    static void ClearLogData();

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    static bool IsWriting() { return s_IsWriting.load(std::memory_order_relaxed); }
    static void Write(engine::Severity severity, const std::string& text);
    static void Write(E_Level level, E_Category category, std::string text);

    template <class... Parts> static std::string Join(const Parts&... parts)
    {
        std::ostringstream text;
        text << std::boolalpha;
        (text << ... << parts);
        return text.str();
    }

    inline static engine::Handle<YxLog> m_Inst;
    inline static std::atomic<bool> s_IsWriting = false;    // other threads write lines, too
};

struct YxLogMessage
{
    YxLog::E_Level level;
    YxLog::E_Category category;
    std::string text;
    std::string stackTrace;
};
}    // namespace game
