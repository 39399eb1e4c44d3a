// Makes keys act as a finger on the middle of its object: { "type": "Shortcut", "m_Keys": ["R"] }.
// If a finger there would hit something else, the key does nothing. If several objects use a key,
// the first one that can be hit gets it.
#pragma once

#include "engine/input/Key.h"
#include "engine/object/Component.h"

namespace engine
{
class Shortcut : public Component
{
    COMPONENT(Shortcut, Component)

public:
    std::vector<Key> m_Keys;
    // For objects that act as long as they are held, such as a steering arrow. A key that is
    // already down presses the object as soon as it can be hit.
    bool m_ActsWhileHeld = false;

    static std::vector<Handle<Shortcut>> Running();

    // A pressed key acts as a finger with a negative id.
    static int FingerIdOf(Key key) { return -1 - int(key); }
    static std::optional<Key> KeyOf(int finger);

protected:
    void OnEnable() override;
    void OnDisable() override;
};
}    // namespace engine
