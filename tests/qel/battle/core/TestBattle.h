#pragma once

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/core/attributes/HealthSystem.h"
#include "qel/battle/core/buffs/BuffSystem.h"
#include "qel/battle/core/skills/ActionEnv.h"

// A fighter with round numbers and no skills.
inline FighterData testFighter(const std::string& id, double hp = 1000) {
  FighterData fighter;
  fighter.id = id;
  fighter.model = "Model_" + id;
  fighter.hp = fighter.hpMax = hp;
  fighter.attributes[kAttrAtk] = 100;
  return fighter;
}

inline SkillData testSkill(std::string_view proto, int cost = 0) {
  SkillData skill;
  skill.id = skill.proto = Name::of(proto);
  skill.cost = cost;
  return skill;
}

// Two teams that do nothing by themselves. Side A is the player "a", whose fighters "a1", "a2" and so on stand on the
// cells 1, 2 and so on. Side B is the same with "b".
class TestBattle {
 public:
  explicit TestBattle(int fightersASide = 1) {
    for (int cell = 1; cell <= fightersASide; ++cell) {
      a.waves[0].formation.push_back({cell, testFighter("a" + std::to_string(cell))});
      b.waves[0].formation.push_back({cell, testFighter("b" + std::to_string(cell))});
    }
  }

  // Change these before the battle is used.
  PlayerData a = player("a"), b = player("b");
  BattleSetup setup;
  SkillLibrary library;
  const SkillLibrary* scripts = &library;
  BattleRecorder recorder;

  FighterData& dataOf(Side side, int cell = 1) {
    return (side == kBattleSideA ? a : b).waves[0].formation[cell - 1].fighter;
  }
  // Adds a passive skill to side A's first fighter.
  BattleSkillAction& passive(SkillTrigger trigger) {
    const std::string name = "passive" + std::to_string(dataOf(kBattleSideA).skills.passive.size());
    dataOf(kBattleSideA).skills.passive.push_back(testSkill(name));
    return library.skill(name).action("passive").triggeredBy(trigger);
  }

  // Returns the simulator, which hasn't run its first frame yet unless the battle was used before.
  BattleSimulator& waitingSimulator() {
    if (!_simulator) {
      setup.playerA = std::make_shared<PlayerData>(a);
      setup.playerB = std::make_shared<PlayerData>(b);
      _simulator = std::make_unique<BattleSimulator>(setup, *scripts);
      _simulator->setBattleRecorder(&recorder);
    }
    return *_simulator;
  }
  BattleSimulator& simulator() {
    if (waitingSimulator().getFrame() == 0) _simulator->step();
    return *_simulator;
  }
  // Runs the battle for this time, rounded up to whole frames.
  void run(int ms) {
    for (int frames = (ms + 49) / 50; frames > 0; --frames) simulator().step();
  }
  void run() {
    while (simulator().step()) {
    }
  }
  // Sends an operation and runs one frame. Returns the reason if the operation is refused, or "" if it is accepted.
  std::string send(Side side, Name operation, const OperationArgs& args = {}) {
    std::string answer = "no answer";
    simulator().getInputManager().appendInput(
        logic().getPlayer(side).getName(), operation, args,
        [&answer](bool isAccepted, const Value& reason) { answer = isAccepted ? "" : reason.asText(); });
    simulator().step();
    return answer;
  }

  CommonBattleLogic& logic() { return simulator().getLogic(); }
  BattleContext& context() { return logic().getContext(); }
  BuffSystem& buffs() { return *context().buffSystem; }
  BattleFighter& left(int cell = 1) { return *context().field.getUnit(kBattleSideA, cell); }
  BattleFighter& right(int cell = 1) { return *context().field.getUnit(kBattleSideB, cell); }

  BuffObject* apply(BattleFighter& unit, const BuffConfig& config) {
    return buffs().applyBuffOnTarget(unit, config, &unit, 0);
  }
  HurtRecord hurt(BattleFighter& unit, double damage, int workId = 0) {
    return context().healthSystem->performHealthDamage(nullptr, unit, {.val = damage}, workId);
  }
  // Returns the names of the object's events so far. `recordsOf` returns the data of all events of one kind.
  std::vector<std::string> eventsOf(const BattleEntity& object) const {
    std::vector<std::string> names;
    for (int frame = 0; frame <= recorder.getTotalFrames(); ++frame)
      for (const auto& event : recorder.allRecordsAtFrame(frame))
        if (event.timeline == object.getTimeline()) names.emplace_back(event.name);
    return names;
  }
  template <class Record>
  std::vector<Record> recordsOf(const BattleEntity& object) const {
    std::vector<Record> records;
    for (int frame = 0; frame <= recorder.getTotalFrames(); ++frame)
      for (const auto& event : recorder.allRecordsAtFrame(frame))
        if (event.timeline == object.getTimeline() && event.name == Record::kEvent)
          records.push_back(fromValue<Record>(event.data));
    return records;
  }

 private:
  static PlayerData player(const char* id) {
    PlayerData data;
    data.id = id;
    data.energy = {.base = 3000, .capacity = 10000};
    data.waves.emplace_back();
    return data;
  }
  std::unique_ptr<BattleSimulator> _simulator;
};
