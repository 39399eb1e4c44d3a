// Thread-safe queue that hands received messages from a socket's thread to the main thread, in
// order.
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

    // Removes and returns the oldest message; null if the queue is empty.
    std::optional<Message> GetPacketData()
    {
        const std::lock_guard lock(m_Mutex);
        if (packetQueue.empty())
            return std::nullopt;
        Message oldest = std::move(packetQueue.front());
        packetQueue.pop_front();
        return oldest;
    }

    // Only for queues of game server messages.
    bool Contains(auto protocol_id, int8_t sub_id) const
    {
        const std::lock_guard lock(m_Mutex);
        return std::ranges::any_of(
            packetQueue, [&](const Message& message)
            { return message.protocol_id == protocol_id && message.sub_id == sub_id; });
    }

    // How many messages to handle in this frame: one, or more if the queue has grown. With a fixed
    // number, slow frames or a player who sends too much would delay all messages more and more.
    size_t MessageCountForThisFrame() const
    {
        constexpr size_t MaxBacklog = 5;    // one car state from every other player
        return std::max(GetPacketQueueSize(), MaxBacklog + 1) - MaxBacklog;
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
