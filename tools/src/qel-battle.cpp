// Fights a battle without a window: prints its course, its result and its checksum.
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "database/DataReader.h"
#include "engine/files/Files.h"
#include "engine/stage/Stage.h"
#include "foundation/Clock.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "qel/base/game/QelGame.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/battle/core/records/BattleFile.h"
#include "qel/battle/session/BattleStory.h"
#include "qel/battle/session/StageBattleSession.h"
#include "qel/battle/session/TeamsBattleSession.h"
#include "qel/battle/session/trial/SkillTrial.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/rules/HeroTeam.h"
#include "skills/AllSkills.h"
#include "vosk/ModuleRecord.h"

namespace {

constexpr const char* kUsage = R"(qel-battle M01P03                        the sample team at a stage point
qel-battle H001@4,H003@5 M01P01          another team there
qel-battle H001@4,H003 H006,H007,H008    two teams; @ names the place, @0 a substitute
qel-battle tests/battles/revival.battle  a battle that was saved; says where it differs from then
qel-battle --scripts                     the name of every skill script
qel-battle --anima SK_H015_A1 ...        the scripts' rows for SkillAnima, from their trials; --sound ID before blows
  --turns        two teams fight in turns
  --seed N       another battle of the same teams
  --level N      the heroes' level
  --save FILE    keeps the battle with all its inputs and its course; a file in tests/battles/ is a test
  --replay       fights it again from its inputs and compares
  --quiet        the result only
  --film FOLDER  a picture of every second of the battle's screen, as the player sees it
  --every MS     ... or so often
  --size WxH     of the pictures (1136x640)
)";

// The words that are no option land in "what" in the order they were given. The later functions
// read them by position: a stage point, a team and a stage point, two teams, one saved file, or a
// list of scripts.
struct Options {
  std::vector<std::string> what;
  std::string saveFile, sound = "Se_Skill_Swing", filmFolder;
  int filmEveryMs = 1000, filmWidth = 1136, filmHeight = 640;
  uint64_t seed = 1;
  int level = 1;
  bool hasTurns = false, isReplayed = false, isQuiet = false, listsScripts = false, printsAnima = false;
};

Options readOptions(int argc, char** argv) {
  Options options;
  for (int i = 1; i < argc; ++i) {
    const std::string word = argv[i];
    // Taking a value also moves the loop's index on, so the value isn't read again as a word of
    // its own. At the end of the line it gives an empty string, which makes the seed or the level
    // 0. The interval of the film is raised to at least 1, because filmBattle adds it to the time
    // of the next picture and names the file after that time.
    auto next = [&]() -> std::string { return i + 1 < argc ? argv[++i] : ""; };
    if (word == "--turns")
      options.hasTurns = true;
    else if (word == "--replay")
      options.isReplayed = true;
    else if (word == "--quiet")
      options.isQuiet = true;
    else if (word == "--scripts")
      options.listsScripts = true;
    else if (word == "--anima")
      options.printsAnima = true;
    else if (word == "--sound")
      options.sound = next();
    else if (word == "--seed")
      options.seed = std::strtoull(next().c_str(), nullptr, 10);
    else if (word == "--level")
      options.level = std::atoi(next().c_str());
    else if (word == "--film")
      options.filmFolder = next();
    else if (word == "--every")
      options.filmEveryMs = std::max(1, std::atoi(next().c_str()));
    else if (word == "--size")
      std::sscanf(next().c_str(), "%dx%d", &options.filmWidth, &options.filmHeight);
    else if (word == "--save")
      options.saveFile = next();
    else
      options.what.push_back(word);
  }
  return options;
}

// Reads a team such as "H001@4,H003". Heroes without a place stand in their order, the front row first.
std::vector<HeroInTeam> readTeam(const std::string& text, int level) {
  std::vector<HeroInTeam> team;
  // "H001@4,H003" gives "H001" at place 4 in the first round, with the comma at 6. In the second
  // round find() returns npos, which min() turns into the text's length, 11. Then begin becomes 12
  // and the loop ends. An empty text gives an empty team.
  for (size_t begin = 0; begin < text.size();) {
    const size_t end = std::min(text.find(',', begin), text.size());
    const std::string hero = text.substr(begin, end - begin);
    const size_t at = hero.find('@');
    // The default place counts the heroes read so far, with or without an @. In "H001@4,H003" the
    // second hero therefore gets place 2, not 5.
    const int place = at == hero.npos ? static_cast<int>(team.size()) + 1 : std::atoi(hero.c_str() + at + 1);
    team.push_back({hero.substr(0, at), place, level});
    begin = end + 1;
  }
  return team;
}

// Needs at least one word. A single word is a stage point for the sample team. With two words, the
// second decides: if it is the id of a "StagePoint", the first word is the team that fights there,
// otherwise both are teams. The size is tested first, since what[1] doesn't exist for a single
// word.
Ref<DualPlayerBattleSession> makeSession(const Options& options) {
  if (options.what.size() == 1 || !DataReader::getRecordById("StagePoint", options.what[1]).isNothing()) {
    const std::string team = options.what.size() == 1 ? "H001@4,H003@5,H006@1,H007@0,H008@0" : options.what[0];
    const Value player = makePlayerBattleData("r1", "You", readTeam(team, options.level));
    // back() is the stage point in both cases, with a team before it or without. One seed serves
    // both parameters, so the same command line passes the same numbers.
    return make<StageBattleSession>(options.what.back(), player, options.seed, options.seed);
  }
  // Only here does --turns matter, as it chooses the battle's configuration. A fight at a stage
  // point ignores it.
  return make<TeamsBattleSession>(TeamsBattleSession::Match{
      .battleConfigId = options.hasTurns ? "Battle_Pvp_Turn" : "Battle_Pvp",
      .player1 = makePlayerBattleData("r1", "Left", readTeam(options.what[0], options.level)),
      .player2 = makePlayerBattleData("r2", "Right", readTeam(options.what[1], options.level)),
      .aiRules = Value::list({"AI_Player"}),
      .logicSeed = options.seed,
      .aiSeed = options.seed});
}

// What two fights are compared by: run() calls them the same only if both the checksum and the
// records' JSON are equal.
struct Fought {
  uint64_t checksum;
  std::string records;
};

// Fights a saved battle again, from its setup and inputs, without automatic players.
Fought fightAgain(const BattleFile& battle, bool isTold) {
  // The recorder and the saved inputs must be in place before the first step. Otherwise the start
  // of the battle would be missing from the records, or would run without its inputs.
  BattleRecorder recorder;
  BattleSimulator simulator(battle.setup, allSkills());
  simulator.setBattleRecorder(&recorder);
  simulator.getInputManager().restoreInputs(battle.inputs);
  // The body is empty because step() does all the work and returns false once there is nothing
  // more to fight.
  while (simulator.step()) {
  }
  if (isTold)
    for (const std::string& line : tellBattle(recorder)) std::puts(line.c_str());
  return {simulator.getChecksum(), writeJson(recorder.dumpRecords())};
}

// Pads to 16 hex digits, so that checksums line up and compare by eye: 255 prints as
// 00000000000000ff. The cast is needed because uint64_t is not the type that %llx expects on every
// platform.
void printResult(const char* what, const Fought& fought) {
  std::printf("%s checksum %016llx\n", what, static_cast<unsigned long long>(fought.checksum));
}

int printScripts() {
  for (const std::string& name : allSkills().getNames()) std::puts(name.c_str());
  return 0;
}

// Runs the trial of each named script and prints a row for each move that has blows: its id, a
// comma and its events as JSON. Moves without blows are left out.
int printAnimaRows(const Options& options) {
  for (const std::string& script : options.what)
    for (const auto& [id, move] : runSkillTrial(allSkills(), script).moves)
      if (!move.blows.empty())
        std::printf("%s,%s\n", id.c_str(), writeJson(makeAnimaEvents(move, options.sound)).c_str());
  return 0;
}

// Tells the loop in filmBattle when to stop. The battle's screen calls it during Stage::step, and
// filmBattle keeps its own reference to read hasCome afterwards.
class FilmEnd : public BattleDelegate {
 public:
  void onBattleFinished(BattleMainMediator&, const FinishRecord&) override { hasCome = true; }
  bool onComboEffect(BattleMainMediator&, const std::string&) override { return true; }
  bool hasCome = false;
};

// Draws pictures of a battle in which both sides play automatically.
int filmBattle(const Options& options) {
  constexpr int kFrameMs = 33;
  std::filesystem::create_directories(options.filmFolder);
  Files::setRoots("assets", "");
  Clock::setManual(true);
  Stage::open({.back = StageBack::kMemory, .frameWidth = options.filmWidth, .frameHeight = options.filmHeight});
  auto game = make<QelGame>(kAllModules);
  game->startup();
  for (const char* module : {"gameplay", "battle"}) game->getContext()->loadModuleByName(module);
  const auto end = make<FilmEnd>();
  auto battle = make<BattleSceneData>();
  battle->session = makeSession(options);
  // As in run(), the session is built before the battle starts. Here the screen carries the fight
  // on while the stage steps, so no loop calls the simulator.
  battle->session->buildAll();
  battle->delegate = end;
  battle->isAuto = battle->enemyEnergyVisible = true;
  // For two teams the last word is a team and not a stage point, so no record is found and the
  // street serves as background.
  const Value& point = DataReader::getRecordById("StagePoint", options.what.back());
  battle->background = point.isNothing() ? "Scene_Street" : point["Background"].asText();
  game->switchToScene("battleScene", {}, battle->toValue());
  // There may be no active scene yet, or another view on top, so the scene is tested before its
  // view is asked for. The loop below steps until the battle's view is on top, which keeps loading
  // out of the film's time.
  const auto isFighting = [&game] {
    const auto scene = game->getInjector()->getInstance<BaseSceneMediator>("activeScene");
    return scene && scene->getTopViewName() == "battlePlayer";
  };
  while (!isFighting()) Stage::step(kFrameMs / 1000.0);
  // "ms" is the film's time and "next" the time at which a picture is due. With an interval of
  // 1000, the first frame gives 000000.png. The frames from 33 to 990 are skipped, and the one at
  // 1023 gives 001000.png. Files are named after the time that was due, so their names stay evenly
  // spaced although frames come every 33 ms.
  for (int ms = 0, next = 0; !end->hasCome; ms += kFrameMs) {
    Stage::step(kFrameMs / 1000.0);
    if (ms < next) continue;
    Stage::saveScreenshot(StringFormat("{}/{:06}.png", options.filmFolder, next));
    next += options.filmEveryMs;
  }
  // The step of zero length lets the stage drop the battle's scene without time passing, before
  // the game that the scene belongs to is disposed.
  Stage::replaceScene(nullptr);
  Stage::step(0);
  game->dispose();
  Stage::close();
  return 0;
}

// Returns 0 if the battle is as expected and 1 if a comparison fails. Mistakes in a saved file are
// thrown, and main turns them into 2.
int run(const Options& options) {
  BattleFile battle;
  Fought fought;
  bool isSame = true;
  if (options.what.size() == 1 && options.what[0].ends_with(".battle")) {
    // A file that can't be opened reads as an empty string here, so it is left to BattleFile::read
    // to report a problem.
    std::ifstream file(options.what[0]);
    std::string problem;
    battle = BattleFile::read(std::string(std::istreambuf_iterator<char>(file), {}), problem);
    if (!problem.empty()) throw std::runtime_error(options.what[0] + ": " + problem);
    fought = fightAgain(battle, !options.isQuiet);
    const std::string difference = battle.compare(allSkills());
    isSame = difference.empty();
    if (!isSame) std::printf("not as it was saved: %s\n", difference.c_str());
  } else {
    Ref<DualPlayerBattleSession> session = makeSession(options);
    session->buildAll();
    while (session->getBattleSimulator().step()) {
    }
    // The last line of the story stands for the result: --quiet prints it alone, and it becomes
    // the saved battle's comment. The story must therefore have at least one line.
    const std::vector<std::string> story = tellBattle(session->getBattleRecordsProvider());
    for (const std::string& line : options.isQuiet ? std::vector{story.back()} : story) std::puts(line.c_str());
    battle = session->dumpBattle();
    battle.comment = story.back();
    fought = {session->getBattleSimulator().getChecksum(), writeJson(session->dumpRecords())};
  }
  printResult("battle", fought);
  // Saving ends the run with 0 before the comparison's result or --replay is looked at.
  if (!options.saveFile.empty()) {
    battle.record(allSkills());
    std::ofstream(options.saveFile) << battle.write();
    return 0;
  }
  if (!options.isReplayed) return isSame ? 0 : 1;

  std::string problem;
  // The battle goes through its written form and back, so the replay also tests that the text
  // keeps all that the fight needs.
  const Fought again = fightAgain(BattleFile::read(battle.write(), problem), false);
  printResult("replay", again);
  isSame = again.checksum == fought.checksum && again.records == fought.records;
  std::puts(isSame ? "the same battle, record for record" : "NOT the same battle");
  return isSame ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
  const Options options = readOptions(argc, argv);
  // This comes before the words are counted, because --scripts needs none. Two words are the limit
  // for a battle, while --anima takes any number of scripts.
  if (options.listsScripts) return printScripts();
  if (options.what.empty() || (options.what.size() > 2 && !options.printsAnima) ||
      options.what.front().starts_with("--")) {
    std::fputs(kUsage, stderr);
    return 2;
  }
  try {
    if (!options.filmFolder.empty()) return filmBattle(options);
    return options.printsAnima ? printAnimaRows(options) : run(options);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 2;
  }
}
