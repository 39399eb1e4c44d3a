#include "engine/base/ReadyMemory.h"

#include <climits>
#include <malloc.h>
#include <sys/mman.h>

namespace engine
{
ReadyMemory::ReadyMemory(int megabytes)
{
#if defined(__GLIBC__) && defined(MADV_POPULATE_WRITE)
    if (megabytes <= 0)
        return;
    // Large blocks come from the heap too, and stay there: the next picture takes the room of the
    // last.
    mallopt(M_MMAP_MAX, 0);
    mallopt(M_TRIM_THRESHOLD, INT_MAX);

    constexpr uintptr_t Step = 2 << 20;    // a large page
    const uintptr_t bytes = uintptr_t(megabytes) << 20;
    void* const room = std::aligned_alloc(Step, bytes);
    if (!room)
        return;
    madvise(room, bytes, MADV_HUGEPAGE);
    const auto begin = reinterpret_cast<uintptr_t>(room);
    std::free(room);

    // Fetching a page leaves it as it is, whoever uses it by then.
    m_Fetcher = std::jthread(
        [begin, bytes](const std::stop_token& stop)
        {
            for (uintptr_t at = begin; at < begin + bytes && !stop.stop_requested(); at += Step)
                madvise(reinterpret_cast<void*>(at), Step, MADV_POPULATE_WRITE);
        });
#endif
}
}    // namespace engine
