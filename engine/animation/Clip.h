// Movements of nodes over time. They come with a model, or from a small text file of their own.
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

enum class ClipPart
{
    Position,
    Rotation,
    Scale,
    Number    // of a component
};

// What a clip does to one part of one node's local placement: keys with straight lines between
// them, and a cut between two of the same time. A rotation is kept as x, y, z, w.
struct ClipTrack
{
    std::string node;    // path below the animated object; empty is the object itself
    ClipPart part = ClipPart::Position;
    std::string number = {};    // "Class.field", a float; its values are x
    std::vector<float> times;
    std::vector<glm::vec4> values;

    // There is at least one key. A rotation comes out unnormalised.
    glm::vec4 At(float seconds) const;

    // Turns the signs of rotations so that the way between two keys is the short one.
    void KeepShortestArcs();

    // Makes a curve of the lines between the keys, given the speed of the values before and after
    // each key.
    void MakeCurve(const std::vector<glm::vec4>& arriving, const std::vector<glm::vec4>& leaving);

    static glm::vec4 Pack(const glm::quat& rotation)
    {
        return {rotation.x, rotation.y, rotation.z, rotation.w};
    }
};

// At this moment of a clip a method is called on the components of the animated object: with this
// record if it takes one.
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
    int layer = 0;    // a higher one covers a lower one
    float speed = 1;
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;    // in order of time
};

// The clips of one model or file, in their stored order. What a model can't hold stands beside it
// in NAME.clips.json; templates without art have that file alone:
//
//     { "Idle": { "loop": true, "layer": 0, "speed": 1 },
//       "Fall": { "length": 1.2, "smooth": true,
//                 "nodes": { "Body": { "position": [[0,  0, 2, 0], [1.2,  0, 0, 0]],
//                                      "rotation": [[0,  0, 0, 0], [1.2,  0, 90, 0]] } } } }
//
// "events": [{ "time": 0.5, "call": "Effect", "text": "Hand", "object": "Effects/Puff" }] may stand
// beside "nodes". Each key is a time and three numbers; rotations are pitch, yaw and roll. The node
// "." is the animated object itself. A component's number has keys of a time and one number:
// "Light.m_Intensity": [[0, 1], [2, 0]].
class ClipSet : public Asset
{
public:
    explicit ClipSet(std::vector<Clip> clips) : m_Clips(std::move(clips)) {}

    const std::vector<Clip>& Clips() const { return m_Clips; }
    const Clip* Find(std::string_view name) const;

    static const AssetKind& Kind();

    // With what stands beside the model. None, with one line in the log, for damaged clips.
    static std::shared_ptr<ClipSet> FromModel(const GltfFile& file);

    // From a text in place of a file, for tests and tools.
    static std::shared_ptr<ClipSet> FromText(std::string_view text, std::string_view place);

private:
    std::vector<Clip> m_Clips;
};
}    // namespace engine
