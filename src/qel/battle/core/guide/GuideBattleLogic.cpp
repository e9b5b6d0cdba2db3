#include "qel/battle/core/guide/GuideBattleLogic.h"

#include <algorithm>

#include "foundation/ErrorTrap.h"
#include "qel/battle/core/guide/GuideBattleBuilder.h"

bool GuideWakeup::has(size_t signal) const { return std::ranges::find(signals, signal) != signals.end(); }

GuideBattleLogic::GuideBattleLogic(const Ref<GuideProgram>& program) : _program(program) {}
GuideBattleLogic::~GuideBattleLogic() = default;

void GuideBattleLogic::attachTo(BattleSimulator& simulator) {
  _simulator = &simulator;
  simulator.addTicker(this);
}

BattleRecorder* GuideBattleLogic::getBattleRecorder() const {
  return getAttachedBattleLogic().getContext().recorder.getRecorder();
}

bool GuideBattleLogic::finish(BattleResult result, const char* reason) {
  if (_finish || _simulator->isFinished()) return false;
  _finish = FinishRecord{result, reason};
  return true;
}

// ---- beside the battle

void GuideBattleLogic::start(BattleContext& context) {
  for (int event = 0; event < static_cast<int>(BattleEvent::kCount); ++event)
    context.eventCenter->addListener(static_cast<BattleEvent>(event),
                                     BattleListener::of<&GuideBattleLogic::onBattleEvent>(this));
  _builder = std::make_unique<GuideBattleBuilder>(*this);
  _program->onStart(*this);
}

void GuideBattleLogic::tick(int) {
  if (_finish) getAttachedBattleLogic().finish(static_cast<BattleResult>(_finish->result), _finish->reason.c_str());
}

void GuideBattleLogic::afterStep() {
  if (_hasEnded || _simulator->isFinished()) return;
  if (!_hasBegun) {
    _hasBegun = true;
    _main = _program->main(*_builder);
    _main.start();
    return checkEnd();
  }
  const BattleContext& context = getAttachedBattleLogic().getContext();
  for (Armed& armed : _armed) {
    const GuideSignal& signal = armed.signal;
    if (signal.kind == GuideSignal::kTime)
      armed.hasFired = context.currentTime >= armed.due;
    else if (signal.kind == GuideSignal::kFrames)
      armed.hasFired = context.currentFrame >= armed.due;
    else if (signal.kind == GuideSignal::kCondition)
      armed.hasFired = signal.holds();
  }
  if (std::ranges::any_of(_armed, &Armed::hasFired)) wakeUp();
}

void GuideBattleLogic::onBattleEvent(BattleEvent event, const BattleEventArgs& args) {
  for (Armed& armed : _armed) {
    if (armed.signal.kind != GuideSignal::kEvent || armed.signal.event != event || armed.hasFired) continue;
    armed.hasFired = true;
    if (!_wakeup.player) _wakeup.player = args.player;
  }
}

bool GuideBattleLogic::claimInput(const BattleInput& input) {
  if (const auto own = std::ranges::find(_pushed, input.callback); own != _pushed.end()) {
    _pushed.erase(own);
    return false;
  }
  _sentInputs.add(Value::list({input.frame, input.player.text(), input.operation.text(), input.args.toValue()}));
  const auto waiting = std::ranges::find_if(_armed, [&](const Armed& armed) {
    return armed.signal.kind == GuideSignal::kInput && (!armed.signal.accepts || armed.signal.accepts(input));
  });
  if (waiting == _armed.end()) return false;
  waiting->hasFired = true;
  GuideInput guided{input};
  _wakeup.input = &guided;
  wakeUp();
  return guided.isClaimed;
}

void GuideBattleLogic::pushInput(Name player, Name operation, const OperationArgs& args, OperationCallback callback) {
  // `claimInput` recognises these inputs by their callback, so each one gets a new callback.
  _pushed.emplace_back(
      [callback = std::move(callback)](bool isAccepted, const Value& reason) { callback(isAccepted, reason); });
  _simulator->getInputManager().addInputAtFrame(getAttachedBattleLogic().getContext().currentFrame + 1, player,
                                                operation, args, _pushed.back());
}

GuideTask GuideBattleLogic::perform(Name player, Name operation, OperationArgs args, OperationCallback callback) {
  struct Answer : Object {
    bool isThere = false, isAccepted = false;
  };
  const auto answer = make<Answer>();
  pushInput(player, operation, args, [answer, callback](bool isAccepted, const Value& reason) {
    answer->isThere = true;
    answer->isAccepted = isAccepted;
    callback(isAccepted, reason);
  });
  std::vector<GuideSignal> signals;
  signals.push_back(GuideSignal::when([answer] { return answer->isThere; }));
  co_await wait(std::move(signals));
  co_return answer->isAccepted;
}

// ---- the program

void GuideBattleLogic::arm(std::vector<GuideSignal> signals, std::coroutine_handle<> program) {
  const BattleContext& context = getAttachedBattleLogic().getContext();
  _sleeper = program;
  _wakeup = {};
  _armed.clear();
  for (GuideSignal& signal : signals) {
    const int64_t now = signal.kind == GuideSignal::kTime ? context.currentTime : context.currentFrame;
    const int64_t due = now + signal.count;
    _armed.push_back({std::move(signal), due});
  }
}

void GuideBattleLogic::wakeUp() {
  for (size_t i = 0; i < _armed.size(); ++i)
    if (_armed[i].hasFired) _wakeup.signals.push_back(i);
  _armed.clear();
  _sleeper.resume();
  checkEnd();
}

void GuideBattleLogic::checkEnd() {
  if (!_main.isDone()) return;
  _hasEnded = true;
  const bool isFine = trycall([this] { _main.getResult(); });
  _program->onExit(*this, !isFine);
}

std::optional<BattleEvent> battleEventOf(std::string_view name) {
  static constexpr std::string_view kNames[] = {
      "SwitchBattleState", "FinishBattle",        "BeginCombo",   "EndCombo",
      "FightersSpawned",   "FightersWillDie",     "FightersDied", "FightersWillLeave",
      "FightersLeft",      "FightersRevived",     "EntityHurt",   "EntityCure",
      "WillUseSkillCard",  "WillExecUniqueSkill", "DropItems",    "NewTurn",
      "CheckCanMove",      "NoAvailableMovement", "WaveEntered",  "GoFighting",
  };
  static_assert(std::size(kNames) == static_cast<size_t>(BattleEvent::kCount));
  const auto found = std::ranges::find(kNames, name);
  if (found == std::end(kNames)) return {};
  return static_cast<BattleEvent>(found - std::begin(kNames));
}
