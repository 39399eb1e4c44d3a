/*
 * Keeps a list of all living switches, which they enter and leave in their constructor and
 * destructor.
 */
#include "engine/base/Switch.h"

namespace engine
{
namespace
{
std::vector<Switch*>& Switches()
{
    // Created on first use, so static switches in different files can register in any order.
    static std::vector<Switch*> switches;
    return switches;
}
}    // namespace

Switch::Switch(std::string name, std::string description, Kind kind)
    : m_Name(std::move(name)), m_Description(std::move(description)), m_Kind(kind)
{
    Switches().push_back(this);
}

Switch::~Switch()
{
    std::erase(Switches(), this);
}

Switch* Switch::Find(std::string_view name)
{
    for (Switch* each : Switches())
        if (each->m_Name == name)
            return each;
    return nullptr;
}

const std::vector<Switch*>& Switch::All()
{
    return Switches();
}
}    // namespace engine
