// Hands what a socket's thread has received to the main thread, in its order.
#pragma once

#include <algorithm>
#include <deque>
#include <mutex>
#include <optional>

namespace game::YxNetwork
{
template <class Message> class Postbox
{
public:
    void PushData(Message message)
    {
        const std::lock_guard lock(m_Mutex);
        packetQueue.push_back(std::move(message));
    }

    // Takes the oldest out; none if none waits.
    std::optional<Message> GetPacketData()
    {
        const std::lock_guard lock(m_Mutex);
        if (packetQueue.empty())
            return std::nullopt;
        Message oldest = std::move(packetQueue.front());
        packetQueue.pop_front();
        return oldest;
    }

    // For messages of the game server.
    bool Contains(auto protocol_id, int8_t sub_id) const
    {
        const std::lock_guard lock(m_Mutex);
        return std::ranges::any_of(
            packetQueue, [&](const Message& message)
            { return message.protocol_id == protocol_id && message.sub_id == sub_id; });
    }

    // One; more where slow frames, or a player who sends very much, would let the others' cars and
    // messages come later and later.
    size_t DueInThisFrame() const
    {
        constexpr size_t MostLeftWaiting = 5;    // one state of each other player
        return std::max(GetPacketQueueSize(), MostLeftWaiting + 1) - MostLeftWaiting;
    }

    size_t GetPacketQueueSize() const
    {
        const std::lock_guard lock(m_Mutex);
        return packetQueue.size();
    }

    void Clear()
    {
        const std::lock_guard lock(m_Mutex);
        packetQueue.clear();
    }

private:
    mutable std::mutex m_Mutex;
    std::deque<Message> packetQueue;
};
}    // namespace game::YxNetwork
