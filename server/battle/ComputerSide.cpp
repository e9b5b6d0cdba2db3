/*
 * Plays one side of a real-time battle through a strategy that the simulator's ticks drive. The
 * simulator ticks `_scheduler`, which steps `Strategy`; the strategy's operations come back to
 * `sendOpCommand`, which hands them to `_file`. The same steps move `_mood` on, so it needs no
 * ticker of its own.
 */
#include "server/battle/ComputerSide.h"

#include <cmath>

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/core/ai/ComboHumanStrategy.h"
#include "qel/battle/session/AIConfigs.h"
#include "qel/rules/HeroTeam.h"

namespace {

BattlePlayer& getRival(BattleSimulator& simulator, const BattlePlayer& player) {
  CommonBattleLogic& logic = simulator.getLogic();
  return &player == &logic.getPlayerA() ? logic.getPlayerB() : logic.getPlayerA();
}

}  // namespace

// Rests between two series of actions, as a person does.
class ComputerSide::Strategy : public ComboHumanStrategy {
 public:
  Strategy(BattlePlayer& player, double skill, ComputerMood& mood)
      : ComboHumanStrategy(player, genAIConfigs(Value::list({"AI_Player"})), {}, std::make_shared<Random>(),
                           0.3 + 0.7 * skill),
        _mood(mood) {}

  // `handleIdle` sets the flag, and the rest starts only after the base class has finished its
  // step. Clearing the flag here keeps one idle moment from causing a second rest.
  void step(int frameInterval) override {
    constexpr int kShortestRestMs = 300, kLongestRestMs = 1200;
    ComboHumanStrategy::step(frameInterval);
    _mood.step(frameInterval);
    if (std::exchange(_hasEndedSeries, false)) rest(random(kShortestRestMs, kLongestRestMs));
  }

 private:
  void handleIdle() override {
    ComboHumanStrategy::handleIdle();
    _hasEndedSeries = true;
  }

  ComputerMood& _mood;
  bool _hasEndedSeries = false;
};

ComputerSide::ComputerSide(BattleSimulator& simulator, BattlePlayer& player, double skill, Filer file,
                           ComputerMood::Acts acts)
    : _file(std::move(file)),
      _mood(player, getRival(simulator, player), std::move(acts)),
      _strategy(std::make_unique<Strategy>(player, skill, _mood)) {
  _strategy->setController(this);
  _scheduler.schedule(*_strategy);
  simulator.addTicker(&_scheduler);
}

// Defined here, where `Strategy` is complete, as `std::unique_ptr` needs for deleting it.
ComputerSide::~ComputerSide() = default;

Value ComputerSide::train(Value team, double skill) {
  const int64_t steps = std::lround(6 * skill);
  // The four weights add up to 16 at any skill: 0.5 gives 3 steps, and so 3, 5, 5 and 3. `skill`
  // must stay within 0 to 1, or a weight may turn negative.
  const Value chances = Value::map({{"bad", 6 - steps}, {"good", 8 - steps}, {"great", 2 + steps}, {"perfect", steps}});
  std::vector<FighterInTeam> fighters = listFighters(team);
  for (FighterInTeam& one : fighters) one.fighter.set("aiComboChance", chances);
  setFighters(team, fighters);
  return team;
}

bool ComputerSide::sendOpCommand(Name operation, const OperationArgs& args, OperationCallback callback) {
  _file(operation, args, std::move(callback));
  return true;
}
