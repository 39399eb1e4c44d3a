/*
 * Moves its own camera along the paths of a shot, while the cameras that were on before are
 * disabled until this component is destroyed.
 */
#include "game/script/FilmCamera.h"

using namespace engine;

namespace game
{
DESCRIBE(FilmCamera)

static glm::vec3 PointOnPath(const std::vector<glm::vec3>& points, float fraction)
{
    // With 3 points and a fraction of 0.75, `position` is 1.5: halfway between points[1] and
    // points[2]. At fraction 1, `next` is clamped to the last point. `points` must not be empty.
    const float position = fraction * float(points.size() - 1);
    const size_t last = size_t(position);
    const size_t next = std::min(last + 1, points.size() - 1);
    return glm::mix(points[last], points[next], position - float(last));
}

void FilmCamera::Film(const FilmShot& shot)
{
    constexpr float TopDepth = 1000;
    m_Shot = shot;
    // Runs before this object gets its camera, which would otherwise be disabled too.
    while (Camera* const other = Camera::Main())
    {
        other->SetEnabled(false);
        m_DisabledCameras.emplace_back(*other);
    }
    Camera& camera = Object().Add<Camera>();
    camera.SetDepth(TopDepth);
    camera.SetFieldOfView(shot.fov);
    LateFrame(0);
}

void FilmCamera::LateFrame(float seconds)
{
    m_ElapsedSeconds += seconds;
    const float fraction = std::min(m_ElapsedSeconds / m_Shot.seconds, 1.0f);
    Object().SetPosition(PointOnPath(m_Shot.eye, fraction));
    Object().LookAt(PointOnPath(m_Shot.aim, fraction));
}

void FilmCamera::OnDestroy()
{
    // A camera may have been destroyed during the shot; its handle is then empty.
    for (const Handle<Camera>& camera : m_DisabledCameras)
        if (camera)
            camera->SetEnabled(true);
}
}    // namespace game
