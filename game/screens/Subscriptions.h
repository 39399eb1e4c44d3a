// The callback lists that a screen listens to while it is open. Clear unsubscribes from all of
// them.
#pragma once

#include "engine/base/Callback.h"

namespace game
{
class Subscriptions
{
public:
    Subscriptions() = default;
    Subscriptions(const Subscriptions&) = delete;
    ~Subscriptions() { Clear(); }

    // Does nothing if `source` is null, for example because nobody is signed in.
    template <class Source, class... Arguments>
    void Add(Source* source, engine::CallbackList<Arguments...> Source::*list,
             std::type_identity_t<engine::Callback<Arguments...>> listener)
    {
        if (!source)
            return;
        (source->*list).Add(listener);
        m_Removals.push_back(
            [source = engine::Handle<Source>(source), list, listener]
            {
                if (source)
                    (source.Get()->*list).Remove(listener);
            });
    }

    void Clear()
    {
        for (const auto& remove : std::exchange(m_Removals, {}))
            remove();
    }

private:
    std::vector<std::function<void()>> m_Removals;
};
}    // namespace game
