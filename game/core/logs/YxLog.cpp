#include "game/core/logs/YxLog.h"

#include "engine/base/Device.h"
#include "engine/object/World.h"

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

std::deque<YxLogMessage> s_Messages;

engine::Severity SeverityOf(YxLog::E_Level level)
{
    switch (level)
    {
    case YxLog::E_Level::Log:
        return engine::Severity::Normal;
    case YxLog::E_Level::Warning:
        return engine::Severity::Warning;
    default:
        return engine::Severity::Error;
    }
}
}    // namespace

void YxLog::OnCreate()
{
    if (m_Inst)
    {
        Error(E_Category::Always, "a second logging component is switched off");
        SetEnabled(false);
        return;
    }
    m_Inst = this;
}

void YxLog::OnDestroy()
{
    if (m_Inst.Id() == InstanceId())
        s_IsWriting = false;
}

void YxLog::Write(engine::Severity severity, const std::string& text)
{
    const std::string line = "YxLog _ " + text;
    switch (severity)
    {
    case engine::Severity::Normal:
        return engine::Log(line);
    case engine::Severity::Warning:
        return engine::Warn(line);
    case engine::Severity::Error:
        return engine::LogError(line);
    }
}

void YxLog::Write(E_Level level, E_Category category, std::string text)
{
    Write(SeverityOf(level), "Category : " + engine::EnumName(category) + " - " + text);

    const uint32_t categoryBit = 1u << static_cast<uint32_t>(category);
    if (!(m_eCategory & categoryBit) || !(m_eLevel & static_cast<uint32_t>(level)))
        return;
    if (category == E_Category::Load)
        text = Join("[", engine::World::Get().Time().RealTime(), "] ", text);
    s_Messages.push_back({level, category, std::move(text), engine::StackTrace()});
    if (s_Messages.size() > MAX_SIZE_MESSAGE_QUEUE)
        s_Messages.erase(s_Messages.begin(), s_Messages.begin() + REMOVE_SIZE_MESSAGE);
}

const std::deque<YxLogMessage>& YxLog::Messages()
{
    return s_Messages;
}

void YxLog::ClearLogData()
{
    s_Messages.clear();
}
}    // namespace game
