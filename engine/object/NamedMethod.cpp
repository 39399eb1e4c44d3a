/*
 * Resolves a name to a method or routine, searching the class before its bases, so that an entry
 * in a derived class hides one of the same name further up.
 */
#include "engine/object/NamedMethod.h"

namespace engine
{
NamedMethod::NamedMethod(const ClassInfo& kind, std::string_view name)
{
    // If nothing matches, the loop leaves m_Owner null, which Call and operator bool take as not
    // found.
    for (m_Owner = &kind; m_Owner; m_Owner = m_Owner->Base())
    {
        m_Method = m_Owner->FindMethod(name);
        m_Routine = m_Method ? nullptr : m_Owner->FindRoutine(name);
        if (m_Method || m_Routine)
            return;
    }
}

CallResult NamedMethod::Call(Component& target, std::span<const Value> arguments) const
{
    if (!m_Owner)
        return CallResult::NoSuchMethod;
    void* const self = m_Owner->SelfPointerTo(target);
    if (m_Method)
        return m_Method->call(self, arguments);

    Routine routine;
    const CallResult result = m_Routine->begin(self, arguments, routine);
    if (result == CallResult::Done)
        target.Run(std::move(routine), m_Routine->name);
    return result;
}
}    // namespace engine
