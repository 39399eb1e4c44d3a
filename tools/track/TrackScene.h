// The objects of a track's scene, with all that a race expects of them.
#pragma once

#include "engine/object/SceneObject.h"
#include "tools/track/Segments.h"

#include <map>

namespace track
{
struct TrackScene
{
    std::unique_ptr<engine::SceneObject> root;
    // Objects that begin as a model or template, by its name.
    std::map<const engine::SceneObject*, std::string> models;
};

// Complete without its models, which only add the picture. `name` is that of the track's files.
TrackScene BuildScene(const TrackPlan& plan, const RoadLine& line, const std::string& name);

// What a race with items adds to that scene.
TrackScene BuildItemBoxes(const TrackPlan& plan, const RoadLine& line, const std::string& name);
}    // namespace track
