// The lists that a screen listens to while it is open. It leaves them all at once.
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

    // Without a source, as when nobody is signed in, there is nothing to hear.
    template <class Source, class... News>
    void Add(Source* source, engine::CallbackList<News...> Source::*list,
             std::type_identity_t<engine::Callback<News...>> listener)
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
