// What a track's file tells: a closed line through a few points, and marks along it.
#pragma once

#include "engine/reflect/Describe.h"

#include <string>
#include <vector>

namespace track
{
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

// Something that lies on the road, aligned with it.
struct Pad
{
    RECORD(Pad)

    float at = 0;        // its middle, metres from the start line
    float beside = 0;    // metres to the right of the centre line
    std::string model = "Tracks/SpeedPad";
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
};
}    // namespace track
