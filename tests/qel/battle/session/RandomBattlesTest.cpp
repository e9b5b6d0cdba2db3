// Fights battles between random teams by random rules, in which the players also do what makes no sense. Each battle
// has to end, to leave records that the scene can show, and to take the same course when it is fought again.
//   RANDOM_BATTLES=10000 build/bin/test_game --gtest_filter='RandomBattles*'
#include <gtest/gtest.h>

#include <cstdlib>

#include "database/DataReader.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "foundation/Random.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/session/EnvironmentPrototype.h"
#include "qel/battle/session/StageBattleSession.h"
#include "qel/battle/session/TeamsBattleSession.h"
#include "qel/rules/HeroTeam.h"
#include "skills/AllSkills.h"

namespace {

// Bounds the time limits that are drawn, and the test gives up on a battle after 60 frames for
// each of these seconds.
constexpr int kLongestBattleSeconds = 60;

// Turns one seeded generator into the draws that the tests need. Each call advances it, so adding,
// removing or moving a draw changes what every later draw of the same seed gives.
class Chance {
 public:
  explicit Chance(uint64_t seed) : _random(seed) {}
  // Both ends are possible: `upTo(1)` is 0 or 1. For an index, pass the size less one.
  int upTo(int count) { return static_cast<int>(_random.random(0, count)); }
  // True in one of `times` cases on average, since the generator counts from 1 to `times`.
  bool once(int times) { return _random.random(times) == 1; }
  // Returns a copy of the item. The list mustn't be empty, as there is no item to fall back on.
  template <class List>
  auto oneOf(const List& list) {
    return list[static_cast<size_t>(_random.random(static_cast<int64_t>(std::size(list))) - 1)];
  }

 private:
  Random _random;
};

// Place 1 is always filled, so no team starts with an empty field. The other five are each filled
// in two of three cases, at levels from 1 to 61. Up to four substitutes follow without a place or
// level of their own. A hero can be drawn more than once.
Value randomTeam(Chance& chance, const std::string& playerId) {
  static const std::vector<std::string> kHeroes = DataReader::getKeysOfTable("HeroBattle");
  std::vector<HeroInTeam> team;
  for (int place = 1; place <= 6; ++place)
    if (place == 1 || !chance.once(3)) team.push_back({chance.oneOf(kHeroes), place, 1 + chance.upTo(60)});
  for (int substitutes = chance.upTo(4); substitutes > 0; --substitutes) team.push_back({chance.oneOf(kHeroes)});
  return makePlayerBattleData(playerId, playerId, team);
}

// The row's id is all that is passed on, so the skill gets what the config gives without a level
// or other fields.
SkillData skillOfRow(const std::string& id) {
  return BattleConfig("Battle_Pvp").buildSkillData(Value::map({{"id", id}}));
}

// Swaps the skill for the row whose id has an "A" appended, if there is one. The new skill is
// built from its id alone and takes over nothing from the old one.
void awaken(std::optional<SkillData>& skill) {
  if (!skill) return;
  const std::string id = std::string(skill->id.text()) + "A";
  if (!DataReader::getRecordById("BattleSkill", id).isNothing()) skill = skillOfRow(id);
}

void changeFighter(FighterData& fighter, Chance& chance) {
  static const std::vector<std::string> kExtras = DataReader::getIdsByIdConditionStr(
      "BattleSkill", "Id like 'SK_Equip%' or Id like 'SoulSkill%' or Id like 'Po_Break%'");
  while (chance.once(3)) fighter.skills.passive.push_back(skillOfRow(chance.oneOf(kExtras)));
  if (chance.once(2)) {
    awaken(fighter.skills.unique);
    awaken(fighter.skills.debut);
  }
  // The factor runs from 0 to 1 in tenths, so a fighter can also enter with no health at all.
  if (chance.once(4)) fighter.hp *= 0.1 * chance.upTo(10);
  // Values from -2 to 2 in steps of a half, far enough to turn a rate negative.
  if (chance.once(8)) fighter.attributes[chance.upTo(kAttributeCount - 1)] = -2 + 0.5 * chance.upTo(8);
  if (chance.once(8)) fighter.rp = 300.0 * chance.upTo(5);
}

// The data is shared and const, so the changes go into a copy.
std::shared_ptr<const PlayerData> changed(const PlayerData& data, Chance& chance) {
  auto player = std::make_shared<PlayerData>(data);
  if (chance.once(4)) player->energy.base = 1000 * chance.upTo(20);
  if (chance.once(4)) player->energy.speed = 500 * chance.upTo(10);
  if (chance.once(4)) player->comboCD = 1000 * chance.upTo(5);
  for (WaveData& wave : player->waves)
    for (FormationEntry& entry : wave.formation) changeFighter(entry.fighter, chance);
  for (FighterData& fighter : player->candidates) changeFighter(fighter, chance);
  return player;
}

// Builds the battle as `Session` does and then changes the setup. The changes have to be in the
// setup itself, since the second fight knows the battle only from the setup that was dumped.
template <class Session>
class ChangedSession : public Session {
 public:
  // `chance` is taken by value. What is drawn while building doesn't advance the caller's
  // generator.
  template <class... Args>
  explicit ChangedSession(Chance chance, Args&&... args) : Session(std::forward<Args>(args)...), _chance(chance) {}

 private:
  BattleSetup buildBattle() override {
    BattleSetup setup = Session::buildBattle();
    // From 10 to 60 seconds.
    setup.timeLimit = 10 + _chance.upTo(kLongestBattleSeconds - 10);
    // Drawn even if it isn't used, so the later draws don't shift with the outcome of the next
    // line.
    const std::string ground = _chance.oneOf(DataReader::getKeysOfTable("StageEnvironment"));
    if (_chance.once(2))
      setup.environments.push_back(EnvironmentPrototype(ground).getEnvironmentData(this->getBattleConfig()));
    setup.playerA = changed(*setup.playerA, _chance);
    setup.playerB = changed(*setup.playerB, _chance);
    return setup;
  }

  Chance _chance;
};

// One battle in three is a stage against the computer, the others are between two teams. The seed
// serves for the battle's logic and for its automatic play alike.
Ref<DualPlayerBattleSession> randomBattle(Chance& chance, uint64_t seed) {
  if (chance.once(3)) {
    constexpr const char* kStages[] = {"M01P01", "M01P02", "M01P03", "M01P04"};
    return make<ChangedSession<StageBattleSession>>(chance, chance.oneOf(kStages), randomTeam(chance, "you"), seed,
                                                    seed);
  }
  constexpr const char* kKinds[] = {"Battle_Pvp", "Battle_Pvp_Turn"};
  // The parts of a braced list are evaluated from left to right, so the kind of battle is drawn
  // first, then both teams and the rules.
  return make<ChangedSession<TeamsBattleSession>>(
      chance, TeamsBattleSession::Match{.battleConfigId = chance.oneOf(kKinds),
                                        .player1 = randomTeam(chance, "ann"),
                                        .player2 = randomTeam(chance, "bob"),
                                        .aiRules = Value::list({chance.once(2) ? "AI_Player" : "AI_Monster"}),
                                        .logicSeed = seed,
                                        .aiSeed = seed});
}

// Sends operations as a broken or dishonest game might send them too.
void fileInputs(DualPlayerBattleSession& session, Chance& chance) {
  // The last one is no operation at all.
  constexpr Name kOperations[] = {"UseCard",      "ExertUnique", "RegularAction", "SwitchTarget", "SpawnUnit",
                                  "RefreshCards", "BreakCombo",  "Auto",          "ResetEnergy",  "Nonsense"};
  // Starts with an empty name and one that nobody has. The players, their fighters in all waves
  // and their substitutes follow, so an input can also name a rival's fighter or one who isn't on
  // the field.
  std::vector<Name> names = {Name(), "nobody"};
  for (const BattlePlayer* player : session.getParticipantPlayers()) {
    names.push_back(player->getName());
    for (const WaveData& wave : player->getData().waves)
      for (const FormationEntry& entry : wave.formation) names.push_back(Name::of(entry.fighter.id));
    for (const FighterData& fighter : player->getData().candidates) names.push_back(Name::of(fighter.id));
  }
  InputManager& inputs = session.getBattleSimulator().getInputManager();
  for (int count = chance.upTo(200); count > 0; --count) {
    // Here `count` serves as the frame too, which puts these switches to a random target into the
    // first 200 frames.
    if (chance.once(10))
      inputs.addInputAtFrame(count, session.getParticipantPlayers()[0]->getName(), "SwitchTarget", {.isRandom = true});
    const Name player = session.getParticipantPlayers()[chance.upTo(1)]->getName();
    // Frame 0 comes up more often than the even spread over 1200 frames would give. One input in
    // 50 comes from a random name, and "Leave" is kept rare. `idx` runs from -2 to 6 and `cellNo`
    // from -2 to 10, so both go below the first valid place.
    inputs.addInputAtFrame(chance.once(20) ? 0 : chance.upTo(kLongestBattleSeconds * 20),
                           chance.once(50) ? chance.oneOf(names) : player,
                           chance.once(300) ? Name("Leave") : chance.oneOf(kOperations),
                           {.actor = chance.oneOf(names),
                            .id = chance.oneOf(names),
                            .idx = chance.upTo(8) - 2,
                            .cellNo = chance.once(20) ? INT32_MAX : chance.upTo(12) - 2,
                            .grade = static_cast<ComboGrade>(chance.upTo(4)),
                            .isAuto = chance.once(2)});
  }
}

// Now and then, a player takes over from automatic play or hands over to it.
void switchAutomaticPlay(DualPlayerBattleSession& session, Chance& chance) {
  // Called after each step, so a player changes over about once in 60 frames. A player without a
  // strategy is passed over before anything is drawn.
  for (const BattlePlayer* player : session.getParticipantPlayers())
    if (BattleAutoStrategy* strategy = session.getAIStrategyForPlayer(*player); strategy && chance.once(60))
      strategy->setIsEnabled(!strategy->isEnabled());
}

// Holds between two steps, not within one. Health is checked in every frame, locks and cards only
// at rest.
bool isSound(DualPlayerBattleSession& session) {
  CommonBattleLogic& logic = session.getBattleSimulator().getLogic();
  const bool isAtRest = !logic.getCombo() && logic.getContext().skillSystem->isIdle();
  for (const BattlePlayer* player : session.getParticipantPlayers())
    for (const BattleFighter& fighter : player->getFightersInCellsOrder()) {
      const HealthComponent& health = fighter.getHealth();
      // Written as a negated "and" so that a health that is not a number fails too: each
      // comparison with NaN is false.
      if (!(health.getHp() >= 0 && health.getHp() <= health.getMaxHp())) return false;
      // Once no skill and no combo is running, no fighter is locked and no card is in use.
      if (!isAtRest) continue;
      if (fighter.getLockCount() != 0) return false;
      // Cards count from 1, and a place may be empty.
      for (int index = 1; index <= fighter.getCardWindow().getMaxIndex(); ++index)
        if (const SkillCard* card = fighter.getCardWindow().getCard(index); card && card->status == CardStatus::kInUse)
          return false;
    }
  return true;
}

// Returns a fighter who has begun a skill after dying, or "" if there is none.
std::string findActingDead(const Value& records) {
  // Each timeline starts alive. The events are taken in their recorded order, so a skill begun
  // before the death in the same frame is fine, and a revival clears the mark.
  for (const Value::Entry& timeline : records["timelines"].entries()) {
    bool isDead = false;
    for (const Value& keyframe : timeline.value["keyframes"].items())
      for (const Value& event : keyframe["evts"].items()) {
        if (event["e"].text() == "Died") isDead = true;
        if (event["e"].text() == "Revived") isDead = false;
        if (event["e"].text() == "BeginSkill" && isDead) return StringFormat("{} at {}", timeline.key, keyframe["f"]);
      }
  }
  return "";
}

}  // namespace

TEST(RandomBattles, EndAndGoTheSameWayAgain) {
  const char* count = std::getenv("RANDOM_BATTLES");
  // 150 battles unless the variable says otherwise.
  const int last = count ? std::atoi(count) : 150;
  // Stops after the first seed that fails. The trace names it, and the same seed gives the same
  // battle again.
  for (int seed = 1; seed <= last && !HasFailure(); ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    Chance chance(seed);
    Ref<DualPlayerBattleSession> session = randomBattle(chance, seed);
    // The participants and the simulator are needed for filing inputs, so the session is built
    // first. The inputs are filed before the first step because some are for frame 0.
    session->buildAll();
    fileInputs(*session, chance);
    BattleSimulator& battle = session->getBattleSimulator();
    while (battle.step()) {
      switchAutomaticPlay(*session, chance);
      ASSERT_LT(battle.getFrame(), kLongestBattleSeconds * 60) << "the battle doesn't end";
      ASSERT_TRUE(isSound(*session)) << "the fighters are in a state that can't be, in frame " << battle.getFrame();
    }
    const Value records = session->dumpRecords();
    EXPECT_EQ(checkRecords(records), "");
    EXPECT_EQ(findActingDead(records), "");
    EXPECT_NE(session->getResultSummary()["statist"]["players"].size(), 0U);

    std::string problem;
    // Goes through the written text, so whatever the file fails to keep shows up as a different
    // course.
    const BattleFile dumped = BattleFile::read(session->dumpBattle().write(), problem);
    BattleSimulator again(dumped.setup, allSkills());
    // The second simulator has no session and no automatic play. What the strategies did has to
    // come from the inputs of the first fight, which is why that fight is dumped only after its
    // end.
    again.getInputManager().restoreInputs(dumped.inputs);
    while (again.step()) {
    }
    EXPECT_EQ(again.getFrame(), battle.getFrame());
    // Equal lengths alone could hide a different course, so the checksums are compared as well.
    EXPECT_EQ(again.getChecksum(), battle.getChecksum());
  }
}

// If a hero is too strong or too weak, change the hero's factors in BattleSkill, not the script.
TEST(RandomBattles, NoHeroDecidesThem) {
  std::vector<std::string> heroes = DataReader::getKeysOfTable("HeroBattle");
  std::map<std::string, double> fought, won;
  Chance chance(1);
  for (uint64_t seed = 1; seed <= 2000; ++seed) {
    std::vector<HeroInTeam> teams[2];
    for (std::vector<HeroInTeam>& team : teams)
      for (int i = 0; i < 7; ++i) {
        // Shuffles just the first seven places, each by a swap with itself or a later one. So no
        // hero is twice in a team, but both teams can have the same hero. The table needs at least
        // seven heroes.
        std::swap(heroes[i], heroes[i + chance.upTo(static_cast<int>(heroes.size()) - 1 - i)]);
        // Five heroes stand on places 1 to 5, and the last two have place 0, as substitutes.
        team.push_back({heroes[i], i < 5 ? i + 1 : 0, 30});
      }
    auto session =
        make<TeamsBattleSession>(TeamsBattleSession::Match{.battleConfigId = "Battle_Pvp",
                                                           .player1 = makePlayerBattleData("ann", "ann", teams[0]),
                                                           .player2 = makePlayerBattleData("bob", "bob", teams[1]),
                                                           .aiRules = Value::list({"AI_Player"}),
                                                           .logicSeed = seed,
                                                           .aiSeed = seed});
    session->buildAll();
    BattleSimulator& battle = session->getBattleSimulator();
    // Nothing here reads the records of these 2000 battles.
    battle.setBattleRecorder(nullptr);
    while (battle.step()) {
    }
    // Any result other than a win of side A counts for the second team.
    const int winner = battle.getLogic().getBattleResult()->result == kBattleSideAWin ? 0 : 1;
    for (int side : {0, 1})
      for (const HeroInTeam& hero : teams[side]) {
        // A hero in both teams counts as two fights and one win, which pulls the share towards one
        // half.
        ++fought[hero.heroId];
        won[hero.heroId] += side == winner;
      }
  }
  // Allows shares from 0.35 to 0.65.
  for (const auto& [hero, count] : fought)
    EXPECT_NEAR(won[hero] / count, 0.5, 0.15) << "the share of battles that are won with " << hero;
}
