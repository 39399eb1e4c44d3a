#include "engine/base/Thing.h"

namespace engine
{
Thing::Thing() : m_Life(new Life)
{
    static int32_t last = 0;
    m_Life->id = ++last;
    m_Life->handles = 1;    // the thing's own reference
}

Thing::~Thing()
{
    m_Life->isAlive = false;
    if (--m_Life->handles == 0)
        delete m_Life;
}
}    // namespace engine
