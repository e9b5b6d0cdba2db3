// The game, with its sample server inside.
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <optional>

#include "database/DataReader.h"
#include "dev/console/DebugBox.h"
#include "engine/files/Files.h"
#include "engine/files/UserDefaults.h"
#include "engine/net/Network.h"
#include "engine/stage/Stage.h"
#include "foundation/Clock.h"
#include "foundation/Digest.h"
#include "foundation/Json.h"
#include "foundation/ProgramFolder.h"
#include "foundation/Similar.h"
#include "foundation/TimeUtil.h"
#include "foundation/Traceback.h"
#include "host/App.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/config/GameLogs.h"
#include "qel/base/game/QelGame.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/gameplay/campaign/stage/controller/StageBattles.h"
#include "qel/launch/login/controller/DirectLogin.h"
#include "qel/rules/ConsoleProtocol.h"
#include "server/core/Accounts.h"
#include "server/core/GameServer.h"
#include "server/player/Shares.h"
#include "server/world/CalendarPattern.h"
#include "server/world/Townsfolk.h"
#include "story/StoryDirector.h"
#include "story/tools/StoryReading.h"
#include "vosk/ModuleCheck.h"

namespace {

// Reads the command line, then runs the game in a window or draws one picture of it. `main` has
// the options read and checked against the known views, battles and stories before `play` uses
// them. `play` opens the stage, creates a server in the same process unless "captainUrl" already
// names one, and launches the game with that address in its settings. A direct start goes through
// `goTo`, which logs in a sample player on the own server and opens what was asked for. The exit
// code is 2 for options that can't be used, and 1 for a failure after that.
constexpr const char* kHelp = R"(Opens the game in a window.

  --shot FILE.png  draws one picture instead; needs no display
  --at MS          the picture shows the game after so many milliseconds (2000)
  --size WxH       size of the window (1136x640, or as it was left; F11 fills the screen)
  --veteran        plays a player who has everything open, in a world of his own
  --prologue       the very first start begins with the night on the bridge, a battle before the login
  --server URL     plays on a separate server, as tools/serve names it ("http://192.168.0.7:7601/")
  --clock TIME     first moves the server's clock forward, for good: by "+3d" or "+1d 12h", or to "2030-05-04 12:00"
  --console        F12 opens the developer console
  --console-key-file FILE  the same against a separate server, with the key that it was given
  --view NAME      goes straight to a screen, without a login ("alertView")
  --data JSON      what that screen is opened with ('{"title":"Hello"}')
  --battle POINT   goes straight into a battle of the main line, with the sample team ("M01P02")
  --story NAME     plays that story ("FS_test1")
  --taps N         with --shot: the picture shows the story after so many taps
  --auto           the team fights by itself
  --speed LEVEL    "S1" to "S5"
  --help           this text
)";

// The defaults hold for each option that isn't given. An empty text means "not given", and the
// checks further down let it pass. An empty `consoleKey` means that no console is attached.
struct Options {
  std::string shot, server, view, battle, story, clock, consoleKey, speed = "S1";
  bool isAuto = false, isVeteran = false, hasPrologue = false;
  Value data;
  int atMs = 2000, taps = 0, width = 1136, height = 640;
  // Tells a size that was asked for from the default. Without one, the window may come back as it
  // was left.
  bool hasSize = false;
};

// Returns by how many seconds the clock must move, or std::nullopt if the text is no time.
std::optional<int64_t> readClockShift(const std::string& text, int64_t now) {
  // The product is 3,153,600,000 seconds, too much for 32 bits, so it starts from an `int64_t`.
  constexpr int64_t kFarthest = int64_t{100} * 365 * 86400;
  if (text.starts_with('+')) {
    const int64_t seconds = CalendarPattern::readDuration(text.substr(1));
    // A negative result of `readDuration` is refused here, and so is a shift beyond the limit.
    return seconds >= 0 && seconds <= kFarthest ? std::optional(seconds) : std::nullopt;
  }
  const int64_t time = TimeUtil::remoteTime(TimeUtil::parseDateTime(text));
  // Writes the time out again and compares, since a parser may accept nonsense: no time is written
  // as "2030-02-30 ...", so that text is refused. The text need only be the beginning, so seconds
  // may be left out, but at least the whole date of ten characters must be there.
  const bool isDate = text.size() >= 10 && TimeUtil::remoteDate("%Y-%m-%d %H:%M:%S", time).starts_with(text);
  return isDate ? std::optional(time - now) : std::nullopt;
}

// An empty text leaves the clock alone. Otherwise the shift is used without a test, because
// `readOption` has already refused each text that gives none. Whether a text is valid doesn't
// depend on `now`, so the check there could use 0. A caller that gets its text elsewhere must
// check it first.
bool moveClock(GameServer& server, const std::string& text) {
  if (text.empty() || server.shiftClock(*readClockShift(text, server.now()))) return true;
  std::fprintf(stderr, "The clock only goes forward; on the server it is %s already.\n",
               TimeUtil::remoteDate("%Y-%m-%d %H:%M", server.now()).c_str());
  return false;
}

// Stores the value and returns whether it can be used; an unknown name returns false too. The
// comma expressions assign first and then give the result. `sscanf` also tries to read one
// character more, so that trailing text shows: "3" reads one item, but "3x" reads two and is
// refused.
bool readOption(std::string_view name, const char* value, Options& options) {
  char rest = 0;
  if (name == "--shot") return options.shot = value, true;
  if (name == "--console-key-file") return options.consoleKey = ConsoleProtocol::readKeyFile(value), true;
  if (name == "--server") return options.server = value, options.server.starts_with("http");
  if (name == "--view") return options.view = value, true;
  if (name == "--clock") return options.clock = value, readClockShift(value, 0).has_value();
  if (name == "--battle") return options.battle = value, true;
  if (name == "--story") return options.story = value, true;
  if (name == "--taps") return std::sscanf(value, "%d%c", &options.taps, &rest) == 1;
  if (name == "--speed") return options.speed = value, options.speed.size() == 2 && options.speed[0] == 'S';
  if (name == "--data") return !(options.data = parseJson(value)).isNothing();
  if (name == "--at") return std::sscanf(value, "%d%c", &options.atMs, &rest) == 1 && options.atMs >= 0;
  if (name != "--size") return false;
  options.hasSize = true;
  // "1136x640" reads two items and "1136x640p" three. The shorter side must be at least 100 and
  // the longer one at most 10000.
  int read = std::sscanf(value, "%dx%d%c", &options.width, &options.height, &rest);
  return read == 2 && std::min(options.width, options.height) >= 100 &&
         std::max(options.width, options.height) <= 10000;
}

// Takes the options that have no value. False means that the name is not one of these, and
// `readOptions` then tries it as an option with a value.
bool readFlag(std::string_view name, Options& options) {
  if (name == "--auto") return options.isAuto = true;
  if (name == "--veteran") return options.isVeteran = true;
  if (name == "--prologue") return options.hasPrologue = true;
  // The game's own server and its console both get this key from `play`, so a new random one at
  // each start is enough.
  if (name == "--console") return options.consoleKey = randomToken(), true;
  return false;
}

bool readOptions(int count, char** arguments, Options& options) {
  // Steps over a name and its value. After a flag, `--i` makes that a single step: with "--auto
  // --at 500", the flag at 1 sets `i` to 0, and the loop goes on at 2 with "--at".
  for (int i = 1; i < count; i += 2) {
    if (readFlag(arguments[i], options)) {
      --i;
      continue;
    }
    // The test for the last argument comes first, since there is no value to read after it.
    if (i + 1 == count || !readOption(arguments[i], arguments[i + 1], options)) {
      std::fprintf(stderr, "Can't use \"%s%s%s\". See --help\n", arguments[i], i + 1 < count ? " " : "",
                   i + 1 < count ? arguments[i + 1] : "");
      return false;
    }
  }
  return true;
}

// An empty name passes, because the option wasn't given. An unknown one is reported together with
// similar names from `known`.
bool isAmong(const char* what, const std::string& name, const std::vector<std::string>& known) {
  if (name.empty() || std::ranges::find(known, name) != known.end()) return true;
  std::fprintf(stderr, "There is no %s \"%s\"%s\n", what, name.c_str(), didYouMean(name, known).c_str());
  return false;
}

bool leadsSomewhere(const Options& options) {
  std::vector<std::string> views, battles;
  // The list of modules ends with a null pointer.
  for (auto module = kAllModules; *module; ++module)
    for (const ModuleRecord::View& view : (*module)->views) views.emplace_back(view.name);
  // The table is read only if a battle was asked for. Points without a "StageArmy" are left out,
  // as there is nobody to fight.
  if (!options.battle.empty())
    for (const auto& [id, point] : DataReader::getDataTable("StagePoint").entries())
      if (!point["StageArmy"].empty()) battles.push_back(id);
  // A story is checked by loading it in a sandbox of its own. The checks stop at the first that
  // fails, so only one mistake is reported at a time.
  return isAmong("view", options.view, views) && isAmong("battle", options.battle, battles) &&
         (options.story.empty() || story::Sandbox(findProgramData("stories")).load(options.story));
}

// Throws at the first thing that is missing, and `main` shows the text to the player. `play` calls
// this before it makes the server and the game.
void checkData() {
  for (const char* name : {"assets", "gameConfig.db", "stories"})
    if (const std::string place = findProgramData(name); !std::filesystem::exists(place))
      throw std::runtime_error(place + " is missing. It lies beside the program: take the whole folder along.");
}

// Logs in a player of the program's own server, since a screen that is opened directly would be empty without one.
void logInSamplePlayer(QelGame& game, GameServer& server, const char* account) {
  const Accounts::Access access = Accounts::letIn(server, account);
  // After a logout, the login screen then offers the account's name.
  app::setPkgConfig("account", account);
  bool isAnswered = false;
  // The callback writes to a local variable, so this function must not return before the answer
  // has come. The loop below sees to that.
  logInDirectly(*game.getInjector(),
                {server.getAddress(), server.getGamePort(), access.rid, access.token, server.getWebUrl()},
                [&isAnswered](bool) { isAnswered = true; });
  // Nothing else drives the network and the stage during this wait, so each round does a little of
  // both. The loop ends with any answer, whether the login succeeded or not.
  while (!isAnswered) {
    Network::wait(1);
    Stage::step(0.001);
  }
}

// Opens what the options ask for, in a game that has just started. `server` is null when the game
// plays on a separate server, and then nobody is logged in here. A battle takes precedence: it
// starts without the main scene, and a view or story given with it is not opened.
void goTo(QelGame& game, GameServer* server, const Options& options) {
  for (const char* module : {"gameplay", "battle"}) game.getContext()->loadModuleByName(module);
  GameConfigs::set("noGuides", true);
  if (!options.view.empty() || !options.story.empty()) GameConfigs::set("noHomePopups", true);
  if (server) logInSamplePlayer(game, *server, options.isVeteran ? Shares::kVeteranAccount : "sample");
  if (!options.battle.empty())
    return game.getInjector()->getInstance<StageBattles>()->startSampleBattle(
        options.battle, {.isAuto = options.isAuto, .speed = options.speed});
  game.switchToScene("mainScene");
  if (!options.view.empty()) game.openView(options.view, options.data);
  // A view and a story may be given together. The view is opened first, and the story plays after
  // one more step of the stage.
  if (options.story.empty()) return;
  Stage::step(0);
  game.getInjector()->getInstance<story::StoryDirector>()->getStoryAgent().play(options.story);
}

// Moves townsfolk into a new world, a few in each frame after the first. To make them all at once would delay the
// start.
Ref<LuaScheduler> moveTownsfolkIn(GameServer& server) {
  constexpr int kEachFrame = 4;
  constexpr double kFrameSeconds = 0.03;
  const auto scheduler = make<LuaScheduler>();
  // The task keeps a reference to the server, so the server must outlive the scheduler. In `play`,
  // the scheduler is declared later and so destroyed earlier.
  scheduler->schedule(
      [&server](ScheduledTask* task, double) {
        if (!Townsfolk::moveSomeIn(server, kEachFrame)) task->stop();
      },
      kFrameSeconds);
  // The caller must keep the returned scheduler for as long as people shall move in.
  scheduler->start();
  return scheduler;
}

// Runs the game to the moment that the picture shows, as fast as it can be computed.
bool takeShot(const Options& options) {
  constexpr int kFrameMs = 33;
  // The taps come before any time passes, so `atMs` counts from the text that they lead to.
  for (int taps = 0; taps < options.taps; ++taps) story::readOn();
  // Time moves in whole frames, so the picture may show a moment slightly later than asked: 2000
  // ms take 61 steps, which is 2013 ms. With 0, no step is made.
  for (int ms = 0; ms < options.atMs; ms += kFrameMs) Stage::step(kFrameMs / 1000.0);
  return Stage::saveScreenshot(std::filesystem::absolute(options.shot).string());
}

// Ends the game like `kill` when its terminal is closed, unless it was started with `nohup`. A game in the background
// gets no Ctrl+C that could end it.
void endWithTerminal() {
  // `std::signal` returns the handler that it replaces. So it turns out only after the change that
  // the signal was ignored, and then it is ignored again.
  if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

// False if an option needs the game's own world, but the game plays on a separate server. Only the own world has the
// veteran, and a clock that can be moved.
bool fitsServer(const Options& options) {
  // If both options are given, only "--veteran" is named in the message.
  const char* own = options.isVeteran ? "--veteran" : options.clock.empty() ? nullptr : "--clock";
  if (!own || app::pkgConfig()["captainUrl"].text().empty()) return true;
  std::fprintf(stderr, "%s is for the game's own world, not for one on a separate server. See --help\n", own);
  return false;
}

// The order matters. "--server" goes into the package settings before `fitsServer` reads them, and
// the own server must be there before the game is launched with its address.
int play(const Options& options) {
  endWithTerminal();
  Files::setRoots("assets", findSaveFolder());
  openGameLogs();
  if (!options.server.empty()) app::setPkgConfig("captainUrl", options.server);
  if (!fitsServer(options)) return 2;
  const bool isShot = !options.shot.empty();
  // A picture changes no settings: its player is usually made for it, and gone afterwards.
  if (isShot) UserDefaults::stopSaving();
  describeThrowsByLine(isShot || !options.consoleKey.empty());
  // `takeShot` computes the frames faster than real time, so a picture can't go by the running
  // clock.
  Clock::setManual(isShot);
  Stage::open({.back = isShot ? StageBack::kMemory : StageBack::kWindow,
               .frameWidth = options.width,
               .frameHeight = options.height,
               .title = "Qel",
               .remembersPlace = !options.hasSize,
               .showFps = app::pkgConfig()["showGameFPS"].asInt() == 1});
  // Leaves before a server is made, so a start without a display touches no world.
  if (!isShot && !Stage::hasWindow()) {
    std::fputs("There is no display here to open a window on. Draw a picture instead:\n  ./play --shot FILE.png\n",
               stderr);
    return 1;
  }
  checkData();

  if (options.hasPrologue) app::setPkgConfig("prologue", true);
  // If the package names a server in "captainUrl", the game plays there and needs none of its own.
  Ref<GameServer> server;
  if (app::pkgConfig()["captainUrl"].text().empty()) {
    // Pictures use the usual time zone, so that they are the same on every machine.
    if (!isShot) TimeUtil::setServerOffset(TimeUtil::getDeviceOffset());
    const std::string file = Files::getWritablePath() + (options.isVeteran ? "veteran.db" : "players.db");
    // A picture's world is in memory and gone afterwards. The veteran has a file of his own, so
    // that the usual player's world stays as it is.
    server =
        make<GameServer>(GameServerOptions{.database = isShot ? ":memory:" : file, .consoleKey = options.consoleKey});
    // The clock is moved before the server starts. If it can't be moved, the program ends without
    // having started it.
    if (!moveClock(*server, options.clock)) return 2;
    server->start();
    // From here on "captainUrl" is never empty. Code that must know whether the server is a
    // separate one has to ask before this line, as `fitsServer` does, or look at "ownServer".
    for (const char* name : {"captainUrl", "ownServer"}) app::setPkgConfig(name, server->getWebUrl());
  }

  Ref<QelGame> game;
  Ref<DebugBox> console;
  bool isPastLogin = options.isVeteran || !options.view.empty() || !options.battle.empty() || !options.story.empty();
  // The console is disposed before the game, since it was attached to the game's injector.
  // `std::exchange` empties each variable before its object is disposed, so that nothing finds a
  // half-ended game there.
  const auto endGame = [&] {
    if (console) std::exchange(console, nullptr)->dispose();
    std::exchange(game, nullptr)->dispose();
  };
  app::launch(
      [&](const std::string&) {
        game = make<QelGame>(kAllModules);
        game->startup();
        if (!options.consoleKey.empty()) console = DebugBox::attach(*game->getInjector(), options.consoleKey);
        // Only at the program's start, since the game also starts anew at each logout.
        if (std::exchange(isPastLogin, false)) goTo(*game, server.get(), options);
      },
      endGame);

  // Held until `play` returns, since the scheduler does its work during `Stage::run`. Pictures do
  // without, so that the world doesn't change while they are computed.
  const Ref<LuaScheduler> movingIn = server && !isShot ? moveTownsfolkIn(*server) : nullptr;
  bool isDone = true;
  if (isShot)
    isDone = takeShot(options);
  else
    Stage::run();
  // The scene is taken off, and the stage makes one step without time, while the game still
  // exists. Only then is the game disposed, and the stage closed last.
  Stage::replaceScene(nullptr);
  Stage::step(0);
  endGame();
  Stage::close();
  return isDone ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
  // Help is printed only if it is the sole argument, and before anything else is checked.
  if (count == 2 && std::string_view(arguments[1]) == "--help") return std::fputs(kHelp, stdout), 0;
  try {
    checkModules(kAllModules);
    Options options;
    // Each check runs only if the one before succeeded. They have printed their own messages by
    // then, so nothing is added here.
    return readOptions(count, arguments, options) && leadsSomewhere(options) ? play(options) : 2;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "The game can't start. %s\n", error.what());
    // A player who started the game from the desktop sees no terminal.
    app::showMessageBox(error.what(), "The game can't start");
    if (Stage::hasWindow()) Stage::step(0);
    // Ends without destructors, since the game may be only half built.
    std::_Exit(1);
  }
}
