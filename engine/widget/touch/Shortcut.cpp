/*
 * Keeps the list of enabled shortcuts that TouchRouter walks each frame to turn keys into fingers.
 */
#include "engine/widget/touch/Shortcut.h"

#include "engine/widget/touch/TouchRouter.h"

namespace engine
{
DESCRIBE(Shortcut, m_Keys, m_ActsWhileHeld)

static std::vector<Shortcut*> s_Shortcuts;

std::vector<Handle<Shortcut>> Shortcut::Running()
{
    return {s_Shortcuts.begin(), s_Shortcuts.end()};
}

std::optional<Key> Shortcut::KeyOf(int finger)
{
    // Undoes FingerIdOf: key 0 is finger -1, so finger -3 gives key 2.
    return finger < 0 ? std::optional(Key(-1 - finger)) : std::nullopt;
}

void Shortcut::OnEnable()
{
    s_Shortcuts.push_back(this);
    TouchRouter::Get();
}

void Shortcut::OnDisable()
{
    std::erase(s_Shortcuts, this);
}
}    // namespace engine
