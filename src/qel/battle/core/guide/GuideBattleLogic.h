#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/core/guide/GuideTask.h"
#include "qel/battle/core/logic/BattleEvent.h"

class GuideBattleBuilder;
class GuideBattleLogic;

// A program that runs beside a battle and explains it.
class GuideProgram : public Object {
 public:
  // Called before the battle's first frame.
  virtual void onStart(GuideBattleLogic&) {}
  virtual GuideTask main(GuideBattleBuilder& battle) = 0;
  // Called when the program has ended, with or without an error. Not called if the battle has ended first.
  virtual void onExit(GuideBattleLogic&, bool /*hasFailed*/) {}
};

// An operation that a player has sent and that the battle hasn't got yet. If a program claims it, the battle never gets
// it.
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
  // Without a filter, any input counts.
  static GuideSignal onInput(InputFilter filter = {}) { return {.kind = kInput, .accepts = std::move(filter)}; }
  // The condition is tested after each frame.
  static GuideSignal when(Callback<bool()> condition) { return {.kind = kCondition, .holds = std::move(condition)}; }

  Kind kind;
  int64_t count = 0;
  BattleEvent event = BattleEvent::kCount;
  InputFilter accepts = {};
  Callback<bool()> holds = {};
};

// What has woken a program.
struct GuideWakeup {
  std::vector<size_t> signals;     // indexes into the list of signals that the program waited for
  BattlePlayer* player = nullptr;  // the player of the event; null if it has none
  GuideInput* input = nullptr;     // null without an input; valid until the program waits again

  bool has(size_t signal) const;
};

// Runs a guide program beside a battle. The program goes on after a frame or when an input arrives, but never while the
// battle itself is at work.
class GuideBattleLogic : public Object, private IBattleTicker {
 public:
  explicit GuideBattleLogic(const Ref<GuideProgram>& program);
  ~GuideBattleLogic() override;

  // Call it before the battle's first frame. The guide has to live as long as the battle runs.
  void attachTo(BattleSimulator& simulator);
  GuideProgram& getProgram() const { return *_program; }
  CommonBattleLogic& getAttachedBattleLogic() const { return _simulator->getLogic(); }
  // Returns null if the battle isn't recorded.
  BattleRecorder* getBattleRecorder() const;
  // Ends the battle with the next frame. Returns false if its end is decided already.
  bool finish(BattleResult result, const char* reason);

  // Returns all that the players have sent, claimed or not, in the form of the input history. With the same program
  // beside it, this gives the same battle again.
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
  // Waits until at least one of the signals comes.
  Wait wait(std::vector<GuideSignal> signals) { return {*this, std::move(signals)}; }

  // Carries out an operation for a player in the next frame. The guide program doesn't see it as an input.
  void pushInput(Name player, Name operation, const OperationArgs& args, OperationCallback callback = {});
  // Like `pushInput`, but waits for the battle's answer. Returns whether the operation was accepted.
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
  std::vector<OperationCallback> _pushed;  // the callbacks of inputs from `pushInput` that are on their way
  Value _sentInputs = Value::list();
  std::optional<FinishRecord> _finish;
};

// Returns the event that has this name in data, such as "EndCombo", or std::nullopt if there is none.
std::optional<BattleEvent> battleEventOf(std::string_view name);
