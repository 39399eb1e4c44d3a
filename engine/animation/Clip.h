// Animation clips, which move nodes and change numbers of their components. They come from models
// and small JSON files.
#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
class GltfFile;
class Template;

enum class AnimatedProperty
{
    Position,
    Rotation,
    Scale,
    Number    // a float field of a component
};

// Animates one part of a node's local transform, or one number of a component. Values are
// interpolated linearly between keys; two keys with the same time make a sudden change. Rotations
// are stored as x, y, z, w.
struct ClipTrack
{
    std::string node;    // path below the animated object; empty for the object itself
    AnimatedProperty part = AnimatedProperty::Position;
    std::string number = {};    // the float to animate, as "Class.field"; `values` only use x
    std::vector<float> times;
    std::vector<glm::vec4> values;

    // The interpolated value at this time. Needs at least one key. Rotations aren't normalised.
    glm::vec4 At(float seconds) const;

    // Flips the signs of rotations so that each key takes the shorter arc to the next.
    void KeepShortestArcs();

    // Adds keys so that the values follow a curve, given the rate of change before and after each
    // key.
    void MakeCurve(const std::vector<glm::vec4>& arriving, const std::vector<glm::vec4>& leaving);

    static glm::vec4 Pack(const glm::quat& rotation)
    {
        return {rotation.x, rotation.y, rotation.z, rotation.w};
    }
};

// Calls a method on the animated object's components at a given time in the clip, with this record
// as argument if the method takes one.
struct ClipEvent
{
    float time = 0;    // seconds
    std::string call;
    std::string text;
    std::shared_ptr<Template> object;
};

struct Clip
{
    std::string name;
    float length = 0;    // seconds at speed 1
    bool isLoop = false;
    int layer = 0;    // higher layers cover lower ones
    float speed = 1;
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;    // sorted by time
};

// The clips of one model or file, in stored order. NAME.clips.json next to a model changes the
// model's clips and adds new ones; without a model, the file contains whole clips:
//
//     { "Idle": { "loop": true, "layer": 0, "speed": 1 },
//       "Fall": { "length": 1.2, "smooth": true,
//                 "nodes": { "Body": { "position": [[0,  0, 2, 0], [1.2,  0, 0, 0]],
//                                      "rotation": [[0,  0, 0, 0], [1.2,  0, 90, 0]] } } } }
//
// Each key is a time and three numbers; rotations are pitch, yaw and roll in degrees. The node "."
// is the animated object itself. Keys for a component's number have a time and one number:
// "Light.m_Intensity": [[0, 1], [2, 0]]. Clips may also have events:
//
//     "events": [{ "time": 0.5, "call": "Effect", "text": "Hand", "object": "Effects/Puff" }]
class ClipSet : public Asset
{
public:
    explicit ClipSet(std::vector<Clip> clips) : m_Clips(std::move(clips)) {}

    const std::vector<Clip>& Clips() const { return m_Clips; }
    const Clip* Find(std::string_view name) const;

    static const AssetKind& Kind();

    // Reads the model's clips, and those in the clips file next to it, if there is one. Logs and
    // returns null if the model's clips are damaged.
    static std::shared_ptr<ClipSet> FromModel(const GltfFile& file);

    // Reads the text of a clips file. `logLocation` is the file's name for log messages. Null if
    // the text isn't valid JSON.
    static std::shared_ptr<ClipSet> FromText(std::string_view text, std::string_view logLocation);

private:
    std::vector<Clip> m_Clips;
};
}    // namespace engine
