// Films a shot for a script. Replaces all cameras of the screen, so that the race continues without
// its UI.
#pragma once

#include "engine/render/Camera.h"

namespace game
{
// Eye and target move through their points, in world metres, at equal time intervals.
struct FilmShot
{
    std::vector<glm::vec3> eye{{0, 0, 0}};
    std::vector<glm::vec3> aim{{0, 0, 1}};
    float lens = 50;    // vertical field of view, in degrees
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
    float m_Seconds = 0;
    std::vector<engine::Handle<engine::Camera>> m_Others;
};
}    // namespace game
