/*
 * Turns the parsed arguments into a running program and an exit code. Run chooses the content and
 * data folders first, then hands over to RunScript or RunInteractively. Both end up in Begin,
 * which the program loop calls once a world exists, and which starts the whole game, an online
 * session, an offline race or a single scene. A false result from Begin means that nothing was
 * started.
 */
#include "game/app/Run.h"

#include "engine/app/Window.h"
#include "engine/content/Content.h"
#include "engine/math/Random.h"
#include "engine/object/Template.h"
#include "engine/render/Camera.h"
#include "engine/storage/Files.h"
#include "game/app/Console.h"
#include "game/app/SignIn.h"
#include "game/assets/packages/BundleMgr.h"
#include "game/context/YxGM.h"
#include "game/devtools/console/ScreenConsole.h"
#include "game/protocol/Packed.h"
#include "game/race/IngameScene.h"
#include "game/scenes/Servers.h"
#include "game/script/ScriptPlayer.h"
#include "game/session/YxApplicationMgr.h"
#include "game/track/YxTrackSystem.h"

#include <random>

namespace game
{
namespace
{
bool BeginOnline(const Arguments& arguments)
{
    // The handle is created before the sign-in because the room callbacks need it, but its routine
    // starts only once the player is signed in.
    const engine::Handle<OnlinePlay> play = OnlinePlay::Create(*arguments.online, arguments.race);
    return SignIn::Begin(arguments.settings, play->CreateRoomCallbacks(),
                         [play] { play->Begin(); });
}

// The order of the cases matters: online play takes precedence over any scene, and an empty scene
// means an offline race. `scene` is passed separately because a script can supply it in place of
// the arguments.
bool Begin(engine::World& world, const std::string& scene, const Arguments& arguments)
{
    ScreenConsole::CreateIfEnabled();
    if (scene == Arguments::WholeGameScene && !arguments.online)
    {
        // Stored before the game starts, because the race begins much later, from the game's own
        // menus.
        IngameScene::s_DefaultSettings = arguments.race;
        return StartGame(arguments.settings);
    }
    // Packages are needed only when there is no folder with the source content.
    if (!SourceContentFolder() && !BundleMgr::LoadAllBundlesForSceneOnlyBuilds())
    {
        engine::LogError("The packages beside the game are missing or damaged: " +
                         BundleMgr::GetBundleUri(""));
        return false;
    }
    // SignIn::Begin uses the application manager, so it has to exist before the online branch.
    YxApplicationMgr::CreateStandalone();
    if (arguments.online)
        return BeginOnline(arguments);
    if (scene.empty())
        return StartOfflineRace(world, arguments.race);
    // The scene is examined only if it loaded. Either mistake is logged and makes the start fail.
    const std::string mistake = world.LoadScene(scene) ? WhyNotStandalone(scene)
                                                       : "There is no scene " + scene + " in " +
                                                             engine::Content::Folder().string();
    if (!mistake.empty())
        engine::LogError(mistake);
    return mistake.empty();
}

// Takes its own copy of the arguments, because the script's settings are merged into it. They go
// in front, so those of the command line come last in the list.
int PlayScript(Arguments arguments, const Script& script)
{
    arguments.settings.insert(arguments.settings.begin(), script.settings.begin(),
                              script.settings.end());
    engine::ProgramOptions options = arguments.program;
    // An explicit choice of window or no window wins; otherwise the program is off-screen exactly
    // when there is no display.
    options.isOffScreen =
        arguments.wantsWindow ? !*arguments.wantsWindow : !engine::Window::HasDisplay();
    // A scene on the command line replaces the script's own.
    const std::string& scene = arguments.scene.empty() ? script.scene : arguments.scene;
    const bool hasServer = scene == Arguments::WholeGameScene;
    // Fast is the default only off-screen and without the whole game, whose server runs in real
    // time. A pace given in the script overrides this.
    const ScriptPace defaultPace =
        options.isOffScreen && !hasServer ? ScriptPace::Fast : ScriptPace::Real;
    options.isFast = script.pace.value_or(defaultPace) == ScriptPace::Fast;
    options.acceptsInput = false;
    // A single Watch step turns anti-aliasing off for the whole run.
    options.isAntiAliased = std::ranges::none_of(script.steps, [](const ScriptStep& step)
                                                 { return step.action == ScriptAction::Watch; });

    // Filled in by the script player's callback while the program runs. It is captured by
    // reference, so it must outlive RunProgram.
    std::string failure;
    const auto begin = [&](engine::World& world, engine::Stage& stage)
    {
        if (!Begin(world, scene, arguments))
            return false;
        ScriptPlayer::Play(script, stage, arguments.pictures,
                           [&](const std::string& why)
                           {
                               failure = why;
                               engine::World::Get().Quit();
                           });
        return true;
    };
    const int result = engine::RunProgram(options, begin);
    if (!failure.empty())
        engine::LogError(failure);
    // A failed script gives 1 even if the program itself quit normally.
    return failure.empty() ? result : 1;
}

int RunScript(const Arguments& arguments)
{
    const std::optional<Script> script = Script::FromFile(arguments.script);
    return script ? PlayScript(arguments, *script) : 1;
}

YxLocale PlayerLocale()
{
    // The first language that the game knows wins: if the first is unknown and the second is
    // known, the second is used. Unknown is returned if none fits.
    for (const std::string& language : engine::Window::Languages())
        if (const YxLocale locale = LocaleOfLanguage(language); locale != YxLocale::Unknown)
            return locale;
    return YxLocale::Unknown;
}

int RunInteractively(const Arguments& arguments)
{
    // A screenshot must be reproducible, so it keeps the fixed seed and language.
    if (arguments.program.screenshotFile.empty())
    {
        engine::Random::Shared().Seed(std::random_device()());
        YxApplicationMgr::PlayerLocale = PlayerLocale();
    }
    // Online play has no window, and it reads commands only if the races wait for Enter.
    if (arguments.online)
        return console::Run(arguments.online->waitsForEnter, [&](engine::World& world)
                            { return Begin(world, arguments.scene, arguments); });
    return engine::RunProgram(arguments.program, [&](engine::World& world, engine::Stage&)
                              { return Begin(world, arguments.scene, arguments); });
}
}    // namespace

std::string WhyNotStandalone(const std::string& scene)
{
    using engine::Search;
    // Only the template is inspected, so no scene is started by asking.
    const auto content = engine::Content::Load<engine::Template>("Scenes/" + scene);
    if (!content)
        return "The scene " + scene + " is damaged";
    const engine::SceneObject& root = content->Root();
    if (root.GetInSubtree<YxScene>(Search::WithInactive))
        return scene + " is part of the game: start the game without --scene";

    // A YxGM counts as a camera. Otherwise one enabled camera is enough, even on an inactive
    // object, since the search includes those.
    const bool hasCamera =
        root.GetInSubtree<YxGM>(Search::WithInactive) ||
        std::ranges::any_of(root.GetAllInSubtree<engine::Camera>(Search::WithInactive),
                            &engine::Camera::IsEnabled);
    // Only a track without a camera is refused; a scene with neither passes.
    if (root.GetInSubtree<YxTrackSystem>(Search::WithInactive) && !hasCamera)
        return scene + " is only a track: race on it with --track " + scene;
    return "";
}

int Run(const Arguments& arguments)
{
    // Must come first, because everything below may load content.
    engine::Content::SetFolder(
        SourceContentFolder().value_or(PackedFolders::OfThisBuild().BuiltIn()));
    const bool isScript = !arguments.script.empty();
    const bool isSingleScene =
        !arguments.scene.empty() && arguments.scene != Arguments::WholeGameScene;
    // Scripts and single scenes neither depend on the player's saved data nor change it.
    const bool needsScratchFolder = arguments.data.empty() && (isScript || isSingleScene);
    // The random number keeps runs at the same time from sharing a scratch folder.
    const std::filesystem::path data =
        needsScratchFolder
            ? engine::CacheFolder() / ("run-" + std::to_string(std::random_device()()))
            : std::filesystem::path(arguments.data);
    // With no folder given and no scratch folder needed, the standard one stays in use.
    if (!data.empty())
        engine::SetPersistentFolder(data);
    const int result = isScript ? RunScript(arguments) : RunInteractively(arguments);
    // A folder named by the player is kept.
    if (needsScratchFolder)
        engine::DeleteFile(data);
    return result;
}
}    // namespace game
