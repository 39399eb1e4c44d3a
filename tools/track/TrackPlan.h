// The contents of a track's plan file: a closed line through a few points, and features along it.
#pragma once

#include "engine/reflect/Describe.h"
#include "game/track/RoadProperty.h"

#include <string>
#include <vector>

namespace track
{
// Fields of a component or template, copied to the scene unchanged.
struct Settings
{
    engine::Json json;
};

// A point of the road's line, which is straight between points and rounded where it turns. Points
// can also lie on a straight, to set the height or width there.
struct Corner
{
    RECORD(Corner)

    glm::vec3 at{0};     // where the corner would be if it weren't rounded; y: the road's height
    float radius = 0;    // of the centre line, in metres; may be 0 only on a straight
    float width = 0;     // metres, without side strips; 0: the track's default
    float bank = 0;      // degrees, leaning into the corner
};

// The scenery's style from one point on the road until the next theme begins. Read by the scripts
// that build the scenery.
struct Theme
{
    RECORD(Theme)

    float from = 0;    // metres from the start line
    std::string name;
};

// A ramp on the road: it rises evenly, then drops steeply.
struct Jump
{
    RECORD(Jump)

    float at = 0;    // the highest point, in metres from the start line
    float length = 12;
    float height = 1;
};

DESCRIBED_ENUM(Sides, Both, Left, Right, None)

// A stretch of road with special properties. Overlapping sections are combined.
struct Section
{
    RECORD(Section)

    float from = 0;    // metres from the start of the road
    float to = 0;
    std::vector<game::eRoadProperty> properties;
    bool gap = false;    // no road surface
    Sides fences = Sides::Both;
    Sides barriers = Sides::Both;    // the sides on which the fence has a visible barrier
    std::string paint;               // texture of the surface; empty: the track's default
    std::string barrierPaint;
    // Cars that fly up to this many metres above the road count as on it. 0: default.
    float height = 0;
    std::optional<float> reset;    // where cars are reset to, metres from the start of the road

    // Metres at either end over which width, pipe, wall, strips and `drivers` fade in and out.
    float ease = 30;
    float width = 0;    // along the surface; 0: unchanged
    // Degrees that the surface curls up from edge to edge; 360 closes the pipe.
    float pipe = 0;
    float wall = 0;         // extra bank angle in degrees, positive to the right
    glm::vec2 strips{0};    // metres between road and fence, left and right
    std::string stripPaint = "RoadGrass";
    std::vector<game::eRoadProperty> stripProperties{game::eRoadProperty::ROAD_MAT_GRASS};
    // Brings the lines of the computer drivers together, this many metres to the right of the
    // centre line.
    std::optional<float> drivers;

    bool Covers(float metres) const { return metres >= from && metres < to; }
    float WeightAt(float metres) const;    // 0 to 1: how far the section has faded in
};

// Branches off the main road and rejoins it, as a smooth line through some points.
struct SideRoad
{
    RECORD(SideRoad)

    float leaves = 0;    // where the side road begins, in metres from the start line
    float joins = 0;
    std::vector<glm::vec3> through;
    float width = 9;
    std::vector<Section> stretches;
};

// A point that a trigger refers to, aligned with the road.
struct Target
{
    RECORD(Target)

    std::string field;    // the trigger's field that refers to this point
    float at = 0;
    float beside = 0;
    float height = 0;     // metres above the road
    float tilt = 0;       // pitch in degrees; positive leans forward
    std::string model;    // empty: invisible
};

// A template placed on a road and aligned with it.
struct Pad
{
    RECORD(Pad)

    float at = 0;        // the pad's middle, metres from the start of the road
    float beside = 0;    // metres to the right of the centre line
    std::string model = "Tracks/SpeedPad";
    int road = 0;    // 0: the main road; 1: the first side road
    float height = 0;
    glm::vec3 scale{1};
    Settings settings;
    std::vector<Target> targets;
};

// Takes karts from one place on the main road to another.
struct Portal
{
    RECORD(Portal)

    float at = 0;
    float beside = 0;
    float to = 0;
    float toBeside = 0;
    int level = 1;    // boost level, 1 to 3
};

// A trigger that follows a stretch of road: either a template (`model`) or a component (`type`).
struct Volume
{
    RECORD(Volume)

    float from = 0;
    float to = 0;
    int road = 0;
    std::optional<glm::vec2> across;    // left and right edge; if unset, from fence to fence
    float height = 5;
    std::string model;
    std::string type;
    Settings settings;
    std::string paint;    // texture of a marking on the road below
};

// A component that receives contacts from passing cars without stopping them.
struct Gate
{
    RECORD(Gate)

    float at = 0;
    int road = 0;
    std::string type;
    Settings settings;
};

// Names of the road's textures in content/Tracks.
struct Paints
{
    RECORD(Paints)

    std::string road = "RoadSurface";
    std::string start = "RoadStart";
    std::string jump = "RoadJump";
    std::string barrier = "Barrier";
};

struct Sun
{
    RECORD(Sun)

    float height = 45;     // degrees above the horizon
    float heading = 65;    // compass direction in which the sunlight travels, in degrees
    engine::Colour colour{1, 0.97f, 0.9f, 1};
    float intensity = 1;
};

// The camera that takes the track's preview image.
struct View
{
    RECORD(View)

    float at = -40;
    float beside = 0;
    float height = 9;
    float sight = 60;    // the camera looks this many metres ahead
};

// Item boxes side by side across the road, as many as fit.
struct BoxRow
{
    RECORD(BoxRow)

    float at = 0;         // metres from the start line
    float spacing = 3;    // metres between the centres of neighbouring boxes
};

// A shot of the film before a race. The camera flies along the road at constant speed.
struct Shot
{
    RECORD(Shot)

    float from = -130;    // metres from the start line
    float to = -42;
    glm::vec2 beside{0};        // metres to the right of the centre line, at the start and end
    glm::vec2 height{12, 6};    // metres above the road, at the start and end
    float sight = 30;           // the camera looks this many metres ahead; negative: behind
    float seconds = 2;
};

struct TrackPlan
{
    RECORD(TrackPlan)

    std::vector<Corner> points;    // in driving order; the first is the start line
    std::vector<Jump> jumps;
    std::vector<Theme> themes;    // in driving order
    std::vector<Pad> pads;
    std::vector<BoxRow> boxes;
    std::vector<Shot> film{Shot()};      // by default, one shot that ends behind the start grid
    float width = 17;                    // metres, without side strips; a point can set its own
    float segmentLength = 40;            // metres, approximately
    float stepLength = 6;                // metres, approximately
    std::vector<std::string> scenery;    // templates of the surroundings, added to the scene
    std::vector<Section> stretches;
    std::vector<SideRoad> sideRoads;
    std::vector<Portal> portals;
    std::vector<Volume> volumes;
    std::vector<Gate> gates;
    Paints paints;
    Sun sun;
    Settings sky;
    View view;
};

// Adds one line to `faults` for each unknown member and invalid value.
TrackPlan ReadPlan(std::string_view text, std::vector<std::string>& faults);
}    // namespace track

template <> struct engine::FieldTraits<track::Settings> : PlainFieldTraits<track::Settings>
{
    static bool Read(const Json& json, track::Settings& field, FieldReader&)
    {
        field.json = json;
        return json.IsObject();
    }
    static void Write(JsonWriter& json, const track::Settings&) { json.Null(); }
};
