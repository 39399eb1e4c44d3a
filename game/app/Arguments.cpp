#include "game/app/Arguments.h"

#include "engine/base/Switch.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

#include <cinttypes>

namespace game
{
const char* const HowToStart = R"(
karts                             the game: film, title, lobby
karts --track SCENE               a race by itself, such as J_02: no title, no server, and the files
                                  of content/ as they lie. Each of the next five asks for one, too:
  --mode MODE                     of the race: SPEED, ITEMTEAM (three against three), TIMEATTACK ...
  --driver player|computer        who drives the player's car
  --film on|off                   of the start; at first on in a window
  --seed NUMBER                   repeats all that the race draws by chance
  --item CODE                     every item box gives this row of cs_Skill
With either:
  --scene NAME                    a scene of content/Scenes in their place; Global is the game,
                                  whose races then heed the five above
  --size WIDTHxHEIGHT             of the picture
  --keys FILE.json                pressed from the first frame on
  --show SWITCH                   a development switch, such as frame or timings
  --picture FILE.png --at SECONDS draws that second of the race or the scene off screen, and ends
  --data FOLDER                   holds what is saved, in place of the player's own
  --set NAME=VALUE                in place of a value of content/Configs/Servers.json
  --online MODE                   the computer races at the server, without a window: SPEED,
                                  ITEMTEAM or TIMEATTACK. The results are written here
                                  (game/app/OnlinePlay.h). Beside it:
    --track SCENE|INDEX           of a time attack
    --races COUNT                 then it ends; at first one
    --console on|off              "go" begins each race, "leave" leaves it
  --script FILE.json              plays its steps (game/script/Script.h) and ends; it begins
                                  with an empty data folder. Beside it:
    --window on|off               at first on, if there is a display
    --pace fast|real              at first the script's own; else real in a window, fast without
    --pictures FOLDER             where its pictures go; at first build/pictures
  --help                          prints this
)";

namespace
{
constexpr std::string_view PastTheTitle[] = {"--track",  "--mode",  "--driver", "--film",
                                             "--seed",   "--item",  "--scene",  "--picture",
                                             "--online", "--script"};

// The arguments that mean something only when all are read.
struct OnlineArguments
{
    void SettleIn(Arguments& read) const
    {
        if (mode)
        {
            read.race.isShown = false;
            read.race.isLeftToComputer = true;
            read.online = {*mode, races, readsConsole};
        }
        read.race.isFilmed = isFilmed.value_or(read.race.isShown);
    }

    std::optional<eGameMode> mode;
    int races = 1;
    std::optional<bool> isFilmed;
    bool readsConsole = false;
};
}    // namespace

std::optional<Arguments> ReadArguments(std::span<char* const> texts, std::string& mistake)
{
    Arguments read;
    OnlineArguments online;
    bool skipsTitle = false;
    read.program.title = "Karts";
    for (size_t i = 0; i < texts.size(); i += 2)
    {
        const std::string name = texts[i];
        if (name == "--help" || name == "-h")
        {
            read.wantsHelp = true;
            break;
        }
        if (i + 1 == texts.size())
        {
            mistake = name + " needs a value";
            return std::nullopt;
        }
        const std::string value = texts[i + 1];
        skipsTitle |= std::ranges::find(PastTheTitle, name) != std::end(PastTheTitle);
        bool fits = true;
        if (name == "--picture")
            read.program.picture = value;
        else if (name == "--scene")
            read.scene = value;
        else if (name == "--mode")
            fits = (read.race.mode = engine::ParseEnum<eGameMode>(value, true)).has_value();
        else if (name == "--track")
            read.race.track = value;
        else if (name == "--driver")
            fits = (read.race.isLeftToComputer = value == "computer") || value == "player";
        else if (name == "--film")
            fits = (online.isFilmed = engine::ParseFlag(value)).has_value();
        else if (name == "--online")
        {
            online.mode = engine::ParseEnum<eGameMode>(value, true);
            fits = online.mode == eGameMode::SPEED || online.mode == eGameMode::ITEMTEAM ||
                   online.mode == eGameMode::TIMEATTACK;
        }
        else if (name == "--races")
            fits = std::sscanf(value.c_str(), "%d", &online.races) == 1 && online.races > 0;
        else if (name == "--console")
        {
            fits = engine::ParseFlag(value).has_value();
            online.readsConsole = engine::ParseFlag(value).value_or(false);
        }
        else if (name == "--seed")
            fits = std::sscanf(value.c_str(), "%" SCNu64, &read.race.seed.emplace()) == 1;
        else if (name == "--item")
            fits = std::sscanf(value.c_str(), "%d", &read.race.item) == 1 && read.race.item > 0;
        else if (name == "--data")
            read.data = value;
        else if (name == "--set")
            read.settings.push_back(value);
        else if (name == "--script")
            read.script = value;
        else if (name == "--pictures")
            read.pictures = value;
        else if (name == "--window")
            fits = (read.wantsWindow = engine::ParseFlag(value)).has_value();
        else if (name == "--pace")
            fits = (read.pace = engine::ParseEnum<ScriptPace>(value, true)).has_value();
        else if (name == "--at")
            fits = std::sscanf(value.c_str(), "%lf", &read.program.pictureAt) == 1 &&
                   read.program.pictureAt >= 0;
        else if (name == "--size")
            fits = std::sscanf(value.c_str(), "%dx%d", &read.program.width, &read.program.height) ==
                       2 &&
                   std::min(read.program.width, read.program.height) > 0;
        else if (name == "--keys")
        {
            const auto keys = engine::ReadRecord<engine::InputRecord>(
                engine::ReadFile(value).value_or(""), value);
            fits = keys.has_value();
            read.keys = keys.value_or(engine::InputRecord());
        }
        else if (engine::Switch* const shown =
                     name == "--show" ? engine::Switch::Find(value) : nullptr)
            shown->Set(true);
        else
            fits = false;
        if (!fits)
        {
            mistake = name + " " + value + " isn't understood";
            return std::nullopt;
        }
    }
    if (!read.script.empty() && !read.program.picture.empty())
    {
        mistake = "--picture can't stand beside --script: a script takes its own";
        return std::nullopt;
    }
    if (online.mode &&
        (!read.program.picture.empty() || !read.script.empty() || read.wantsWindow == true))
    {
        mistake = "--online draws nothing: to see a race against others, start the game without it";
        return std::nullopt;
    }
    online.SettleIn(read);
    if (!skipsTitle)
        read.scene = Arguments::WholeGame;
    return read;
}
}    // namespace game
