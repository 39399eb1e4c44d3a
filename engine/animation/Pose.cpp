#include "engine/animation/Pose.h"

#include <algorithm>

namespace engine
{
namespace
{
glm::vec4 Read(const SceneObject& node, ClipPart part)
{
    switch (part)
    {
    case ClipPart::Rotation:
        return ClipTrack::Pack(node.LocalRotation());
    case ClipPart::Scale:
        return glm::vec4(node.LocalScale(), 0);
    default:
        return glm::vec4(node.LocalPosition(), 0);
    }
}

void Write(SceneObject& node, ClipPart part, const glm::vec4& value)
{
    switch (part)
    {
    case ClipPart::Rotation:
        node.SetLocalRotation(glm::normalize(glm::quat(value.w, value.x, value.y, value.z)));
        break;
    case ClipPart::Scale:
        node.SetLocalScale(glm::vec3(value));
        break;
    default:
        node.SetLocalPosition(glm::vec3(value));
    }
}

// Of the two signs that a rotation may have, the one that blends the short way.
glm::vec4 Nearer(const glm::vec4& value, const glm::vec4& to, ClipPart part)
{
    return part == ClipPart::Rotation && glm::dot(value, to) < 0 ? -value : value;
}
}    // namespace

Pose::Channels Pose::Bind(SceneObject& root, const Clip& clip)
{
    Channels channels;
    for (const ClipTrack& track : clip.tracks)
    {
        SceneObject* node = track.node.empty() ? &root : root.FindPath(track.node);
        if (!node)    // the player may stand above the model: then the name decides
            node = root.FindBelow(std::string_view(track.node).substr(track.node.rfind('/') + 1));
        channels.push_back(node ? ChannelOf(*node, track.part) : NoChannel);
    }
    return channels;
}

int Pose::ChannelOf(SceneObject& node, ClipPart part)
{
    const auto found = std::ranges::find_if(m_Channels, [&](const Channel& each)
                                            { return each.part == part && each.node == &node; });
    if (found == m_Channels.end())
    {
        const glm::vec4 rest = Read(node, part);
        m_Channels.push_back({&node, part, rest, rest, rest});
        return static_cast<int>(m_Channels.size()) - 1;
    }
    return static_cast<int>(found - m_Channels.begin());
}

void Pose::Begin()
{
    for (Channel& channel : m_Channels)
    {
        channel.pose = channel.rest;
        channel.isMoved = false;
    }
}

void Pose::Add(const Clip& clip, const Channels& channels, float seconds, float weight)
{
    m_LayerWeight += weight;
    for (size_t i = 0; i < channels.size(); ++i)
        if (channels[i] != NoChannel)
            AddTo(m_Channels[size_t(channels[i])], clip.tracks[i].At(seconds), weight);
}

void Pose::AddHeld(float weight)
{
    m_LayerWeight += weight;
    for (Channel& channel : m_Channels)
        if (channel.isHeld)
            AddTo(channel, channel.held, weight);
}

void Pose::AddTo(Channel& channel, const glm::vec4& value, float weight)
{
    channel.sum += Nearer(value, channel.sum, channel.part) * weight;
    channel.weight += weight;
}

void Pose::EndLayer()
{
    const float whole = std::max(1.0f, m_LayerWeight);
    m_LayerWeight = 0;
    for (Channel& channel : m_Channels)
    {
        if (channel.weight <= 0)
            continue;
        // What the layer doesn't cover shows the layers below, or the rest.
        const glm::vec4 below = Nearer(channel.pose, channel.sum, channel.part);
        channel.pose = (channel.sum + below * (whole - channel.weight)) / whole;
        channel.isMoved = true;
        channel.sum = glm::vec4(0);
        channel.weight = 0;
    }
}

void Pose::Apply()
{
    for (Channel& channel : m_Channels)
    {
        if (channel.isMoved || channel.wasMoved)
            if (SceneObject* const node = channel.node.Get())
                Write(*node, channel.part, channel.pose);
        channel.wasMoved = channel.isMoved;
    }
}

void Pose::Hold()
{
    for (Channel& channel : m_Channels)
    {
        channel.isHeld = channel.wasMoved && channel.node;
        if (channel.isHeld)
            channel.held = Read(*channel.node, channel.part);
    }
}

void Pose::RestoreIn(SceneObject& copy, const SceneObject& original) const
{
    for (const Channel& channel : m_Channels)
    {
        if (!channel.wasMoved || !channel.node || !channel.node->IsBelow(original))
            continue;
        std::vector<size_t> way;
        for (const SceneObject* each = channel.node.Get(); each != &original; each = each->Parent())
            way.push_back(each->IndexInParent());
        SceneObject* node = &copy;
        for (; !way.empty(); way.pop_back())
            node = &node->Child(way.back());
        Write(*node, channel.part, channel.rest);
    }
}
}    // namespace engine
