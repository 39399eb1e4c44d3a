/*
 * Turns the plan's camera shots into the position and rotation keys of one clip. During each shot,
 * the camera moves evenly along the road and looks at a point a fixed distance along it from the
 * camera. The clock and both key lists carry on from shot to shot, so shots have to be added in
 * the order of the film, before the text is taken.
 */
#include "tools/track/StartFilm.h"

#include <cmath>

namespace track
{
namespace
{
constexpr float KeyInterval = 0.1f;    // seconds

// Returns a point above the road, averaged over some metres because jumps and the ends of corners
// would shake the camera.
glm::vec3 SmoothedPoint(const RoadLine& line, float metres, float beside, float height)
{
    glm::vec3 sum(0);
    constexpr int reach = 12;
    // Takes nine points from 12 metres behind to 12 metres ahead, which matches the divisor 2 * 12
    // / 3 + 1. The height is added afterwards along the world's up direction, so a leaning road
    // doesn't move the camera sideways.
    for (int away = -reach; away <= reach; away += 3)
        sum += line.At(metres + away).Beside(beside);
    return sum / (2.0f * reach / 3 + 1) + engine::Up * height;
}

class FlightWriter
{
public:
    explicit FlightWriter(const RoadLine& line) : m_Line(line) {}

    void Add(const Shot& shot)
    {
        // A shot of 2.5 seconds has 25 intervals but 26 keys, as both ends are included. Its last
        // key has the same time as the first key of the next shot, so no time passes between them.
        const int count = std::max(1, static_cast<int>(std::round(shot.seconds / KeyInterval)));
        for (int i = 0; i <= count; ++i)
        {
            const float fraction = static_cast<float>(i) / count;
            const float metres = std::lerp(shot.from, shot.to, fraction);
            const glm::vec3 position =
                SmoothedPoint(m_Line, metres, std::lerp(shot.beside.x, shot.beside.y, fraction),
                              std::lerp(shot.height.x, shot.height.y, fraction));
            const glm::vec3 seen = SmoothedPoint(m_Line, metres + shot.sight, 0, 1);
            const float seconds = std::round((m_FilmSeconds + fraction * shot.seconds) * 100) / 100;
            AddKey(m_Positions, seconds, position);
            AddKey(m_Rotations, seconds, engine::ToEuler(engine::LookRotation(seen - position)));
        }
        // Adds the shot's exact length, so that the rounding of key times doesn't build up over
        // the film.
        m_FilmSeconds += shot.seconds;
    }

    std::string Text() const
    {
        return "{ \"Camera_First4\": { \"nodes\": { \".\": {\n  \"position\": [" + m_Positions +
               "],\n  \"rotation\": [" + m_Rotations + "] } } } }\n";
    }

private:
    static void AddKey(std::string& keys, float seconds, const glm::vec3& value)
    {
        // Hundredths keep the file small; each key holds the time followed by the three
        // coordinates or angles.
        const glm::vec3 rounded = glm::round(value * 100.0f) / 100.0f;
        const float key[] = {seconds, rounded.x, rounded.y, rounded.z};
        engine::JsonWriter json;
        engine::WriteNumbers(json, key, 4);
        keys += (keys.empty() ? "\n    " : ",\n    ") + json.Text();
    }

    const RoadLine& m_Line;
    float m_FilmSeconds = 0;
    std::string m_Positions;
    std::string m_Rotations;
};
}    // namespace

std::string WriteStartFilm(const TrackPlan& plan, const RoadLine& line)
{
    FlightWriter writer(line);
    for (const Shot& shot : plan.film)
        writer.Add(shot);
    return writer.Text();
}
}    // namespace track
