// Builds the ClassInfo of replies. Include this only in the source files of the records: including
// it wherever a reply is used would slow down the build.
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

// List each reply type once, in the source file of its records.
#define DESCRIBE_REPLY(Type) template const engine::ClassInfo& ClassOfReply<Type>();
#define DESCRIBE_REPLIES(...) ENGINE_FOR_EACH(DESCRIBE_REPLY, __VA_ARGS__)
