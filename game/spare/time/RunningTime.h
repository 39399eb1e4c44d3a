// Base of CClock and CCounter: a timer that its owner advances. It can be stopped, and its speed
// can be changed.
#pragma once

namespace game
{
class RunningTime
{
public:
    void Stop()
    {
        if (mRun)
            mStopTime = mCurrentTime;
        mRun = false;
    }
    void Continue()
    {
        if (!mRun)
            mStartTime += mCurrentTime - mStopTime;
        mRun = true;
    }
    bool IsRun() const { return mRun; }

    void SetAutoStop(bool stopsWhenOver) { mAutoStop = stopsWhenOver; }
    void SetSpeed(float speed) { mSpeed = speed; }
    float GetSpeed() const { return mSpeed; }
    // Seconds that the timer has run since its start, scaled by its speed.
    float GetCurrentTime() const { return mCurrentTime; }

protected:
    void RunFromZero()
    {
        mRun = true;
        mCurrentTime = mStartTime = mStopTime = 0;
    }
    void CountFromNow() { mStartTime = mCurrentTime; }
    void AddTime(float seconds) { mCurrentTime += mSpeed * seconds; }

    // Advances the time unless it is stopped, and returns the seconds counted so far.
    float Advance(float seconds)
    {
        if (mRun)
            AddTime(seconds);
        return (mRun ? mCurrentTime : mStopTime) - mStartTime;
    }

    bool mAutoStop = false;

private:
    bool mRun = false;
    float mSpeed = 1;
    float mCurrentTime = 0;
    float mStartTime = 0;    // the value of mCurrentTime from which Advance counts
    float mStopTime = 0;
};
}    // namespace game
