#include "game/core/Listeners.h"

namespace game
{
namespace
{
// The method's name if its class lists it, or else a description.
std::string NameOf(const engine::ClassInfo& kind, const engine::MemberKey& key)
{
    for (const engine::ClassInfo* info = &kind; info; info = info->Base())
        for (const engine::Method& method : info->Methods())
            if (method.function == key)
                return method.name;
    return "a method of " + std::string(kind.Name());
}
}    // namespace

std::string DescribeCallError(std::string_view method, engine::CallResult result)
{
    const std::string target = "Target Method: " + std::string(method);
    switch (result)
    {
    case engine::CallResult::WrongArgument:
        return target + " has wrong parameter matches.";
    case engine::CallResult::WrongCount:
        return target + " has different number of parameters.";
    default:
        return target + " is wrong.";
    }
}

void LogWrongArgument(const engine::Component& listener, const engine::MemberKey& method)
{
    engine::LogError(
        DescribeCallError(NameOf(listener.Class(), method), engine::CallResult::WrongArgument));
}
}    // namespace game
