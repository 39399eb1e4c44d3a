// What a track's file tells: a closed line through a few points, and marks along it.
#pragma once

#include "engine/reflect/Describe.h"
#include "game/track/RoadProperty.h"

#include <string>
#include <vector>

namespace track
{
// Fields of a component or a template, handed on to the scene as they are written.
struct Settings
{
    engine::Json json;
};

// The line runs straight from point to point; each point rounds it off.
struct Corner
{
    RECORD(Corner)

    glm::vec3 at{0};     // the height is reached where the line passes the point
    float radius = 0;    // of the centre line, metres; 0 only on a straight
    float width = 0;     // between the fences; 0: the track's usual width
    float bank = 0;      // degrees, leaning into the corner
};

// What the scenery is like from here on, for the scripts that make it.
struct Theme
{
    RECORD(Theme)

    float from = 0;    // metres from the start line
    std::string name;
};

// A wedge on the road: it rises evenly and breaks off.
struct Jump
{
    RECORD(Jump)

    float at = 0;    // where it breaks off, metres from the start line
    float length = 12;
    float height = 1;
};

DESCRIBED_ENUM(Sides, Both, Left, Right, None)

// A stretch of road that is not as usual. Those that overlap add up.
struct Section
{
    RECORD(Section)

    float from = 0;    // metres from the start of its road
    float to = 0;
    std::vector<game::eRoadProperty> properties;
    bool gap = false;    // nothing to drive on
    Sides fences = Sides::Both;
    Sides barriers = Sides::Both;    // the fences that are seen, too
    std::string paint;               // picture of the surface; empty: the track's
    std::string barrierPaint;
    float height = 0;              // up to which flying cars are traced; 0: as usual
    std::optional<float> reset;    // where its cars are put back

    // Its shape, which it takes on over its first metres and loses over its last.
    float ease = 30;
    float width = 0;        // along the surface; 0: as it is
    float pipe = 0;         // degrees that the surface curls up, from edge to edge: 360 closes it
    float wall = 0;         // degrees that it leans, positive as for a turn to the right
    glm::vec2 strips{0};    // metres between road and fence, left and right
    std::string stripPaint = "RoadGrass";
    std::vector<game::eRoadProperty> stripProperties{game::eRoadProperty::ROAD_MAT_GRASS};

    bool Covers(float metres) const { return metres >= from && metres < to; }
    float ShareAt(float metres) const;    // of its shape, 0 to 1
};

// Branches off the main road and comes back to it, in a smooth line through some points.
struct SideRoad
{
    RECORD(SideRoad)

    float leaves = 0;    // metres from the start line
    float joins = 0;
    std::vector<glm::vec3> through;
    float width = 9;
    std::vector<Section> stretches;
};

// A point that a trigger refers to, aligned with its road.
struct Target
{
    RECORD(Target)

    std::string field;    // the trigger's
    float at = 0;
    float beside = 0;
    float height = 0;     // above the road, which is also its local height
    float tilt = 0;       // degrees that its top leans forward
    std::string model;    // empty: it isn't seen
};

// A template that stands on a road, aligned with it.
struct Pad
{
    RECORD(Pad)

    float at = 0;        // its middle, metres from the start of its road
    float beside = 0;    // metres to the right of the centre line
    std::string model = "Tracks/SpeedPad";
    int road = 0;    // 1 is the first side road
    float height = 0;
    glm::vec3 scale{1};
    Settings settings;
    std::vector<Target> targets;
};

// On the main road.
struct Portal
{
    RECORD(Portal)

    float at = 0;
    float beside = 0;
    float to = 0;
    float toBeside = 0;
    int level = 1;    // of the boost, 1 to 3
};

// A trigger that follows a road over a stretch. It is a template, or a component by itself.
struct Volume
{
    RECORD(Volume)

    float from = 0;
    float to = 0;
    int road = 0;
    std::optional<glm::vec2> across;    // its left and right edge; none: from fence to fence
    float height = 5;
    std::string model;
    std::string type;
    Settings settings;
    std::string paint;    // a picture that lies on the road below it
};

// A component that is told of all who pass this place, as of a contact.
struct Gate
{
    RECORD(Gate)

    float at = 0;
    int road = 0;
    std::string type;
    Settings settings;
};

// The names of the pictures in content/Tracks that the road shows.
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
    float heading = 65;    // where it shines to, degrees from north toward east
    engine::Colour colour{1, 0.97f, 0.9f, 1};
    float intensity = 1;
};

// Where the track's picture is taken from.
struct View
{
    RECORD(View)

    float at = -40;
    float beside = 0;
    float height = 9;
    float sight = 60;    // metres of road to where it looks
};

// Item boxes side by side across the road, as many as it has room for.
struct BoxRow
{
    RECORD(BoxRow)

    float at = 0;         // metres from the start line
    float spacing = 3;    // metres from one to the next
};

// Of the film before a race: a camera flies along the road, from its begin to its end at one pace.
struct Shot
{
    RECORD(Shot)

    float from = -130;    // metres from the start line
    float to = -42;
    glm::vec2 beside{0};        // metres to the right of the centre line, at its begin and end
    glm::vec2 height{12, 6};    // metres above the road
    float sight = 30;           // metres of road to where it looks; negative: back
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
    std::vector<Shot> film{Shot()};      // ends above the start grid
    float width = 17;                    // between the fences, metres
    float segmentLength = 40;            // about
    float stepLength = 6;                // about
    std::vector<std::string> scenery;    // templates that the scene also holds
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

// Tells of members that a plan doesn't have and of values that don't fit, a line each.
TrackPlan ReadPlan(std::string_view text, std::vector<std::string>& faults);
}    // namespace track

template <> struct engine::FieldKind<track::Settings> : PlainFieldKind<track::Settings>
{
    static bool Read(const Json& json, track::Settings& field, FieldReader&)
    {
        field.json = json;
        return json.IsObject();
    }
    static void Write(JsonWriter& json, const track::Settings&) { json.Null(); }
};
