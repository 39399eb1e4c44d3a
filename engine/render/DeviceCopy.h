// The graphics device's copy of an asset. It is freed with the asset or the device.
#pragma once

#include <memory>

namespace engine
{
class DeviceCopy
{
public:
    class Content
    {
    public:
        virtual ~Content() = default;
    };

    template <class T> T* Get() const { return static_cast<T*>(m_Content.get()); }
    void Keep(std::unique_ptr<Content> content) { m_Content = std::move(content); }

private:
    std::unique_ptr<Content> m_Content;
};
}    // namespace engine
