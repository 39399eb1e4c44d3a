#include "game/app/Arguments.h"
#include "game/app/StartUp.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/input/Input.h"
#include "engine/math/Random.h"
#include "game/race/IngameScene.h"

#include <cstdio>
#include <random>

#ifdef __GLIBC__
#include <climits>
#include <malloc.h>
#endif

int main(int count, char** arguments)
{
#ifdef __GLIBC__
    // The software renderer allocates for each draw call. Without these two the memory may go back
    // to the system and return each time, and a frame takes five times as long.
    mallopt(M_TRIM_THRESHOLD, INT_MAX);
    mallopt(M_TOP_PAD, 64 << 20);
#endif

    std::string mistake;
    const std::optional<game::Arguments> options =
        game::ReadArguments({arguments + 1, size_t(count - 1)}, mistake);
    if (!options)
    {
        std::fprintf(stderr, "%s\n%s", mistake.c_str(), game::HowToStart);
        return 2;
    }
    if (options->wantsHelp)
    {
        std::fputs(game::HowToStart, stdout);
        return 0;
    }
    return engine::RunProgram(options->program,
                              [&](engine::World& world)
                              {
                                  game::StartUp(world);
                                  if (options->program.picture.empty())    // those repeat
                                      engine::Random::Shared().Seed(std::random_device()());
                                  engine::Input::Get().Play(options->keys);
                                  if (options->scene.empty())
                                      return game::StartOfflineRace(world);
                                  const bool isThere = world.LoadScene(options->scene) != nullptr;
                                  if (!isThere)
                                      engine::LogError("There is no scene " + options->scene +
                                                       " in " + engine::Content::Folder().string());
                                  return isThere;
                              });
}
