#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/core/guide/GuideTask.h"
#include "qel/battle/core/logic/BattleEvent.h"

class GuideBattleBuilder;
class GuideBattleLogic;

// What runs beside a battle and explains it.
class GuideProgram : public Object {
 public:
  // Before the battle's first frame.
  virtual void onStart(GuideBattleLogic&) {}
  virtual GuideTask main(GuideBattleBuilder& battle) = 0;
  // The program has ended, with an error or without; not when the battle ended first.
  virtual void onExit(GuideBattleLogic&, bool /*hasFailed*/) {}
};

// What a player wants to do, before the battle hears of it. A claimed input never reaches the battle.
struct GuideInput : BattleInput {
  bool isClaimed = false;
};

// Something that a program can wait for.
struct GuideSignal {
  enum Kind : uint8_t { kTime, kFrames, kEvent, kInput, kCondition };
  using InputFilter = Callback<bool(const BattleInput&)>;

  static GuideSignal afterTime(int64_t ms) { return {.kind = kTime, .count = ms}; }  // of battle time
  static GuideSignal afterFrames(int64_t frames) { return {.kind = kFrames, .count = frames}; }
  static GuideSignal onEvent(BattleEvent event) { return {.kind = kEvent, .event = event}; }
  // Without a filter: any.
  static GuideSignal onInput(InputFilter filter = {}) { return {.kind = kInput, .accepts = std::move(filter)}; }
  // Looked at after each frame.
  static GuideSignal when(Callback<bool()> condition) { return {.kind = kCondition, .holds = std::move(condition)}; }

  Kind kind;
  int64_t count = 0;
  BattleEvent event = BattleEvent::kCount;
  InputFilter accepts = {};
  Callback<bool()> holds = {};
};

// Which of the signals woke a program.
struct GuideWakeup {
  std::vector<size_t> signals;     // their places in the list that was waited for
  BattlePlayer* player = nullptr;  // of the event
  GuideInput* input = nullptr;     // until the program waits again

  bool has(size_t signal) const;
};

// Runs a guide program beside a battle. The program goes on after a frame, or as an input arrives, never
// while the battle itself is at work.
class GuideBattleLogic : public Object, private IBattleTicker {
 public:
  explicit GuideBattleLogic(const Ref<GuideProgram>& program);
  ~GuideBattleLogic() override;

  // Before the battle's first frame. The guide has to live as long as the battle is stepped.
  void attachTo(BattleSimulator& simulator);
  GuideProgram& getProgram() const { return *_program; }
  CommonBattleLogic& getAttachedBattleLogic() const { return _simulator->getLogic(); }
  // Null when nothing is recorded.
  BattleRecorder* getBattleRecorder() const;
  // Ends the battle with the next frame; false when it is decided already.
  bool finish(BattleResult result, const char* reason);

  // What the players sent, claimed or not, in the form of the input history: with the same program beside it, it gives
  // the same battle again.
  const Value& getSentInputs() const { return _sentInputs; }

  class Wait {
   public:
    Wait(GuideBattleLogic& guide, std::vector<GuideSignal> signals) : _guide(guide), _signals(std::move(signals)) {}
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> program) { _guide.arm(std::move(_signals), program); }
    GuideWakeup await_resume() { return std::move(_guide._wakeup); }

   private:
    GuideBattleLogic& _guide;
    std::vector<GuideSignal> _signals;
  };
  // Until at least one of them comes.
  Wait wait(std::vector<GuideSignal> signals) { return {*this, std::move(signals)}; }

  // As if the player had sent it, in the next frame; no program sees it as an input.
  void pushInput(Name player, Name operation, const OperationArgs& args, OperationCallback callback = {});
  // The same, and waits for the battle's answer: whether it was accepted.
  GuideTask perform(Name player, Name operation, OperationArgs args, OperationCallback callback = {});

 private:
  struct Armed {
    GuideSignal signal;
    int64_t due = 0;
    bool hasFired = false;
  };

  void start(BattleContext& context) override;
  void tick(int frameInterval) override;
  void afterStep() override;
  bool claimInput(const BattleInput& input) override;
  void onBattleEvent(BattleEvent event, const BattleEventArgs& args);

  void arm(std::vector<GuideSignal> signals, std::coroutine_handle<> program);
  void wakeUp();
  void checkEnd();

  Ref<GuideProgram> _program;
  BattleSimulator* _simulator = nullptr;
  std::unique_ptr<GuideBattleBuilder> _builder;
  GuideTask _main;
  bool _hasBegun = false, _hasEnded = false;
  std::coroutine_handle<> _sleeper;
  std::vector<Armed> _armed;
  GuideWakeup _wakeup;
  std::vector<OperationCallback> _pushed;  // the callbacks of own inputs that are on their way
  Value _sentInputs = Value::list();
  std::optional<FinishRecord> _finish;
};

// For data: "EndCombo".
std::optional<BattleEvent> battleEventOf(std::string_view name);
