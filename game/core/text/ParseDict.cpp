/*
 * Reads typed members of a JSON object. Each overload looks up the member, tests its type and
 * passes the result to CheckAndLog, which logs the outcome and decides whether the value may be
 * stored. The variable is written only after that, so a failed call leaves it as it was.
 */
#include "game/core/text/ParseDict.h"

#include "game/core/logs/YxLog.h"

namespace game
{
namespace
{
// Logs the member's value, or why it is skipped. Returns true if it should be stored.
bool CheckAndLog(std::string_view key, const engine::Json& member, bool fits,
                 std::string_view wanted)
{
    // Absence is tested first, so a missing key is logged as missing and not as a wrong type. A
    // wrong type goes straight to the engine's log and so appears even while YxLog is off.
    if (member.IsAbsent())
        YxLog::Nor("not found key : ", key);
    else if (!fits)
        engine::Warn(engine::Format("{0} isn't a {1} and is ignored", key, wanted));
    else if (member.IsBool())
        YxLog::Nor(key, " : ", member.Bool());
    else
        YxLog::Nor(key, " : ", member.IsText() || member.IsNull() ? member.Text() : member.Write());
    return fits && !member.IsAbsent();
}
}    // namespace

bool ParseDict(const engine::Json& dictionary, std::string_view key, bool& flag)
{
    const engine::Json member = dictionary[key];
    if (!CheckAndLog(key, member, member.IsBool(), "flag"))
        return false;
    flag = member.Bool();
    return true;
}

bool ParseDict(const engine::Json& dictionary, std::string_view key, int64_t& number)
{
    const engine::Json member = dictionary[key];
    if (!CheckAndLog(key, member, member.IsWholeNumber(), "whole number"))
        return false;
    number = member.WholeNumber();
    return true;
}

bool ParseDict(const engine::Json& dictionary, std::string_view key, std::string& text)
{
    const engine::Json member = dictionary[key];
    if (!CheckAndLog(key, member, member.IsText() || member.IsNull(), "text"))
        return false;
    text = member.Text();
    return true;
}

bool ParseDict(const engine::Json& dictionary, std::string_view key,
               std::vector<engine::Json>& list)
{
    const engine::Json member = dictionary[key];
    if (!CheckAndLog(key, member, member.IsList() || member.IsNull(), "list"))
        return false;
    // Replaces the old elements instead of adding to them. This must come after the check, or a
    // member of the wrong type would empty the caller's list.
    list.clear();
    for (size_t i = 0; i < member.Size(); ++i)
        list.push_back(member.At(i));
    return true;
}
}    // namespace game
