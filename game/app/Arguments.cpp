/*
 * Turns the command line into Arguments. ReadArguments walks the texts in pairs of name and value,
 * and ReadOption stores each pair in the parser. Once all are read, Contradiction rejects options
 * that don't go together, and ToArguments settles the values that depend on more than one option.
 * The first mistake ends the reading.
 */
#include "game/app/Arguments.h"

#include "engine/base/Switch.h"
#include "engine/base/Text.h"

#include <cinttypes>

namespace game
{
// The text is in its own file because ./play prints it, too.
const char* const HowToStart =
#include "game/app/HowToStart.txt"
    ;

namespace
{
// With any of these, ToArguments keeps the scene as it was read, which may be empty. Without them
// it sets the scene of the whole game, so --scene has to be listed here or its value would be
// overwritten.
constexpr std::string_view OptionsSkippingTitle[] = {"--track",  "--mode",  "--driver", "--film",
                                                     "--seed",   "--item",  "--scene",  "--picture",
                                                     "--online", "--script"};

// The arguments read so far. Some can only be interpreted once all have been read.
struct ArgumentParser
{
    // False if the argument is unknown or invalid.
    bool ReadOption(const std::string& name, const std::string& value);
    std::string Contradiction() const;    // empty if there is none
    Arguments ToArguments();

    Arguments read;
    std::optional<eGameMode> onlineMode;
    int races = 1;
    bool readsConsole = false;
    // Stays unset without --film, as the default depends on whether the race is shown.
    std::optional<bool> showsStartFilm;
    bool skipsTitle = false;
};

std::string NamesOfSwitches()
{
    // Each name brings its own leading space, so the list can directly follow "there are".
    std::string names;
    for (const engine::Switch* const each : engine::Switch::All())
        names += " " + each->Name();
    return names;
}

bool ArgumentParser::ReadOption(const std::string& name, const std::string& value)
{
    engine::ProgramOptions& program = read.program;
    RaceSettings& race = read.race;
    const char* const text = value.c_str();
    skipsTitle |= std::ranges::find(OptionsSkippingTitle, name) != std::end(OptionsSkippingTitle);

    // Options that take any text fall through to the final return. The others return whether their
    // value could be read: "--size 800x600" fills two numbers and passes, while "--size 800" fills
    // one and fails. For --driver, "player" stores false but is still accepted.
    if (name == "--track")
        race.track = value;
    else if (name == "--mode")
        return (race.mode = engine::ParseEnum<eGameMode>(value, true)).has_value();
    else if (name == "--driver")
        return (race.isPlayerComputerDriven = value == "computer") || value == "player";
    else if (name == "--film")
        return (showsStartFilm = engine::ParseFlag(value)).has_value();
    else if (name == "--seed")
        return std::sscanf(text, "%" SCNu64, &race.seed.emplace()) == 1;
    else if (name == "--item")
        return std::sscanf(text, "%d", &race.item) == 1 && race.item > 0;

    else if (name == "--scene")
        read.scene = value;
    else if (name == "--size")
        return std::sscanf(text, "%dx%d", &program.width, &program.height) == 2 &&
               std::min(program.width, program.height) > 0;
    else if (name == "--show")
    {
        // The switch is turned on right here and isn't part of the result.
        engine::Switch* const shown = engine::Switch::Find(value);
        if (shown)
            shown->Set(true);
        return shown != nullptr;
    }
    else if (name == "--picture")
        program.screenshotFile = value;
    else if (name == "--at")
        return std::sscanf(text, "%lf", &program.screenshotTime) == 1 &&
               program.screenshotTime >= 0;
    else if (name == "--data")
        read.data = value;
    else if (name == "--set")
        read.settings.push_back(value);

    else if (name == "--online")
    {
        onlineMode = engine::ParseEnum<eGameMode>(value, true);
        // Only these modes can be played online. A value that names no mode leaves onlineMode
        // null, which equals none of them and is rejected, too.
        return onlineMode == eGameMode::SPEED || onlineMode == eGameMode::ITEMTEAM ||
               onlineMode == eGameMode::TIMEATTACK;
    }
    else if (name == "--races")
        return std::sscanf(text, "%d", &races) == 1 && races > 0;
    else if (name == "--console")
    {
        const std::optional<bool> isOn = engine::ParseFlag(value);
        // The parser needs a plain bool, so an invalid value is stored as false and reported by
        // the return value.
        readsConsole = isOn.value_or(false);
        return isOn.has_value();
    }

    else if (name == "--script")
        read.script = value;
    else if (name == "--window")
        return (read.wantsWindow = engine::ParseFlag(value)).has_value();
    else if (name == "--pictures")
        read.pictures = value;
    else
        return false;
    return true;
}

std::string ArgumentParser::Contradiction() const
{
    const bool takesScreenshot = !read.program.screenshotFile.empty(),
               hasScript = !read.script.empty();
    if (hasScript && takesScreenshot)
        return "--picture can't be used with --script: a script takes its own pictures";
    // Comparing with true matters, as wantsWindow may be unset: only a window that was asked for
    // contradicts --online.
    if (onlineMode && (takesScreenshot || hasScript || read.wantsWindow == true))
        return "--online draws nothing: to see a race against others, start the game without it";
    return "";
}

Arguments ArgumentParser::ToArguments()
{
    read.program.title = "Karts";
    if (onlineMode)
    {
        // Overrides --driver. This must come before the start film is decided, whose default is
        // isShown: an online race has no film unless --film asks for it.
        read.race.isShown = false;
        read.race.isPlayerComputerDriven = true;
        // The number of races and the console setting are only used here, so they have no effect
        // without --online.
        read.online = {*onlineMode, races, readsConsole};
    }
    read.race.showsStartFilm = showsStartFilm.value_or(read.race.isShown);
    if (!skipsTitle)
        read.scene = Arguments::WholeGameScene;
    // A member isn't moved on return by itself. The parser must not be used after this.
    return std::move(read);
}
}    // namespace

std::optional<Arguments> ReadArguments(std::span<char* const> texts, std::string& mistake)
{
    mistake.clear();
    ArgumentParser reading;
    // The texts must not include the program's name, or names and values would swap places. Help
    // ends the loop, so what follows it isn't read, but options before it still count.
    for (size_t i = 0; i < texts.size() && !reading.read.wantsHelp; i += 2)
    {
        // Help is tested first because it takes no value and may be the last text.
        const std::string name = texts[i];
        if (name == "--help" || name == "-h")
            reading.read.wantsHelp = true;
        else if (i + 1 == texts.size())
            mistake = name + " needs a value";
        else if (!reading.ReadOption(name, texts[i + 1]))
            mistake = name + " " + texts[i + 1] + " isn't understood" +
                      (name == "--show" ? ": there are" + NamesOfSwitches() : "");
        if (!mistake.empty())
            return std::nullopt;
    }
    mistake = reading.Contradiction();
    if (!mistake.empty())
        return std::nullopt;
    return reading.ToArguments();
}
}    // namespace game
