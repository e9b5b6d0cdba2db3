// Measures how many whole battles one core fights. In each, six heroes fight against six for 90 s of the battle's time,
// by recorded inputs, as when the server checks a result.
//   bench_battle --summary    prints a line for each kind of battle: without recording, with it, with the records as
//                             plain data, and without recording but with full equipment and souls for all heroes
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <ctime>

#include "qel/battle/core/BattleSimulator.h"
#include "skills/AllSkills.h"

namespace {

// Plays 20 battles once with an automatic player on both sides, keeps the inputs that were made,
// and then times how fast fresh simulators fight the same battles from those inputs. playBattles()
// does the first part and battles() keeps its result for the whole run; fight() does the second,
// called either by the benchmark library or by summarize(). A replay only matches its recording if
// both take the same setup, with its seed, and the same opening: one step, then equip(), then
// steps to the end.
constexpr int kSeconds = 90;

SkillData skillOf(const std::string& hero, const char* name, int cost = 0) {
  SkillData skill;
  // For the hero H001 and the name A1, both become SK_H001_A1, the form under which the skill is
  // looked up, so a name without a script in the library would give a fighter an idle skill.
  skill.id = skill.proto = Name::of("SK_" + hero + "_" + name);
  skill.cost = cost;
  return skill;
}

// Makes a fighter who is tough enough to stand until the time is up.
FighterData makeFighter(const std::string& hero, const std::string& id) {
  FighterData fighter;
  fighter.id = id;
  fighter.model = "Model_" + hero;
  fighter.tags = {"HERO", Name::of(hero), "SECT4", "SOCIAL"};
  fighter.sect = "SECT4";
  fighter.trait = "DPS";
  fighter.rarity = 13;
  // That is 2500 times the attack of 400 set below. The fighters have to last because
  // playBattles() divides by a fixed 12 when it averages their buffs.
  fighter.hp = fighter.hpMax = 1000000;
  fighter.attributes[kAttrAtk] = 400;
  fighter.attributes[kAttrDef] = 150;
  fighter.attributes[kAttrCritrate] = 0.1;
  fighter.attributes[kAttrBlockrate] = 0.1;
  fighter.attributes[kAttrEffectstrg] = 0.2;
  fighter.rageRules[RageRule::kGenPerSecond] = {5, 0, 0};
  fighter.rageRules[RageRule::kAfterSkill] = {0, 100, 0};
  fighter.rageRules[RageRule::kHurtInSkill] = {20, 0, 0};
  fighter.skills.regular = skillOf(hero, "A1");
  fighter.skills.unique = skillOf(hero, "A4_Awaken");
  fighter.skills.cards = {skillOf(hero, "A1", 1000), skillOf(hero, "A2", 2000), skillOf(hero, "A3", 3000)};
  fighter.skills.passive = {skillOf(hero, "Passive")};
  return fighter;
}

// Adds the skills of four pieces of equipment and two souls. Most of them react to other skills.
void addGear(FighterData& fighter, int cell) {
  constexpr const char* kOutfits[3][6] = {
      {"SK_Equip_SSR_1", "SK_Equip_UR_8", "SK_Equip_UR_15", "SK_Equip_UR_35", "SoulSkill_I051_Common_Star2",
       "SoulSkill_I006_Common_Star5"},
      {"SK_Equip_UR_19", "SK_Equip_SSR_5", "SK_Equip_UR_44", "SK_Equip_SSR_7", "SoulSkill_I027_Common_Star3",
       "SoulSkill_I015_Common_Star4"},
      {"SK_Equip_UR_12", "SK_Equip_UR_27", "SK_Equip_SSR_8", "SK_Equip_UR_25", "SoulSkill_I028_Common_Star3",
       "SoulSkill_I002_Common_Star5"},
  };
  // Cells 1 to 6 pick the rows 1, 2, 0, 1, 2, 0, so each outfit goes to two fighters of a side.
  // The six skills join the hero's own passive, which makes seven.
  for (const char* script : kOutfits[cell % 3])
    fighter.skills.passive.push_back({.id = Name::of(script), .proto = Name::of(script)});
}

// The values are indexes into the array in battles(), so their order must match it.
enum Gear { kPlain, kFull };

// The result is const because the setups share it: the same player data serves the recording and
// each replay, and a change in one battle would carry over to the next.
std::shared_ptr<const PlayerData> makePlayer(const char* id, Gear gear) {
  auto player = std::make_shared<PlayerData>();
  player->id = id;
  player->energy = {.base = 3000, .capacity = 10000, .rusc = 200, .speed = 700};
  player->comboCD = 2000;
  WaveData& wave = player->waves.emplace_back();
  int cell = 1;
  // H001 stands in cells 1 and 6. The cell at the end of the id keeps the two apart, as H001#a_1_1
  // and H001#a_1_6, and the player's id keeps the sides apart.
  for (const char* hero : {"H001", "H003", "H006", "H007", "H008", "H001"}) {
    wave.formation.push_back({cell, makeFighter(hero, std::string(hero) + "#" + id + "_1_" + std::to_string(cell))});
    if (gear == kFull) addGear(wave.formation.back().fighter, cell);
    ++cell;
  }
  return player;
}

// Adds buffs like those that equipment and schools give for the whole battle.
void equip(BattleSimulator& simulator) {
  BuffSystem& buffs = *simulator.getLogic().getContext().buffSystem;
  const BuffConfig kLasting[] = {
      {.tags = {"BUFF", "ATKUP"}, .effects = {raises(kAttrAtkrate, 0.1), raises(kAttrCritrate, 0.05)}},
      {.tags = {"BUFF", "DEFUP"}, .effects = {raises(kAttrDefrate, 0.1), raises(kAttrUnhurtrate, 0.05)}},
      {.times = endRounds(99), .tags = {"BUFF", "HOT"}, .effects = {periodHPRecover("HEAL", 100)}},
      {.times = endRounds(99), .tags = {"DEBUFF", "DOT"}, .effects = {periodHPDamage("POISON", 150)}},
      {.duration = 80000, .tags = {"DEBUFF", "DOT"}, .effects = {periodHPDamage("BLEEDING", 50, {.interval = 2000})}},
      {.times = endCombos(99), .tags = {"BUFF"}, .effects = {raises(kAttrEffectrate, 0.1)}},
  };
  // Gives each of the 12 fighters the six buffs, 72 in all, and passes the fighter itself as the
  // third argument too.
  for (BattlePlayer* player : {&simulator.getLogic().getPlayerA(), &simulator.getLogic().getPlayerB()})
    for (BattleFighter& fighter : player->getFightersInCellsOrder())
      for (const BuffConfig& buff : kLasting) buffs.applyBuffOnTarget(fighter, buff, &fighter, 0);
}

// Plays for both sides in turn: twice a second, a fighter uses a card or the unique skill, if any can.
class Players : public IBattleTicker {
 public:
  explicit Players(BattleSimulator& simulator) : _simulator(simulator) {}
  void tick(int) override {
    // Counts its own calls and acts on each tenth.
    if (++_frames % 10) return;
    CommonBattleLogic& logic = _simulator.getLogic();
    // Call 10 gives 1 and goes to side A, call 20 gives 2 and goes to side B, so each side gets a
    // turn once in 20 calls.
    BattlePlayer& player = logic.getPlayer(_frames / 10 % 2 ? kBattleSideA : kBattleSideB);
    for (const BattleFighter& fighter : player.getFightersInCellsOrder()) {
      OperationArgs args;
      args.actor = fighter.getName();
      args.idx = 1;
      args.grade = ComboGrade::kGood;
      for (Name operation : {Name("UseCard"), Name("ExertUnique")}) {
        // Asking first keeps inputs that can't be carried out from being sent. The search takes
        // fighters in cell order and tries the card before the unique skill.
        if (!logic.isPlayerOperationEnabled(player.getName(), operation, args)) continue;
        _simulator.getInputManager().appendInput(player.getName(), operation, args);
        // One input ends the turn. If no fighter can act, the turn passes without one.
        return;
      }
    }
  }

 private:
  BattleSimulator& _simulator;
  int _frames = 0;
};

struct Battle {
  BattleSetup setup;
  std::vector<BattleInput> inputs;
  double buffsPerFighter = 0;
};

std::vector<Battle> playBattles(Gear gear) {
  std::vector<Battle> made(20);
  for (size_t i = 0; i < made.size(); ++i) {
    Battle& battle = made[i];
    // The seeds 1 to 20 are all that tells the setups of one gear apart.
    battle.setup.logicSeed = i + 1;
    battle.setup.timeLimit = kSeconds;
    battle.setup.playerA = makePlayer("a", gear);
    battle.setup.playerB = makePlayer("b", gear);
    BattleSimulator simulator(battle.setup, allSkills());
    Players players(simulator);
    // The simulator gets a pointer, so the players must live as long as it steps.
    simulator.addTicker(&players);
    double buffs = 0;
    simulator.step();
    equip(simulator);
    while (simulator.step())
      for (BattlePlayer* player : {&simulator.getLogic().getPlayerA(), &simulator.getLogic().getPlayerB()})
        for (const BattleFighter& fighter : player->getFightersInCellsOrder()) buffs += fighter.getBuffs().count({});
    // The sum covers all fighters in all counted frames: 129600 over 1800 frames and 12 fighters
    // gives 6. As it is a double, the division keeps fractions.
    battle.buffsPerFighter = buffs / simulator.getFrame() / 12;
    battle.inputs = simulator.getInputManager().getHistory();
  }
  return made;
}

const std::vector<Battle>& battles(Gear gear = kPlain) {
  // The first call plays both sets, 40 battles, whichever gear is asked for; later calls only pick
  // one.
  static const std::vector<Battle> all[] = {playBattles(kPlain), playBattles(kFull)};
  return all[gear];
}

enum Recording { kWithout, kWith, kDumped };

// Fights the battle. Returns the number of its frames.
int fight(const Battle& battle, Recording recording) {
  BattleSimulator simulator(battle.setup, allSkills());
  BattleRecorder recorder;
  if (recording != kWithout) simulator.setBattleRecorder(&recorder);
  // All inputs are filed before the first step, each under the frame it was recorded at. No
  // Players object takes part, so the time spent on choosing inputs isn't measured.
  for (const BattleInput& input : battle.inputs)
    simulator.getInputManager().addInputAtFrame(input.frame, input.player, input.operation, input.args);
  simulator.step();
  equip(simulator);
  while (simulator.step()) {
  }
  // The dump happens inside the measured call. DoNotOptimize keeps the compiler from dropping it,
  // as nobody reads the result.
  if (recording == kDumped) benchmark::DoNotOptimize(recorder.dumpRecords());
  return simulator.getFrame();
}

void wholeBattle(benchmark::State& state) {
  // Goes round the battles: after index 19 comes 0 again.
  size_t next = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(fight(battles()[next++ % battles().size()], static_cast<Recording>(state.range(0))));
}
// Runs once for each of the values 0, 1 and 2, which are cast back to Recording, so the
// enumerators must stay consecutive with kDumped last.
BENCHMARK(wholeBattle)->ArgName("recorded")->DenseRange(kWithout, kDumped)->Unit(benchmark::kMillisecond);

void summarize(Recording recording, const char* name, Gear gear = kPlain) {
  std::vector<double> nsPerBattle, nsPerFrame;
  for (int round = 0; round < 11; ++round) {
    // std::clock counts processor time, not time on the wall. If the 20 battles take 0.5 s, that
    // is 25 million ns for each, printed as 40 battles per second.
    const std::clock_t start = std::clock();
    int frames = 0;
    for (const Battle& battle : battles(gear)) frames += fight(battle, recording);
    const double ns = 1e9 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    nsPerBattle.push_back(ns / static_cast<double>(battles().size()));
    nsPerFrame.push_back(ns / frames);
  }
  // Sorted for the median, index 5 of 11, which a single slow round can't shift. The very first
  // round is one, since its time includes playing the battles in.
  std::sort(nsPerBattle.begin(), nsPerBattle.end());
  std::sort(nsPerFrame.begin(), nsPerFrame.end());
  // The buffs and inputs shown are those of the first battle, not an average of the 20.
  std::printf("battles_per_second=%.0f ns_per_frame=%.0f (%s, %.1f buffs a fighter, %zu inputs)\n",
              1e9 / nsPerBattle[nsPerBattle.size() / 2], nsPerFrame[nsPerFrame.size() / 2], name,
              battles(gear)[0].buffsPerFighter, battles(gear)[0].inputs.size());
}

}  // namespace

int main(int argc, char** argv) {
  // Tested before the benchmark library reads the arguments, and only in first place; otherwise
  // the arguments go to the library.
  if (argc > 1 && std::strcmp(argv[1], "--summary") == 0) {
    summarize(kWithout, "without recording");
    summarize(kWith, "with recording");
    summarize(kDumped, "recorded and dumped");
    summarize(kWithout, "with full passives, without recording", kFull);
    return 0;
  }
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
