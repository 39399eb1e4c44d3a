// Lets the race and the application notify the tutorial, whose classes they can't include.
#pragma once

namespace game
{
class TutorialTrigger;

class TutorialLink
{
public:
    virtual ~TutorialLink() = default;

    // Returns the tutorial manager, or an object that does nothing if there is none.
    static TutorialLink& Get()
    {
        static TutorialLink idle;
        return s_TutorialManager ? *s_TutorialManager : idle;
    }

    virtual bool IsUnderWay() const { return false; }
    // Called when the countdown has ended, the player has taken an item box, or the player is back
    // in the lobby. True if a tutorial step was waiting for that.
    virtual bool CheckingEvent() { return false; }
    virtual void OnTriggerEvent(const TutorialTrigger& trigger) {}
    // True while the back key must do nothing, because it would close what the tutorial explains.
    virtual bool BlocksBackKey() const { return false; }

protected:
    inline static TutorialLink* s_TutorialManager = nullptr;
};
}    // namespace game
