/*
 * Turns the pads, portals, volumes and gates of a plan into scene objects below one "Pads" node.
 * Portals are first rewritten as pads, so both take the same path through AddPad and AddTarget.
 * Volumes and gates start as plain nodes and then get colliders shaped from the frames of their
 * road. Models are recorded in the scene under the object's address, so the object must exist
 * before its model is set.
 */
#include "tools/track/Triggers.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "game/context/RaceLayers.h"
#include "tools/track/Surfaces.h"

namespace track
{
using engine::SceneObject;

namespace
{
// The target's parent lies on the road, because jump targets use their local height as the height
// above the road.
void AddTarget(SceneObject& pad, const Target& target, const RoadLine& line, TrackScene& scene)
{
    // The ground node is a sibling of the pad, not a child, so the pad's own scale and height
    // don't shift the target. A pad "Pad-001" with the field "m_TargetTransform" refers to
    // "Pad-001.m_TargetTransform/Point".
    SceneObject& ground = AddNode(*pad.Parent(), pad.Name() + "." + target.field);
    Place(ground, line.At(target.at), target.beside);
    if (!target.model.empty())
        scene.models[&ground] = target.model;
    SceneObject& point = AddNode(ground, "Point");
    point.SetLocalPosition({0, target.height, 0});
    point.SetLocalEuler({target.tilt, 0, 0});
    scene.Set(pad, target.field, ground.Name() + "/Point");
}

SceneObject& AddPad(SceneObject& pads, const std::string& name, const Pad& pad,
                    const RoadLine& line, TrackScene& scene)
{
    SceneObject& object = AddNode(pads, name);
    scene.models[&object] = pad.model;
    Place(object, line.At(pad.at), pad.beside, pad.height);
    object.SetLocalScale(pad.scale);
    scene.Set(object, pad.settings);
    for (const Target& target : pad.targets)
        AddTarget(object, target, line, scene);
    return object;
}

// A portal becomes a pad with one target, its exit, 0.1 m above the road and without tilt. The
// pad's road isn't set here, because AddTriggers places portals on the first road whatever the pad
// says.
Pad PadOf(const Portal& portal)
{
    Pad pad;
    pad.at = portal.at;
    pad.beside = portal.beside;
    pad.model = "Tracks/Portal";
    pad.targets = {{"m_TargetTransform", portal.to, portal.toBeside, 0.1f, 0, "Tracks/PortalExit"}};
    return pad;
}

SceneObject& AddInvisibleNode(SceneObject& parent, const std::string& name, const std::string& type,
                              const Settings& settings, TrackScene& scene)
{
    SceneObject& object = AddNode(parent, name);
    object.SetLayer(game::m_LayerIgnoreRaycast);
    if (!type.empty())
        scene.Set(object, "type", type);
    scene.Set(object, settings);
    return object;
}

// Covers the volume with convex hulls, each short enough to follow a bend.
void AddHulls(SceneObject& object, const Volume& volume, const RoadLine& line)
{
    constexpr float MaxHullLength = 12;
    constexpr float HullDepth = 0.5f;
    // Adding one to the whole multiples of 12 m keeps each piece below the limit and gives a short
    // volume one hull: 30 m become three pieces of 10 m, and 24 m three of 8 m.
    const Stretch pieces{volume.from, volume.to,
                         static_cast<int>((volume.to - volume.from) / MaxHullLength) + 1};
    for (int piece = 0; piece < pieces.steps; ++piece)
    {
        std::vector<glm::vec3> points;
        // Neighbouring pieces compute their common end from the same step, so their hulls meet
        // without a gap.
        for (const int end : {piece, piece + 1})
        {
            const RoadFrame frame = line.At(pieces.At(end));
            const glm::vec2 edges = volume.across.value_or(glm::vec2(
                frame.Fence(-1) - RoadWidthBeyondFence, frame.Fence(1) + RoadWidthBeyondFence));
            // A flat cross-section needs only its two edges, a curled one is sampled at nine
            // places. Each end decides for itself, so a hull gets 8 points between flat ends, 36
            // between curled ones and 22 where one end is flat.
            const int columns = frame.curl > 0 ? 8 : 1;
            for (int column = 0; column <= columns; ++column)
            {
                const float beside =
                    std::lerp(edges.x, edges.y, static_cast<float>(column) / columns);
                for (const float height : {-HullDepth, volume.height})
                    points.push_back(Rounded(frame.Beside(beside) + frame.UpAt(beside) * height));
            }
        }
        auto& hull = object.Add<engine::ConvexCollider>();
        hull.trigger = true;
        hull.SetPoints(std::move(points));
    }
}

void AddGateCollider(SceneObject& object, const RoadFrame& frame)
{
    constexpr float Height = 8;
    constexpr float Thickness = 2;
    // The centre lies 8 / 2 - 1 = 3 m up, so the box reaches from 1 m below the road to 7 m above
    // it.
    Place(object, frame, (frame.Fence(-1) + frame.Fence(1)) / 2, Height / 2 - 1);
    auto& box = object.Add<engine::BoxCollider>();
    box.size = Rounded({frame.Fence(1) - frame.Fence(-1), Height, Thickness});
    box.touchOnly = true;
}
}    // namespace

void AddTriggers(const TrackPlan& plan, const std::vector<TrackRoad>& roads, TrackScene& scene)
{
    SceneObject& root = AddNode(*scene.root, "Pads");
    for (size_t i = 0; i < plan.pads.size(); ++i)
        AddPad(root, NameOf("Pad", i), plan.pads[i], roads[plan.pads[i].road].line, scene);
    // Portals use the first road, so the list of roads must not be empty if the plan has any. A
    // portal of level 2 gets "Boost2".
    for (size_t i = 0; i < plan.portals.size(); ++i)
        scene.Set(
            AddPad(root, NameOf("Portal", i), PadOf(plan.portals[i]), roads.front().line, scene),
            "is_body_effect_Type", "Boost" + std::to_string(plan.portals[i].level));
    for (size_t i = 0; i < plan.volumes.size(); ++i)
    {
        const Volume& volume = plan.volumes[i];
        SceneObject& object =
            AddInvisibleNode(root, NameOf("Volume", i), volume.type, volume.settings, scene);
        if (!volume.model.empty())
            scene.models[&object] = volume.model;
        AddHulls(object, volume, roads[volume.road].line);
    }
    for (size_t i = 0; i < plan.gates.size(); ++i)
    {
        const Gate& gate = plan.gates[i];
        AddGateCollider(AddInvisibleNode(root, NameOf("Gate", i), gate.type, gate.settings, scene),
                        roads[gate.road].line.At(gate.at));
    }
}
}    // namespace track
