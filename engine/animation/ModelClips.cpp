/*
 * Turns the animations stored in a glTF model into clips, and adds a ClipPlayer to models that
 * have some. A function registered with GltfFile starts this and goes through ClipSet::FromModel,
 * which comes back here for the clips. The path of each node in the scene is worked out first,
 * then the channels of each animation become tracks. Errors are thrown at any depth and caught in
 * one place, where all clips of the model are dropped together.
 */
#include "engine/animation/ModelClips.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"

#include <tiny_gltf.h>

#include <algorithm>

namespace engine
{
namespace
{
class ModelReader
{
public:
    explicit ModelReader(const GltfFile& file)
        : m_File(file), m_Model(file.Model()), m_Paths(m_Model.nodes.size())
    {
        // The index is negative if the model names no default scene; the first scene is used then.
        const size_t scene = size_t(std::max(0, m_Model.defaultScene));
        if (scene < m_Model.scenes.size())
            for (const int root : m_Model.scenes[scene].nodes)
                StorePaths(root, "");
    }

    Clip Read(const tinygltf::Animation& animation) const
    {
        Clip clip;
        clip.name = animation.name;
        clip.isLoop = Extra(animation, "loop", 0) != 0;
        clip.layer = static_cast<int>(Extra(animation, "layer", 0));
        clip.speed = static_cast<float>(Extra(animation, "speed", 1));
        for (const tinygltf::AnimationChannel& channel : animation.channels)
        {
            ClipTrack track;
            if (channel.target_path == "rotation")
                track.part = AnimatedProperty::Rotation;
            else if (channel.target_path == "scale")
                track.part = AnimatedProperty::Scale;
            else if (channel.target_path != "translation")
                continue;    // morph targets aren't supported
            // An index out of range, such as -1 for a channel without a target node, makes `at`
            // throw instead of reading past the end.
            track.node = m_Paths.at(size_t(channel.target_node));
            ReadKeys(animation.samplers.at(size_t(channel.sampler)), track);
            // The track has a last key here, because ReadKeys throws if there are none.
            clip.length = std::max(clip.length, track.times.back());
            clip.tracks.push_back(std::move(track));
        }
        return clip;
    }

private:
    void StorePaths(int node, const std::string& above)
    {
        std::string& path = m_Paths.at(size_t(node));
        // A path that is already set means that the node was reached before, through a second
        // parent or a cycle. Without this check, a cycle would recurse without end.
        if (!path.empty())
            throw std::runtime_error("a node has two parents");
        // A node "Hand" below a root "Arm" gets "Arm/Hand", the form that ClipTrack::node uses.
        path = above + m_Model.nodes[size_t(node)].name;
        for (const int child : m_Model.nodes[size_t(node)].children)
            StorePaths(child, path + "/");
    }

    static double Extra(const tinygltf::Animation& animation, const char* name, double defaultValue)
    {
        if (!animation.extras.IsObject() || !animation.extras.Has(name))
            return defaultValue;
        const tinygltf::Value& value = animation.extras.Get(name);
        // A boolean becomes 0 or 1, so "loop" may be given as true or as 1.
        return value.IsBool() ? double(value.Get<bool>()) : value.GetNumberAsDouble();
    }

    void ReadKeys(const tinygltf::AnimationSampler& sampler, ClipTrack& track) const
    {
        track.times = m_File.Numbers(sampler.input);
        const std::vector<float> numbers = m_File.Numbers(sampler.output);
        const size_t width = track.part == AnimatedProperty::Rotation ? 4 : 3;
        const bool isCurve = sampler.interpolation == "CUBICSPLINE";
        // Cubic curves have three values per key: the slope before, the value, the slope after.
        const size_t rows = isCurve ? 3 : 1;
        // Keeps the indexing in `column` within the numbers. A cubic rotation curve with 4 keys
        // needs 4 * 3 * 4 = 48 of them.
        if (track.times.empty() || numbers.size() < track.times.size() * rows * width)
            throw std::runtime_error("a clip is truncated");
        const auto column = [&](size_t row)
        {
            // In a cubic position curve, the value of key 1 is row 1 and starts at number (1 * 3 +
            // 1) * 3 = 12.
            std::vector<glm::vec4> values;
            for (size_t key = 0; key < track.times.size(); ++key)
                values.push_back(Convert(&numbers[(key * rows + row) * width], track.part));
            return values;
        };
        track.values = column(isCurve ? 1 : 0);
        // The stored slopes fit the stored signs, so the curve is made before any key is flipped.
        // Clips files do it the other way round, as their slopes are computed from the flipped
        // keys.
        if (isCurve)
            track.MakeCurve(column(0), column(2));
        track.KeepShortestArcs();
        if (sampler.interpolation == "STEP")
            HoldValues(track);
    }

    static glm::vec4 Convert(const float* numbers, AnimatedProperty part)
    {
        switch (part)
        {
        case AnimatedProperty::Rotation:
            return ClipTrack::Pack(GltfFile::Rotation(numbers));
        case AnimatedProperty::Scale:
            return {numbers[0], numbers[1], numbers[2], 0};
        default:
            return glm::vec4(GltfFile::Direction(numbers), 0);
        }
    }

    // Makes values constant up to the next key, by adding a second key at the same time.
    static void HoldValues(ClipTrack& track)
    {
        // Moves the keys out and leaves a track with the same node and part but no keys. Values a,
        // b, c at times 0, 1, 2 become a, a, b, b, c at times 0, 1, 1, 2, 2.
        const ClipTrack steps = std::exchange(track, {track.node, track.part, {}, {}, {}});
        for (size_t key = 0; key < steps.times.size(); ++key)
        {
            if (key > 0)
            {
                track.times.push_back(steps.times[key]);
                track.values.push_back(steps.values[key - 1]);
            }
            track.times.push_back(steps.times[key]);
            track.values.push_back(steps.values[key]);
        }
    }

    const GltfFile& m_File;
    const tinygltf::Model& m_Model;
    std::vector<std::string> m_Paths;    // by node index
};

void AddClipPlayer(const GltfFile& file, SceneObject& root, const std::vector<SceneObject*>&)
{
    if (file.Model().animations.empty())
        return;
    // Null means that the clips were damaged; the model then gets no player.
    if (std::shared_ptr<ClipSet> clips = ClipSet::FromModel(file))
        root.Add<ClipPlayer>().AddClips(std::move(clips));
}
// The variable exists for its initialiser, which registers the function during static
// initialisation; the comma operator supplies the value.
[[maybe_unused]] const bool s_IsAdded = (GltfFile::AddToModels(&AddClipPlayer), true);
}    // namespace

std::optional<std::vector<Clip>> ReadModelClips(const GltfFile& file)
{
    std::vector<Clip> clips;
    try
    {
        const ModelReader reader(file);
        for (const tinygltf::Animation& animation : file.Model().animations)
            clips.push_back(reader.Read(animation));
    }
    catch (const std::exception& error)
    {
        Warn(file.Path() + ": its clips are ignored: " + error.what());
        // Clips read before the error are dropped too. This differs from the empty vector of a
        // model without animations, which is no error.
        return std::nullopt;
    }
    return clips;
}
}    // namespace engine
