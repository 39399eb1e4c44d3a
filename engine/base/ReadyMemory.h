// The system gives a program its memory page by page, when it is first written to, and in a virtual
// machine that takes longer than decoding a picture. The software device keeps all its pictures
// there. While one of these lives, a thread has the pages fetched that the main thread will take
// next.
#pragma once

#include <thread>

namespace engine
{
class ReadyMemory
{
public:
    explicit ReadyMemory(int megabytes);

private:
    std::jthread m_Fetcher;
};
}    // namespace engine
