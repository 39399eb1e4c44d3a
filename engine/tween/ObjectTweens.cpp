/*
 * Builds the tweens that move, turn, scale, jolt or lead a scene object along a path. Plain moves
 * and scaling go through TweenProperty, while the other functions hand a Motion of their own to a
 * Tween. Begin records where the object stands, and Apply then computes each pose from that record
 * and the fraction, not from the previous pose, so errors don't add up over the frames. Jolts are
 * worked out in advance as a list of offsets, and paths as a list of distances.
 */
#include "engine/tween/ObjectTweens.h"

#include "engine/math/Random.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Motion.h"
#include "engine/tween/ValueTweens.h"

namespace engine
{
namespace
{
class TurnMotion : public Motion
{
public:
    TurnMotion(SceneObject& object, bool isLocal, const glm::vec3& degrees, RotationMode mode)
        : m_Object(object), m_IsLocal(isLocal), m_Degrees(degrees), m_Mode(mode)
    {
    }

    // Sets m_From and m_Turn so that Apply only has to add a share of the turn. The adding modes
    // start from zero, because Apply combines their turn with m_Start.
    void Begin() override
    {
        m_Start = m_IsLocal ? m_Object.LocalRotation() : m_Object.Rotation();
        m_From = Adds() ? glm::vec3(0) : ToEuler(m_Start);
        m_Turn = m_Degrees;
        // From 350 to 10 degrees, Shortest turns by 20 and Full by -340. With isRelative, the
        // given degrees are the turn itself.
        if (!Adds() && !isRelative)
            for (int axis = 0; axis < 3; ++axis)
                m_Turn[axis] = m_Mode == RotationMode::Shortest
                                   ? DeltaAngle(m_From[axis], m_Degrees[axis])
                                   : m_Degrees[axis] - m_From[axis];
        // Swaps the ends: with a current angle of 30 and a given one of 90 in Full mode, m_From
        // becomes 90 and m_Turn -60, so the motion ends at 30.
        if (isFrom)
        {
            m_From += m_Turn;
            m_Turn = -m_Turn;
        }
    }

    void Apply(float fraction, int roundsAdded) override
    {
        // Scales angles instead of blending quaternions, which would lose whole turns such as 720
        // degrees. With a turn of 90, two added rounds and a fraction of 0.5 give 225 degrees.
        glm::quat rotation = FromEuler(m_From + m_Turn * (fraction + float(roundsAdded)));
        // The right factor of a quaternion product acts first. With the new rotation on the left,
        // it turns about the outer axes; on the right, about the object's own.
        if (Adds())
            rotation = m_Mode == RotationMode::AddInWorld ? rotation * m_Start : m_Start * rotation;
        if (m_IsLocal)
            m_Object.SetLocalRotation(rotation);
        else
            m_Object.SetRotation(rotation);
    }

    // In degrees, and zero until Begin has set m_Turn.
    float Distance() const override { return Length(m_Turn); }

private:
    // Relies on the order of RotationMode: both adding modes must stay last.
    bool Adds() const { return m_Mode >= RotationMode::AddInWorld; }

    SceneObject& m_Object;
    bool m_IsLocal;
    glm::vec3 m_Degrees;
    RotationMode m_Mode;
    glm::quat m_Start = NoRotation;
    glm::vec3 m_From{0};
    glm::vec3 m_Turn{0};
};

// Adds offsets to the object's original position, rotation or scale. The first and last offsets are
// zero.
class JoltMotion : public Motion
{
public:
    // Needs at least two offsets, or the index arithmetic in Apply would wrap around. Jolt passes
    // three or more.
    JoltMotion(SceneObject& object, JoltTarget target, std::vector<glm::vec3> offsets)
        : m_Object(object), m_JoltTarget(target), m_Offsets(std::move(offsets))
    {
    }

    void Begin() override
    {
        m_OriginalValue = m_JoltTarget == JoltTarget::Position   ? m_Object.LocalPosition()
                          : m_JoltTarget == JoltTarget::Rotation ? m_Object.LocalEuler()
                                                                 : m_Object.LocalScale();
    }

    void Apply(float fraction, int roundsAdded) override
    {
        // With 11 offsets, a fraction of 0.25 gives position 2.5, halfway from offset 2 to offset
        // 3.
        const float position = Clamp(fraction, 0.0f, 1.0f) * float(m_Offsets.size() - 1);
        // At a fraction of 1, the position is the last index, which has no successor. The limit
        // keeps the last pair, and the easing then returns exactly its end.
        const size_t swing = std::min(size_t(position), m_Offsets.size() - 2);
        const glm::vec3 offset = Lerp(m_Offsets[swing], m_Offsets[swing + 1],
                                      Eased(Ease::SineInOut, position - float(swing)));
        // Rounds the offset and not the sum, so an object that began at 0.3 also ends there.
        const glm::vec3 value = m_OriginalValue + (isSnapped ? glm::round(offset) : offset);
        if (m_JoltTarget == JoltTarget::Position)
            m_Object.SetLocalPosition(value);
        else if (m_JoltTarget == JoltTarget::Rotation)
            m_Object.SetLocalEuler(value);
        else
            m_Object.SetLocalScale(value);
    }

private:
    SceneObject& m_Object;
    JoltTarget m_JoltTarget;
    std::vector<glm::vec3> m_Offsets;
    glm::vec3 m_OriginalValue{0};
};

// Swings the object back and forth with evenly decreasing strength. `swingOut` returns the offset
// at the end of each swing, at full strength.
Tween Jolt(SceneObject& object, JoltTarget target, float seconds, int vibrato,
           const std::function<glm::vec3(int swing)>& swingOut)
{
    // At least two swings, one out and one back. The upper limit bounds the size of the list.
    const int swings = Clamp(ToInt(float(vibrato) * seconds), 2, 10000);
    std::vector<glm::vec3> offsets(size_t(swings) + 1, glm::vec3(0));
    // Calls swingOut once per swing in rising order, which Shake relies on. Five swings are scaled
    // by 1, 0.8, 0.6 and 0.4; the last one returns to the zero that is already in the list.
    for (int swing = 0; swing < swings - 1; ++swing)
        offsets[size_t(swing) + 1] = swingOut(swing) * (1 - float(swing) / float(swings));
    return Tween(object, std::make_unique<JoltMotion>(object, target, std::move(offsets)), seconds)
        .With(Ease::Linear);
}

class PathMotion : public Motion
{
public:
    // The path needs at least one point, which FollowPath ensures. m_Path.points stays without the
    // closing point, because ReportWaypoints needs the original count.
    PathMotion(SceneObject& object, Path path) : m_Object(object), m_Path(std::move(path))
    {
        m_Points = m_Path.points;
        if (m_Path.isClosed)
            m_Points.push_back(m_Points.front());
        m_Distances.push_back(0);
        for (size_t i = 1; i < m_Points.size(); ++i)
            m_Distances.push_back(m_Distances.back() +
                                  engine::Distance(m_Points[i - 1], m_Points[i]));
    }

    void Begin() override { m_Origin = isRelative ? m_Object->LocalPosition() : glm::vec3(0); }

    void Apply(float fraction, int roundsAdded) override
    {
        // With isFrom, the path is travelled backwards. Eases that overshoot stop at its ends.
        const float distance = Clamp(isFrom ? 1 - fraction : fraction, 0.0f, 1.0f) * Distance();
        // Each added round continues where the last one ended: on a path from 0 to 10, distance 4
        // after two rounds is 24. A closed path adds nothing.
        const glm::vec3 added = (m_Points.back() - m_Points.front()) * float(roundsAdded);
        Place(PointAt(distance) + (isFrom ? -added : added));
        // A new round jumps back to the beginning. Without the reset, that jump would count as
        // backward travel and report the waypoints in reverse.
        if (std::exchange(m_RoundsAdded, roundsAdded) != roundsAdded)
            m_ReachedDistance.reset();
        ReportWaypoints(distance);
    }

    void Rewind() override
    {
        Place(isFrom ? m_Points.back() : m_Points.front());
        m_ReachedDistance.reset();
    }

    float Distance() const override { return m_Distances.back(); }

private:
    glm::vec3 PointAt(float distance) const
    {
        // Finds the first point beyond the distance. With distances 0, 3 and 7, a distance of 5
        // gives next = 2 and a place halfway between points 1 and 2. Points in the same place are
        // skipped, so InverseLerp gets two different bounds.
        const auto next =
            size_t(std::ranges::upper_bound(m_Distances, distance) - m_Distances.begin());
        if (next == m_Points.size())
            return m_Points.back();
        return Lerp(m_Points[next - 1], m_Points[next],
                    InverseLerp(m_Distances[next - 1], m_Distances[next], distance));
    }

    void Place(const glm::vec3& point)
    {
        m_Object->SetLocalPosition(isSnapped ? glm::round(m_Origin + point) : m_Origin + point);
    }

    // Reports all waypoints between the last position and this one, in travel order.
    void ReportWaypoints(float distance)
    {
        // On a fresh start, the infinite value makes the starting point count as passed and sets
        // the direction.
        const float before = m_ReachedDistance.value_or(isFrom ? Infinity : -Infinity);
        // Stored before the callbacks run: if one of them rewinds this motion, the value is
        // cleared and the loop stops.
        m_ReachedDistance = distance;
        const bool isForward = distance > before;
        const int count = int(m_Points.size());
        for (int i = 0; i < count && m_Object && m_ReachedDistance; ++i)
        {
            const int index = isForward ? i : count - 1 - i;
            const float at = m_Distances[size_t(index)];
            const int waypoint = index % int(m_Path.points.size());
            // The old position is excluded and the new one included, so a waypoint reached exactly
            // isn't reported again by the next step.
            const bool isPassed =
                isForward ? at > before && at <= distance : at < before && at >= distance;
            // On a closed path, the last point and the first are the same waypoint.
            if (isPassed && std::exchange(m_LastReportedWaypoint, waypoint) != waypoint)
                CallGuarded("waypoint of a tween", [&] { m_Path.onWaypoint(waypoint); });
        }
    }

    Handle<SceneObject> m_Object;    // onWaypoint may destroy the object
    Path m_Path;
    std::vector<glm::vec3> m_Points;
    std::vector<float> m_Distances;    // from the start to each point
    glm::vec3 m_Origin{0};
    std::optional<float> m_ReachedDistance;
    int m_RoundsAdded = 0;
    int m_LastReportedWaypoint = -1;
};
}    // namespace

Tween MoveTo(SceneObject& object, const glm::vec3& end, float seconds)
{
    return TweenProperty(object, &SceneObject::Position, &SceneObject::SetPosition, end, seconds);
}

Tween MoveLocallyTo(SceneObject& object, const glm::vec3& end, float seconds)
{
    return TweenProperty(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, end,
                         seconds);
}

Tween ScaleTo(SceneObject& object, const glm::vec3& end, float seconds)
{
    return TweenProperty(object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, end,
                         seconds);
}

Tween TurnTo(SceneObject& object, const glm::vec3& degrees, float seconds, RotationMode mode)
{
    return Tween(object, std::make_unique<TurnMotion>(object, false, degrees, mode), seconds);
}

Tween TurnLocallyTo(SceneObject& object, const glm::vec3& degrees, float seconds, RotationMode mode)
{
    return Tween(object, std::make_unique<TurnMotion>(object, true, degrees, mode), seconds);
}

Tween Punch(SceneObject& object, JoltTarget target, const glm::vec3& punch, float seconds,
            int vibrato, float elasticity)
{
    // With a punch of 1, elasticity 1 and five swings, the offsets are 0, 1, -0.8, 0.6, -0.4 and
    // 0.
    const glm::vec3 back = -punch * Clamp(elasticity, 0.0f, 1.0f);
    return Jolt(object, target, seconds, vibrato,
                [&](int swing) { return swing % 2 == 0 ? punch : back; });
}

Tween Shake(SceneObject& object, JoltTarget target, const glm::vec3& strength, float seconds,
            int vibrato, float randomness)
{
    // A separate generator, so that a shake can't change a race.
    Random random(uint64_t(object.InstanceId()));
    const auto anyDirection = [&random]
    {
        const float x = random.Range(-1.0f, 1.0f), y = random.Range(-1.0f, 1.0f);
        return Normalise({x, y, random.Range(-1.0f, 1.0f)});
    };
    // 1 for each axis with a strength, 0 for the others. Masking before Normalise gives the
    // remaining axes the full strength: with (0, 2, 0), each swing reaches 2 or -2 before Jolt
    // weakens it.
    const glm::vec3 shakenAxes = glm::abs(glm::sign(strength));
    glm::vec3 direction = anyDirection();
    return Jolt(object, target, seconds, vibrato,
                [&](int)
                {
                    const float strayDegrees = random.Range(-1.0f, 1.0f) * randomness;
                    // Keeps the unmasked direction for the next swing, which starts from its
                    // opposite. With a randomness of 0, the swings alternate along one line.
                    direction = AngleAxis(strayDegrees, anyDirection()) * -direction;
                    return Normalise(direction * shakenAxes) * strength;
                });
}

Tween FollowPath(SceneObject& object, Path path, float seconds)
{
    if (path.points.empty())
        return {};
    return Tween(object, std::make_unique<PathMotion>(object, std::move(path)), seconds);
}
}    // namespace engine
