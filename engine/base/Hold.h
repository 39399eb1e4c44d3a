// A flag with several owners, such as a car's protection, which several shields may want at once.
// It is on while anybody holds it, and each owner releases only their own hold.
//
//     m_Hold = car.m_Effects.m_OnItemEffectGuard.Take();    // on
//     m_Hold = {};                                          // off, unless others still hold it
//
// A hold may outlive the flag.
#pragma once

#include <functional>
#include <memory>
#include <utility>

namespace engine
{
class Hold;

class HeldFlag
{
public:
    using Listener = std::function<void(bool isOn)>;    // called on each change

    HeldFlag() = default;
    explicit HeldFlag(Listener listener) { m_HoldCounter->listener = std::move(listener); }
    HeldFlag(HeldFlag&&) = default;
    HeldFlag& operator=(HeldFlag&&) = default;

    operator bool() const { return m_HoldCounter->count > 0; }
    [[nodiscard]] Hold Take();

private:
    friend class Hold;
    struct HoldCounter
    {
        void Add(int change)
        {
            const bool wasOn = count > 0;
            count += change;
            if (listener && wasOn != (count > 0))
                listener(!wasOn);
        }

        int count = 0;
        Listener listener;
    };

    std::shared_ptr<HoldCounter> m_HoldCounter = std::make_shared<HoldCounter>();
};

class Hold
{
public:
    Hold() = default;
    Hold(Hold&&) = default;
    Hold& operator=(Hold other) noexcept
    {
        m_HoldCounter.swap(other.m_HoldCounter);
        return *this;
    }
    ~Hold()
    {
        if (const auto holders = m_HoldCounter.lock())
            holders->Add(-1);
    }
    explicit operator bool() const { return !m_HoldCounter.expired(); }

private:
    friend class HeldFlag;
    explicit Hold(const std::shared_ptr<HeldFlag::HoldCounter>& holders) : m_HoldCounter(holders)
    {
        holders->Add(1);
    }

    std::weak_ptr<HeldFlag::HoldCounter> m_HoldCounter;
};

inline Hold HeldFlag::Take()
{
    return Hold(m_HoldCounter);
}
}    // namespace engine
