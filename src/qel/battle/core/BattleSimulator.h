#pragma once

#include <memory>

#include "qel/battle/core/logic/CommonBattleLogic.h"
#include "qel/battle/core/players/InputManager.h"

// Something that acts between the frames of a battle, such as automatic players or a tutorial.
class IBattleTicker {
 public:
  virtual ~IBattleTicker() = default;
  virtual void start(BattleContext&) {}
  // Called before each frame. Operations that the ticker adds to the simulator's `InputManager` are carried out in that
  // frame.
  virtual void tick(int frameInterval) = 0;
  // Called after each frame.
  virtual void afterStep() {}
  // Returns true to keep the input from the battle.
  virtual bool claimInput(const BattleInput&) { return false; }
};

// Runs one battle, frame by frame:
//
//   BattleSimulator simulator(setup, library);
//   while (simulator.step()) {}
//   simulator.getLogic().getBattleResult()->result ...
class BattleSimulator {
 public:
  // Makes the battle logic for the setup's mode.
  BattleSimulator(const BattleSetup& setup, const SkillLibrary& library);
  explicit BattleSimulator(std::unique_ptr<CommonBattleLogic> logic);
  ~BattleSimulator();

  // Recorder, statist and tickers are optional. Set them before the first step.
  void setBattleRecorder(BattleRecorder* recorder);
  void setBattleStatist(IBattleStatist* statist);
  void addTicker(IBattleTicker* ticker) { _tickers.push_back(ticker); }

  // Runs one frame. Returns false once the battle is over.
  bool step();
  bool isFinished() const { return _logic->getBattleResult() != nullptr; }
  // Returns the number of the frame that runs next.
  int getFrame() const { return _frame; }

  CommonBattleLogic& getLogic() { return *_logic; }
  const CommonBattleLogic& getLogic() const { return *_logic; }
  InputManager& getInputManager() { return _inputs; }

  // Returns a checksum of all that steers the battle. Battles in the same state have the same one.
  uint64_t getChecksum() const;
  // Returns all that `getChecksum` covers as text, a line for each field: "left.2 hp 300".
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
