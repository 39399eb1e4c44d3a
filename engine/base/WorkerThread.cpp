/*
 * Starts the work at construction and sets m_IsDone after it, so whoever reads true also sees the
 * work's results.
 */
#include "engine/base/WorkerThread.h"

#include "engine/base/Log.h"

namespace engine
{
WorkerThread::WorkerThread(std::function<void()> work)
    : m_Thread(
          [this, work = std::move(work)]
          {
              CallGuarded("work on another thread", work);
              m_IsDone = true;
          })
{
}

void WorkerThread::Join()
{
    if (m_Thread.joinable())
        m_Thread.join();
}
}    // namespace engine
