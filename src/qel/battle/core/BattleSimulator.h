#pragma once

#include <memory>

#include "qel/battle/core/logic/CommonBattleLogic.h"
#include "qel/battle/core/players/InputManager.h"

// Somebody who acts between the frames: automatic players, a tutorial.
class IBattleTicker {
 public:
  virtual ~IBattleTicker() = default;
  virtual void start(BattleContext&) {}
  // Before the logic's step; what it wants done it files as inputs.
  virtual void tick(int frameInterval) = 0;
  // After the step.
  virtual void afterStep() {}
  // True when the input is not for the battle.
  virtual bool claimInput(const BattleInput&) { return false; }
};

// Runs one battle, frame by frame:
//
//   BattleSimulator simulator(setup, library);
//   while (simulator.step()) {}
//   simulator.getLogic().getBattleResult()->result ...
class BattleSimulator {
 public:
  // Made for the setup's mode.
  BattleSimulator(const BattleSetup& setup, const SkillLibrary& library);
  explicit BattleSimulator(std::unique_ptr<CommonBattleLogic> logic);
  ~BattleSimulator();

  // All of these before the first step; nobody needs to be given.
  void setBattleRecorder(BattleRecorder* recorder);
  void setBattleStatist(IBattleStatist* statist);
  void addTicker(IBattleTicker* ticker) { _tickers.push_back(ticker); }

  // One frame; false when the battle is over.
  bool step();
  bool isFinished() const { return _logic->getBattleResult() != nullptr; }
  // The frame that comes next.
  int getFrame() const { return _frame; }

  CommonBattleLogic& getLogic() { return *_logic; }
  const CommonBattleLogic& getLogic() const { return *_logic; }
  InputManager& getInputManager() { return _inputs; }

  // All that steers the battle in one number; equal battles have equal ones.
  uint64_t getChecksum() const;
  // The same in words, one "left.2 hp 300" a line.
  std::vector<std::string> describeState() const;

 private:
  void handle(const BattleInput& input);

  std::unique_ptr<CommonBattleLogic> _logic;
  RecordsMeta _meta;
  BattleRecorder* _recorder = nullptr;
  IBattleStatist* _statist = nullptr;
  InputManager _inputs;
  std::vector<IBattleTicker*> _tickers;
  int _frame = 0;
};
