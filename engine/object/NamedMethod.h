// A method or routine named in the DESCRIBE of a class or of its bases, looked up once and called
// often.
#pragma once

#include "engine/object/Component.h"

namespace engine
{
class NamedMethod
{
public:
    NamedMethod(const ClassInfo& kind, std::string_view name);

    // False if there is no such method or routine.
    explicit operator bool() const { return m_Owner != nullptr; }

    // `target` must be an instance of the class given to the constructor. If the name refers to a
    // routine, this starts it.
    CallResult Call(Component& target, std::span<const Value> arguments = {}) const;

private:
    const ClassInfo* m_Owner = nullptr;    // the class itself or the base that has the method
    const Method* m_Method = nullptr;
    const RoutineMethod* m_Routine = nullptr;
};
}    // namespace engine
