// Tweens on one timeline. It is a tween itself, with a delay, an ease (Linear at first), loops and
// callbacks of its own; its choice of game time or real time holds for all in it.
//
//     m_Show = Sequence::Make().Join(fade).Join(slide).AppendWait(2).Append(fadeOut);
//     m_Show.Kept().WhenComplete({this, &Banner::OnShown});
//
// A tween in a sequence no longer plays alone, and is killed with it. One that is none or in a
// sequence already is passed over; an endless one plays one round.
#pragma once

#include "engine/tween/Tween.h"

namespace engine
{
class Sequence : public Tween
{
public:
    Sequence() = default;    // none
    // An empty one. Unless it is paused, it starts in the next frame.
    static Sequence Make();

    // Where the tween before was put, plus its own delay: 0.2 and 0.3 start at 0.2 and 0.5.
    Sequence Join(const Tween& tween) const;
    // After all that is in it, plus its own delay.
    Sequence Append(const Tween& tween) const;
    Sequence AppendWait(float seconds) const;

private:
    Sequence Insert(const Tween& tween, bool isAtEnd) const;
};
}    // namespace engine
