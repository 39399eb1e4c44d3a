// Several tweens on one timeline. A sequence is a tween itself, with its own delay, ease (Linear by
// default), loops and callbacks. It decides for all of its tweens whether they use game time or
// real time.
//
//     m_Show = Sequence::Make().Join(fade).Join(slide).AppendWait(2).Append(fadeOut);
//     m_Show.Persistent().WhenComplete({this, &Banner::OnShown});
//
// A tween in a sequence no longer plays on its own, and is killed with the sequence. Null tweens
// and those already in a sequence are ignored; an endless tween plays one round.
#pragma once

#include "engine/tween/Tween.h"

namespace engine
{
class Sequence : public Tween
{
public:
    Sequence() = default;    // null
    // Creates an empty sequence. Unless it is paused, it starts in the next frame.
    static Sequence Make();

    // Adds a tween that starts together with the tween or wait that was added last, plus its own
    // delay. With delays of 0.2 and 0.3, two tweens start at 0.2 and 0.5.
    Sequence Join(const Tween& tween) const;
    // Adds a tween that starts at the end of the sequence so far, plus its own delay.
    Sequence Append(const Tween& tween) const;
    Sequence AppendWait(float seconds) const;

private:
    Sequence Insert(const Tween& tween, bool isAtEnd) const;
};
}    // namespace engine
