// Films a shot for a script. Disables the other 3D cameras and draws over the UI, so that only the
// race is visible.
#pragma once

#include "engine/render/Camera.h"

namespace game
{
// The camera moves along the points of `eye`, and its target along those of `aim` (in metres, in
// world space). Each section between two points takes the same time.
struct FilmShot
{
    std::vector<glm::vec3> eye{{0, 0, 0}};
    std::vector<glm::vec3> aim{{0, 0, 1}};
    float fov = 50;    // vertical field of view, in degrees
    float seconds = 1;
    int rate = 30;    // frames per second of game time
};

class FilmCamera : public engine::Component
{
    COMPONENT(FilmCamera, engine::Component)

public:
    void Film(const FilmShot& shot);

protected:
    void LateFrame(float seconds) override;
    void OnDestroy() override;

private:
    FilmShot m_Shot;
    float m_ElapsedSeconds = 0;
    std::vector<engine::Handle<engine::Camera>> m_DisabledCameras;
};
}    // namespace game
