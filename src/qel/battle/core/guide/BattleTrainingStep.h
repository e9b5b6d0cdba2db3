#pragma once

#include <memory>
#include <vector>

#include "foundation/Value.h"
#include "qel/battle/core/guide/GuideTask.h"

class BattleTrainingCourse;
class GuideBattleBuilder;

// What a lesson's step works with.
struct Lesson {
  BattleTrainingCourse& course;
  GuideBattleBuilder& battle;
};

// One step of a lesson; gives whether it went well.
class BattleTrainingStep {
 public:
  virtual ~BattleTrainingStep() = default;
  virtual GuideTask execute(Lesson lesson) = 0;
};
using TrainingStep = std::unique_ptr<BattleTrainingStep>;
using TrainingSteps = std::vector<TrainingStep>;
// Gets how the step before it went.
using TrainingCondition = Callback<bool(Lesson lesson, bool lastStatus)>;

// ---- the course of a lesson

// One after the other, until one fails.
class BTS_Sequence : public BattleTrainingStep {
 public:
  explicit BTS_Sequence(TrainingSteps steps) : _steps(std::move(steps)) {}
  GuideTask execute(Lesson lesson) override;

 private:
  TrainingSteps _steps;
};

// One of the two; a missing one succeeds.
class BTS_BranchStep : public BattleTrainingStep {
 public:
  BTS_BranchStep(TrainingCondition condition, TrainingStep then, TrainingStep otherwise = nullptr)
      : _condition(std::move(condition)), _then(std::move(then)), _otherwise(std::move(otherwise)) {}
  GuideTask execute(Lesson lesson) override;

 private:
  TrainingCondition _condition;
  TrainingStep _then, _otherwise;
};

// As long as the condition holds before a round; between two rounds comes the way back, if there is one.
class BTS_WhileLoop : public BattleTrainingStep {
 public:
  BTS_WhileLoop(TrainingCondition condition, TrainingStep loop, TrainingStep back = nullptr)
      : _condition(std::move(condition)), _loop(std::move(loop)), _back(std::move(back)) {}
  GuideTask execute(Lesson lesson) override;

 private:
  TrainingCondition _condition;
  TrainingStep _loop, _back;
};

// Until the condition holds after a round; between two rounds comes the way back.
class BTS_RepeatUntil : public BattleTrainingStep {
 public:
  BTS_RepeatUntil(TrainingCondition condition, TrainingStep loop, TrainingStep back)
      : _condition(std::move(condition)), _loop(std::move(loop)), _back(std::move(back)) {}
  GuideTask execute(Lesson lesson) override;

 private:
  TrainingCondition _condition;
  TrainingStep _loop, _back;
};

// ---- what the player sees

// Writes one event for the scene's teaching layer and goes on.
class BTS_Show : public BattleTrainingStep {
 public:
  BTS_Show(const char* event, Value data) : _event(event), _data(std::move(data)) {}
  GuideTask execute(Lesson lesson) override;

 private:
  const char* _event;
  Value _data;
};
struct BTS_ShowOpSequence : BTS_Show {
  BTS_ShowOpSequence(Value operations, Value description)
      : BTS_Show("ShowOpSeq", Value::map({{"ops", std::move(operations)}, {"desc", std::move(description)}})) {}
};
struct BTS_HideOpSequence : BTS_Show {
  BTS_HideOpSequence() : BTS_Show("HideOpSeq", {}) {}
};
struct BTS_ShowGuideDetail : BTS_Show {
  BTS_ShowGuideDetail() : BTS_Show("ShowGuideDetail", {}) {}
};
// Doesn't wait for its end.
struct BTS_PlayStory : BTS_Show {
  BTS_PlayStory(Value storyId, bool pausesBattle)
      : BTS_Show("StartStory", Value::map({{"story", std::move(storyId)}, {"pause", pausesBattle}})) {}
};

// ---- what happens in the battle

// The trainee's next operation takes effect whatever it is; it has to be this one, in time, and accepted.
class BTS_ExpectOperation : public BattleTrainingStep {
 public:
  // {`id`, `op`, `timeout` ms}
  explicit BTS_ExpectOperation(Value operation) : _operation(std::move(operation)) {}
  GuideTask execute(Lesson lesson) override;

 private:
  void reportFailure(Lesson lesson, const char* what) const;
  Value _operation;
};

// Plays for somebody: {`role`, `op`, `args`}.
class BTS_AutoOperate : public BattleTrainingStep {
 public:
  explicit BTS_AutoOperate(Value operation) : _operation(std::move(operation)) {}
  GuideTask execute(Lesson lesson) override;

 private:
  Value _operation;
};

// [{`role`, `energy`, `fighters` [{`id`, `hp`, `rp`}]}]
class BTS_ResetPlayers : public BattleTrainingStep {
 public:
  explicit BTS_ResetPlayers(Value resets) : _resets(std::move(resets)) {}
  GuideTask execute(Lesson lesson) override;

 private:
  Value _resets;
};

// For the first of {`millis`, `frames`, `events` [names]}; with `swallowInputs` the players can do nothing
// meanwhile. With a condition it has to hold then, too, and is asked in every frame once nothing else is left to
// wait for. Fails when there is nothing to wait for.
class BTS_WaitUntil : public BattleTrainingStep {
 public:
  explicit BTS_WaitUntil(Value options, TrainingCondition condition = {})
      : _options(std::move(options)), _condition(std::move(condition)) {}
  GuideTask execute(Lesson lesson) override;

 private:
  Value _options;
  TrainingCondition _condition;
};

class BTS_CompleteTraining : public BattleTrainingStep {
 public:
  GuideTask execute(Lesson lesson) override;
};
