/*
 * Blends clip values into nodes through a shared list of channels, one for each animated property
 * of a node. Bind translates a clip's tracks into channel indices, reusing channels that earlier
 * clips created. Add and AddHeldPose gather weighted sums in the channels, EndLayer mixes these
 * sums into the pose of the layers below, and Apply writes the result to the nodes. Hold and
 * RestoreIn depend on the flags that Apply leaves behind, so they refer to the last applied pose.
 */
#include "engine/animation/Pose.h"

#include <algorithm>

namespace engine
{
namespace
{
// Finds the float "Class.field". Null if the node has none.
float* FindNumber(const SceneObject& node, std::string_view name)
{
    const size_t dot = name.find('.');
    const ClassInfo* const kind = ClassInfo::Find(name.substr(0, dot));
    Component* const component = kind ? node.Get(*kind) : nullptr;
    const Field* const field = component ? kind->FindField(name.substr(dot + 1)) : nullptr;
    if (!field || field->type != &FieldTypeOf<float>())
        return nullptr;
    return static_cast<float*>(field->locate(kind->SelfPointerTo(*component)));
}

// A quaternion and its negative are the same rotation: returns the one closer to `to`.
glm::vec4 Nearer(const glm::vec4& value, const glm::vec4& to, AnimatedProperty part)
{
    // Without the flip, a weighted sum of two nearly equal rotations with opposite signs would
    // almost cancel out.
    return part == AnimatedProperty::Rotation && glm::dot(value, to) < 0 ? -value : value;
}
}    // namespace

glm::vec4 Pose::Channel::Read(const SceneObject& from) const
{
    switch (part)
    {
    case AnimatedProperty::Rotation:
        return ClipTrack::Pack(from.LocalRotation());
    case AnimatedProperty::Scale:
        return glm::vec4(from.LocalScale(), 0);
    case AnimatedProperty::Number:
        return glm::vec4(FindNumber(from, number) ? *FindNumber(from, number) : 0);
    default:
        return glm::vec4(from.LocalPosition(), 0);
    }
}

void Pose::Channel::Write(SceneObject& to, const glm::vec4& value) const
{
    switch (part)
    {
    case AnimatedProperty::Rotation:
        // A weighted sum of quaternions isn't of unit length, so it is normalized here. The vector
        // stores x, y, z, w, but the constructor takes w first.
        to.SetLocalRotation(glm::normalize(glm::quat(value.w, value.x, value.y, value.z)));
        break;
    case AnimatedProperty::Scale:
        to.SetLocalScale(glm::vec3(value));
        break;
    case AnimatedProperty::Number:
        if (float* const field = FindNumber(to, number))
            *field = value.x;
        break;
    default:
        to.SetLocalPosition(glm::vec3(value));
    }
}

Pose::Channels Pose::Bind(SceneObject& root, const Clip& clip)
{
    Channels channels;
    for (const ClipTrack& track : clip.tracks)
    {
        SceneObject* node = track.node.empty() ? &root : root.FindPath(track.node);
        // For "Arm/Hand" this looks for "Hand". Without a slash, rfind returns npos, and adding 1
        // wraps to 0, so the whole name is used.
        if (!node)    // `root` may be above the model: search by name
            node = root.FindBelow(std::string_view(track.node).substr(track.node.rfind('/') + 1));
        // Adds an entry even for a missing node, because Add pairs entry i with track i of the
        // clip.
        channels.push_back(node ? FindOrAddChannel(*node, track) : NoChannel);
    }
    return channels;
}

int Pose::FindOrAddChannel(SceneObject& node, const ClipTrack& track)
{
    const auto found = std::ranges::find_if(
        m_Channels, [&](const Channel& each)
        { return each.part == track.part && each.node == &node && each.number == track.number; });
    if (found != m_Channels.end())
        return static_cast<int>(found - m_Channels.begin());
    if (track.part == AnimatedProperty::Number && !FindNumber(node, track.number))
    {
        Warn(node.Name() + " has no number " + track.number +
             ", its clip's keys for it are ignored");
        return NoChannel;
    }
    Channel& channel =
        m_Channels.emplace_back(Channel{&node, track.part, track.number, {}, {}, {}});
    // Only a new channel reads its rest value. Binding another clip later, in the middle of an
    // animation, therefore keeps the original transform.
    channel.rest = channel.held = channel.pose = channel.Read(node);
    return static_cast<int>(m_Channels.size()) - 1;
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
    // Counts towards the whole layer, including channels that this clip doesn't animate; EndLayer
    // compares it with each channel's own weight.
    m_LayerWeight += weight;
    for (size_t i = 0; i < channels.size(); ++i)
        if (channels[i] != NoChannel)
            AddTo(m_Channels[size_t(channels[i])], clip.tracks[i].At(seconds), weight);
}

void Pose::AddHeldPose(float weight)
{
    m_LayerWeight += weight;
    for (Channel& channel : m_Channels)
        if (channel.isHeld)
            AddTo(channel, channel.held, weight);
}

void Pose::AddTo(Channel& channel, const glm::vec4& value, float weight)
{
    // The sum is zero for the first value of a layer, which therefore keeps its sign; later values
    // are aligned with the sum so far.
    channel.sum += Nearer(value, channel.sum, channel.part) * weight;
    channel.weight += weight;
}

void Pose::EndLayer()
{
    // Weights below 1 in total leave a share to the layers below; larger totals are scaled down.
    // With weights 0.25 and 0.5, the total is 1, and a channel that only the second clip animates
    // gets half its value and half of what is below. With weights 1 and 1, the total is 2, and
    // such a channel again gets half of each.
    const float totalWeight = std::max(1.0f, m_LayerWeight);
    m_LayerWeight = 0;
    for (Channel& channel : m_Channels)
    {
        if (channel.weight <= 0)
            continue;
        // The rest of the weight goes to the layers below, or to the original transform.
        const glm::vec4 below = Nearer(channel.pose, channel.sum, channel.part);
        channel.pose = (channel.sum + below * (totalWeight - channel.weight)) / totalWeight;
        channel.isMoved = true;
        channel.sum = glm::vec4(0);
        channel.weight = 0;
    }
}

void Pose::Apply()
{
    for (Channel& channel : m_Channels)
    {
        // A channel that has just stopped moving is written once more, with the rest value from
        // Begin. After that the node is left alone, so that other code can move it.
        if (channel.isMoved || channel.wasMoved)
            if (SceneObject* const node = channel.node.Get())
                channel.Write(*node, channel.pose);
        channel.wasMoved = channel.isMoved;
    }
}

void Pose::Hold()
{
    for (Channel& channel : m_Channels)
    {
        channel.isHeld = channel.wasMoved && channel.node;
        // Reads the node itself rather than `pose`, so changes made to it since Apply are
        // included.
        if (channel.isHeld)
            channel.held = channel.Read(*channel.node);
    }
}

void Pose::RestoreIn(SceneObject& copy, const SceneObject& original) const
{
    for (const Channel& channel : m_Channels)
    {
        if (!channel.wasMoved || !channel.node || !channel.node->IsBelow(original))
            continue;
        std::vector<size_t> childIndices;
        // Collects the indices from the node upwards, so the topmost is last and is used first on
        // the way down. For child 2 of child 0 of the original, the list is 2, 0, and the walk
        // goes to Child(0), then Child(2). The copy must have the same children in the same order.
        for (const SceneObject* each = channel.node.Get(); each != &original; each = each->Parent())
            childIndices.push_back(each->IndexInParent());
        SceneObject* node = &copy;
        for (; !childIndices.empty(); childIndices.pop_back())
            node = &node->Child(childIndices.back());
        channel.Write(*node, channel.rest);
    }
}
}    // namespace engine
