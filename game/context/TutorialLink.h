// What races and the application ask of the tutorial, which stands above them.
#pragma once

namespace game
{
class TutorialTrigger;

class TutorialLink
{
public:
    virtual ~TutorialLink() = default;

    // The runner, or else one that never runs.
    static TutorialLink& Get()
    {
        static TutorialLink idle;
        return s_Runner ? *s_Runner : idle;
    }

    virtual bool IsUnderWay() const { return false; }
    // The countdown has run out, or the player has taken an item box or come back to the lobby.
    // True if a step has waited for that.
    virtual bool CheckingEvent() { return false; }
    virtual void OnTriggerEvent(const TutorialTrigger& trigger) {}
    virtual bool HoldsBackKey() const { return false; }    // it would close what a step speaks of

protected:
    inline static TutorialLink* s_Runner = nullptr;
};
}    // namespace game
