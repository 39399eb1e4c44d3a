// The nodes that clips move, and how several clips blend on them.
//
// A pose is built layer by layer, the lowest first: Begin, then for each layer some Add and one
// EndLayer, then Apply. Nodes that nothing moves any more return to where they were before the
// first clip.
#pragma once

#include "engine/animation/Clip.h"
#include "engine/object/SceneObject.h"

namespace engine
{
class Pose
{
public:
    // Where a clip's tracks lead: one channel each, none for a node that isn't there.
    using Channels = std::vector<int>;
    static constexpr int NoChannel = -1;

    Channels Bind(SceneObject& root, const Clip& clip);

    void Begin();
    void Add(const Clip& clip, const Channels& channels, float seconds, float weight);
    void AddHeld(float weight);    // the pose as Hold found it
    void EndLayer();
    void Apply();

    void Hold();

    // Puts the same nodes below another root back to where they were before the first clip.
    void RestoreIn(SceneObject& copy, const SceneObject& original) const;

private:
    struct Channel
    {
        Handle<SceneObject> node;
        ClipPart part;
        std::string number;
        glm::vec4 rest;
        glm::vec4 held;
        glm::vec4 pose;      // of the layers so far
        glm::vec4 sum{0};    // of the present layer
        float weight = 0;    // of the present layer
        bool isHeld = false;
        bool isMoved = false;     // now
        bool wasMoved = false;    // by the last pose

        glm::vec4 Read(const SceneObject& from) const;
        void Write(SceneObject& to, const glm::vec4& value) const;
    };

    int ChannelOf(SceneObject& node, const ClipTrack& track);
    void AddTo(Channel& channel, const glm::vec4& value, float weight);

    std::vector<Channel> m_Channels;
    float m_LayerWeight = 0;
};
}    // namespace engine
