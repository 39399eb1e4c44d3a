// Keys that are one more finger on the middle of its object: { "type": "Shortcut", "m_Keys": ["R"]
// }. Where a finger would hit something else, the key does nothing. Of several objects that name a
// key, the first that can be hit takes it.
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
    // Its object acts as long as it is held, such as an arrow that steers. A key that is already
    // down presses it as soon as it can be hit.
    bool m_ActsWhileHeld = false;

    static std::vector<Handle<Shortcut>> Running();

    // Keys are the fingers with negative numbers.
    static int FingerOf(Key key) { return -1 - int(key); }
    static std::optional<Key> KeyOf(int finger);

protected:
    void OnEnable() override;
    void OnDisable() override;
};
}    // namespace engine
