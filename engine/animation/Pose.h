// Blends several clips and moves their nodes.
//
// A pose is built layer by layer, lowest first: Begin, then several Add and one EndLayer for each
// layer, then Apply. Nodes that are no longer animated get back the transform that they had before
// the first clip.
#pragma once

#include "engine/animation/Clip.h"
#include "engine/object/SceneObject.h"

namespace engine
{
class Pose
{
public:
    // For each ClipTrack of a clip, an index in m_Channels, or NoChannel if the animated node or
    // field doesn't exist.
    using Channels = std::vector<int>;
    static constexpr int NoChannel = -1;

    Channels Bind(SceneObject& root, const Clip& clip);

    void Begin();
    void Add(const Clip& clip, const Channels& channels, float seconds, float weight);
    void AddHeldPose(float weight);    // adds the pose stored by the last Hold
    void EndLayer();
    void Apply();

    void Hold();

    // Undoes this pose in a `copy` of the animated object `original`: the moved nodes get back the
    // transform that they had before the first clip.
    void RestoreIn(SceneObject& copy, const SceneObject& original) const;

private:
    struct Channel
    {
        Handle<SceneObject> node;
        AnimatedProperty part;
        std::string number;
        glm::vec4 rest;
        glm::vec4 held;
        glm::vec4 pose;      // result of the layers so far
        glm::vec4 sum{0};    // weighted sum of the values in the current layer
        float weight = 0;    // total weight in the current layer
        bool isHeld = false;
        bool isMoved = false;     // the pose being built moves the node
        bool wasMoved = false;    // the last applied pose moved the node

        glm::vec4 Read(const SceneObject& from) const;
        void Write(SceneObject& to, const glm::vec4& value) const;
    };

    int FindOrAddChannel(SceneObject& node, const ClipTrack& track);
    void AddTo(Channel& channel, const glm::vec4& value, float weight);

    std::vector<Channel> m_Channels;
    float m_LayerWeight = 0;
};
}    // namespace engine
