/*
 * Plays a group of timelines as the motion of one parent timeline. Insert hands a tween's timeline
 * to Members with its start time and marks it as part of a sequence, so that the world's runner no
 * longer advances it. From then on the parent drives it: Apply turns the parent's eased fraction
 * into a time and seeks or rewinds the members to match. The parent's duration is a copy of the
 * length in Members, so both must change together.
 */
#include "engine/tween/Sequence.h"

#include "engine/base/Clock.h"
#include "engine/tween/Timeline.h"

#include <ranges>

namespace engine
{
namespace
{
class Members : public Motion
{
public:
    double length = 0;
    double lastInsertionTime = 0;

    void Add(std::shared_ptr<Timeline> timeline, double at)
    {
        lastInsertionTime = at;
        length = std::max(length, at + timeline->Length());
        // Members with equal times stay in the order they were added: with members at 0 and 2,
        // another one at 0 goes between them.
        m_Members.insert(std::ranges::upper_bound(m_Members, at, {}, &Member::at),
                         {std::move(timeline), at});
    }

    void Begin() override {}    // each member reads its start value when it begins

    void Apply(float fraction, int roundsAdded) override
    {
        const double time = fraction >= 1 ? length : std::max(fraction * length, 0.0);
        const auto isDue = [time](const Member& member)
        { return member.at <= time + Clock::RoundingTolerance; };

        // Callbacks may add members or rewind the sequence. After a rewind, the loops stop.
        const int rewinds = m_RewindCount;
        // Undoes members that start after the current time, last first. The loop works on copies,
        // as a callback that adds a member can move the vector's storage.
        for (size_t i = m_Members.size(); i-- > 0 && m_RewindCount == rewinds;)
            if (const Member member = m_Members[i];
                !isDue(member) && member.timeline->IsAlive() && member.timeline->HasMoved())
                member.timeline->Rewind();
        for (size_t i = 0; i < m_Members.size() && m_RewindCount == rewinds; ++i)
            if (const Member member = m_Members[i]; isDue(member) && member.timeline->IsAlive())
                member.timeline->Seek(std::max(time - member.at, 0.0));
    }

    // Rewinds the last member first: if two members write the same value, the earlier one holds the
    // original.
    void Rewind() override
    {
        ++m_RewindCount;
        const std::vector<Member> all = m_Members;
        for (const Member& member : all | std::views::reverse)
            if (member.timeline->IsAlive())
                member.timeline->Rewind();
    }

    void ForgetStart() override
    {
        for (const Member& member : m_Members)
            if (member.timeline->IsAlive())
                member.timeline->ForgetStart();
    }

    void End() override
    {
        // Empties the list first, so that callbacks of the killed members can't disturb the loop.
        for (const Member& member : std::exchange(m_Members, {}))
            member.timeline->Kill();
        ++m_RewindCount;
    }

    // Also ends the members if the sequence ends because its target was destroyed.
    ~Members() override
    {
        for (const Member& member : m_Members)
            member.timeline->EndQuietly();
    }

private:
    struct Member
    {
        std::shared_ptr<Timeline> timeline;
        double at;
    };
    std::vector<Member> m_Members;    // sorted by time
    int m_RewindCount = 0;
};

// Only for timelines created by Sequence::Make, as the cast is unchecked.
Members& MembersOf(const Timeline& sequence)
{
    return static_cast<Members&>(sequence.GetMotion());
}
}    // namespace

Sequence Sequence::Make()
{
    Sequence sequence;
    sequence.m_Timeline = Timeline::Make(std::make_unique<Members>(), 0);
    if (sequence)
        sequence.m_Timeline->isSequence = true;
    sequence.With(Ease::Linear);
    return sequence;
}

Sequence Sequence::Join(const Tween& tween) const
{
    return Insert(tween, false);
}

Sequence Sequence::Append(const Tween& tween) const
{
    return Insert(tween, true);
}

Sequence Sequence::AppendWait(float seconds) const
{
    if (!TimelineIfStandalone())
        return *this;
    Members& members = MembersOf(*m_Timeline);
    // A wait counts as the last insertion. With a length of 3 and a wait of 2, Join then starts at
    // 3 and Append at 5.
    members.lastInsertionTime = members.length;
    members.length += std::max(seconds, 0.0f);
    m_Timeline->seconds = float(members.length);
    return *this;
}

Sequence Sequence::Insert(const Tween& tween, bool isAtEnd) const
{
    Timeline* const member = tween.TimelineIfStandalone();
    // A sequence that contained itself would seek itself without end.
    if (!TimelineIfStandalone() || !member || tween == *this)
        return *this;
    member->isInSequence = true;
    // Must precede Add, which would read an infinite length from endless rounds.
    if (member->rounds == Endless)
        member->rounds = 1;
    Members& members = MembersOf(*m_Timeline);
    // The runner, which would apply the member's delay, skips it now, so the delay goes into the
    // start time.
    members.Add(tween.m_Timeline,
                (isAtEnd ? members.length : members.lastInsertionTime) + member->delay);
    m_Timeline->seconds = float(members.length);
    return *this;
}
}    // namespace engine
