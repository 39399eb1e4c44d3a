// Describes the replies that records are sent in. Only the sources of the records include it: done
// in every source that reads or writes a reply, this took a minute to compile.
#pragma once

#include "game/protocol/web/Reply.h"

namespace game::YxNetwork::inline Common
{
template <class T> const engine::ClassInfo& ClassOfReply()
{
    static const engine::ClassInfo info = []
    {
        engine::ClassBuilder<T> members(T::ClassName);
        T::ListMembers(members);
        engine::ClassInfo described = members.Finish();
        described.Register();
        return described;
    }();
    return info;
}
}    // namespace game::YxNetwork::inline Common

// Each reply's type once, in the source file of its data.
#define DESCRIBE_REPLY(Type) template const engine::ClassInfo& ClassOfReply<Type>();
#define DESCRIBE_REPLIES(...) ENGINE_FOR_EACH(DESCRIBE_REPLY, __VA_ARGS__)
