#include "game/script/FilmCamera.h"

using namespace engine;

namespace game
{
DESCRIBE(FilmCamera)

static glm::vec3 PointOnPath(const std::vector<glm::vec3>& way, float share)
{
    const float place = share * float(way.size() - 1);
    const size_t last = size_t(place);
    const size_t next = std::min(last + 1, way.size() - 1);
    return glm::mix(way[last], way[next], place - float(last));
}

void FilmCamera::Film(const FilmShot& shot)
{
    constexpr float TopDepth = 1000;
    m_Shot = shot;
    while (Camera* const other = Camera::Main())
    {
        other->SetEnabled(false);
        m_DisabledCameras.emplace_back(*other);
    }
    Camera& camera = Object().Add<Camera>();
    camera.SetDepth(TopDepth);
    camera.SetFieldOfView(shot.lens);
    LateFrame(0);
}

void FilmCamera::LateFrame(float seconds)
{
    m_Seconds += seconds;
    const float share = std::min(m_Seconds / m_Shot.seconds, 1.0f);
    Object().SetPosition(PointOnPath(m_Shot.eye, share));
    Object().LookAt(PointOnPath(m_Shot.aim, share));
}

void FilmCamera::OnDestroy()
{
    for (const Handle<Camera>& camera : m_DisabledCameras)
        if (camera)
            camera->SetEnabled(true);
}
}    // namespace game
