// Films a shot for a script, in place of all cameras that the screen shows: so the race goes on
// without its interface.
#pragma once

#include "engine/render/Camera.h"

namespace game
{
// The eye and what it looks at pass their points, in metres of the world, in even steps of time.
struct FilmShot
{
    std::vector<glm::vec3> eye{{0, 0, 0}};
    std::vector<glm::vec3> aim{{0, 0, 1}};
    float lens = 50;    // degrees, from the picture's lower edge to the upper one
    float seconds = 1;
    int rate = 30;    // pictures for a second of the game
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
