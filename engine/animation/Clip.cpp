/*
 * Loads clips from model files and JSON clips files, and samples their tracks. The asset kind
 * picks the way to read by file extension, but both ways can use the same JSON reader, which edits
 * a vector of clips in place: an empty one for a standalone file, the model's own for a file
 * beside a model. Tracks are prepared while loading, with rotation signs aligned and curves cut
 * into short straight pieces, so that sampling is a plain linear interpolation between two keys.
 */
#include "engine/animation/Clip.h"

#include "engine/animation/ModelClips.h"
#include "engine/base/Log.h"
#include "engine/content/ContentSource.h"
#include "engine/object/Template.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

namespace engine
{
namespace
{
constexpr const char* ClipFileExtension = ".clips.json";

// The rate of change at each key, chosen so that the curve is smooth, except where two keys have
// the same time.
std::vector<glm::vec4> Speeds(const ClipTrack& track)
{
    // Needs at least one key, or the subtraction wraps around. A lone key skips the loop and keeps
    // speed zero.
    const size_t last = track.times.size() - 1;
    std::vector<glm::vec4> speeds(last + 1, glm::vec4(0));
    for (size_t key = 0; key <= last && last > 0; ++key)
    {
        // A neighbour that is missing or has the same time is replaced by the key itself, so a
        // jump isn't smoothed over and the division below never gets a zero time. With x values 0,
        // 2, 2 at times 0, 1, 3, the speeds are 2, 2/3 and 0.
        const size_t before = key > 0 && track.times[key - 1] < track.times[key] ? key - 1 : key;
        const size_t after = key < last && track.times[key + 1] > track.times[key] ? key + 1 : key;
        if (before < after)
            speeds[key] = (track.values[after] - track.values[before]) /
                          (track.times[after] - track.times[before]);
    }
    return speeds;
}

// Applies a clips file to a model's clips, or creates clips from it.
class ClipFileReader
{
public:
    ClipFileReader(std::vector<Clip>& clips, std::string_view logLocation)
        : m_Clips(clips), m_Reader(logLocation)
    {
    }

    void Read(const Json& json)
    {
        for (const auto& [name, value] : json.Members())
            ReadClip(name, value);
    }

private:
    void ReadClip(const std::string& name, const Json& json)
    {
        auto clip = std::ranges::find(m_Clips, name, &Clip::name);
        if (clip == m_Clips.end())
        {
            // Adding a clip can move the vector's storage, so the iterator must be replaced by the
            // returned one.
            clip = m_Clips.emplace(clip);
            clip->name = name;
        }
        // Members that are absent leave an existing clip's settings alone; tracks and events are
        // added to those it already has.
        for (const auto& [member, value] : json.Members())
        {
            if (member == "loop")
                clip->isLoop = value.LenientBool();
            else if (member == "layer")
                clip->layer = static_cast<int>(value.LenientWholeNumber());
            else if (member == "speed")
                clip->speed = static_cast<float>(value.LenientNumber());
            else if (member == "nodes")
                for (const auto& [node, parts] : value.Members())
                    ReadNode(*clip, node, parts, json["smooth"].Bool());
            else if (member == "events")
                ReadEvents(*clip, value);
            else if (member != "length" && member != "smooth")
                m_Reader.ReportProblem(name + ": there is no member " + member + ", it is ignored");
        }
        // Applied after the loop because ReadNode raises the length to the last key. This way the
        // file's own value wins wherever it stands among the members, and it can also cut a clip
        // short.
        if (json.Has("length"))
            clip->length = static_cast<float>(json["length"].LenientNumber());
    }

    void ReadEvents(Clip& clip, const Json& events)
    {
        for (size_t i = 0; i < events.Size(); ++i)
        {
            const Json& event = events.At(i);
            if (!event["call"].IsText())
                m_Reader.ReportProblem(clip.name +
                                       ": an event lacks the method to call, it is skipped");
            else
                clip.events.push_back({float(event["time"].LenientNumber()), event["call"].Text(),
                                       event["text"].Text(),
                                       Content::Load<Template>(event["object"].Text())});
        }
        // Stable, so events at the same time stay in the order of the file.
        std::ranges::stable_sort(clip.events, {}, &ClipEvent::time);
    }

    void ReadNode(Clip& clip, const std::string& node, const Json& parts, bool isSmooth)
    {
        for (const auto& [name, keys] : parts.Members())
        {
            ClipTrack track;
            track.node = node == "." ? "" : node;
            if (name == "rotation")
                track.part = AnimatedProperty::Rotation;
            else if (name == "scale")
                track.part = AnimatedProperty::Scale;
            else if (name.find('.') != name.npos)
            {
                track.part = AnimatedProperty::Number;
                track.number = name;
            }
            else if (name != "position")
                m_Reader.ReportProblem(clip.name + ": " + node + ": unknown part " + name +
                                       ", its keys are read as positions");
            // The part must be set by now, since it decides how many numbers a key has. A failure
            // drops only this track.
            if (!ReadKeys(keys, track))
            {
                m_Reader.ReportProblem(
                    clip.name + ": " + node + ": " + name +
                    " needs keys of a time and three numbers, in order of time, it is skipped");
                continue;
            }
            // Speeds are differences between neighbouring keys, so the signs must be aligned
            // first; a flipped quaternion would look like a fast turn.
            track.KeepShortestArcs();
            if (isSmooth)
            {
                const std::vector<glm::vec4> speeds = Speeds(track);
                track.MakeCurve(speeds, speeds);
            }
            clip.length = std::max(clip.length, track.times.back());
            clip.tracks.push_back(std::move(track));
        }
    }

    static bool ReadKeys(const Json& keys, ClipTrack& track)
    {
        for (size_t i = 0; i < keys.Size(); ++i)
        {
            // Entries that aren't read stay zero, so a component's number ends up in x, with y and
            // z at 0.
            float key[4] = {};
            if (!ReadNumbers(keys.At(i), key, track.part == AnimatedProperty::Number ? 2 : 4) ||
                (!track.times.empty() && key[0] < track.times.back()))
                return false;
            track.times.push_back(key[0]);
            const glm::vec3 numbers(key[1], key[2], key[3]);
            track.values.push_back(track.part == AnimatedProperty::Rotation
                                       ? ClipTrack::Pack(FromEuler(numbers))
                                       : glm::vec4(numbers, 0));
        }
        return !track.times.empty();
    }

    std::vector<Clip>& m_Clips;
    PlainReader m_Reader;
};

std::shared_ptr<Asset> ReadClips(const std::string& path)
{
    if (path.ends_with(ClipFileExtension))
        return ClipSet::FromText(ReadContentFile(path).value_or(""), path);
    const std::shared_ptr<const GltfFile> file = GltfFile::Read(path);
    return file ? ClipSet::FromModel(*file) : nullptr;
}
}    // namespace

glm::vec4 ClipTrack::At(float seconds) const
{
    const size_t last = times.size() - 1;
    if (last == 0 || seconds <= times.front())
        return values.front();
    if (seconds >= times.back())
        return values.back();
    // Keys are mostly evenly spaced, so the search starts close to the right one.
    const float fraction = (seconds - times.front()) / (times.back() - times.front());
    // The guess is capped at last - 1 so that key + 1 exists. Neither loop can leave the array, as
    // the time lies strictly between the first and last key. Afterwards times[key] <= seconds <
    // times[key + 1], which rules out a division by zero. With times 0, 1, 1, 2 and seconds 1, the
    // guess is key 1 and the search moves on to key 2, so the value after the jump is used.
    size_t key = std::min(last - 1, static_cast<size_t>(fraction * float(last)));
    while (times[key] > seconds)
        --key;
    while (times[key + 1] <= seconds)
        ++key;
    const float between = (seconds - times[key]) / (times[key + 1] - times[key]);
    return values[key] + (values[key + 1] - values[key]) * between;
}

void ClipTrack::KeepShortestArcs()
{
    // A quaternion and its negative are the same rotation, but interpolating between opposite
    // signs goes the long way round. Each key is compared with its already corrected predecessor,
    // so a flip carries on to later keys where needed.
    if (part == AnimatedProperty::Rotation)
        for (size_t i = 1; i < values.size(); ++i)
            if (glm::dot(values[i - 1], values[i]) < 0)
                values[i] = -values[i];
}

void ClipTrack::MakeCurve(const std::vector<glm::vec4>& arriving,
                          const std::vector<glm::vec4>& leaving)
{
    constexpr int SegmentsPerCurve = 12;    // line segments between two keys
    const ClipTrack keys = *this;
    times.clear();
    values.clear();
    for (size_t key = 0; key + 1 < keys.times.size(); ++key)
    {
        const float seconds = keys.times[key + 1] - keys.times[key];
        for (int i = 0; i < SegmentsPerCurve; ++i)
        {
            const float t = float(i) / SegmentsPerCurve;
            // This is a cubic Hermite curve, with `after` as the weight of the next key. The
            // slopes are per second while t runs from 0 to 1, hence the factor `seconds`. Halfway,
            // both keys weigh 0.5 and each slope counts with seconds * 0.125. Between two keys at
            // the same time the slopes vanish and the jump remains.
            const float after = t * t * (3 - 2 * t);
            times.push_back(keys.times[key] + t * seconds);
            values.push_back(keys.values[key] * (1 - after) + keys.values[key + 1] * after +
                             leaving[key] * (seconds * t * (1 - t) * (1 - t)) -
                             arriving[key + 1] * (seconds * t * t * (1 - t)));
        }
    }
    // Each gap adds its first key but not its last, so the final key is still due: 3 keys become 2
    // * 12 + 1 = 25.
    times.push_back(keys.times.back());
    values.push_back(keys.values.back());
}

const Clip* ClipSet::Find(std::string_view name) const
{
    const auto found = std::ranges::find(m_Clips, name, &Clip::name);
    return found == m_Clips.end() ? nullptr : &*found;
}

const AssetKind& ClipSet::Kind()
{
    static const AssetKind kind{"clips", {".glb", ClipFileExtension}, &ReadClips};
    return kind;
}

std::shared_ptr<ClipSet> ClipSet::FromText(std::string_view text, std::string_view logLocation)
{
    const std::optional<Json> json = Json::Parse(text, logLocation);
    if (!json)
        return nullptr;
    std::vector<Clip> clips;
    ClipFileReader(clips, logLocation).Read(*json);
    return std::make_shared<ClipSet>(std::move(clips));
}

std::shared_ptr<ClipSet> ClipSet::FromModel(const GltfFile& file)
{
    std::optional<std::vector<Clip>> clips = ReadModelClips(file);
    if (!clips)
        return nullptr;
    // For "Props/Door.glb" this is "Props/Door.clips.json". If that file can't be read or isn't
    // valid JSON, the model's clips are used unchanged.
    const std::string clipsFile =
        std::filesystem::path(file.Path()).replace_extension(ClipFileExtension).string();
    if (const std::optional<std::string> text = ReadContentFile(clipsFile))
        if (const std::optional<Json> json = Json::Parse(*text, clipsFile))
            ClipFileReader(*clips, clipsFile).Read(*json);
    return std::make_shared<ClipSet>(std::move(*clips));
}
}    // namespace engine
