/*
 * Drives a battle one frame at a time. Each step sets the context's clock, lets the tickers act,
 * carries out the frame's inputs and only then advances the logic, whose result ends the recording
 * and goes to the statist. Once there is a result, further steps do nothing.
 */
#include "qel/battle/core/BattleSimulator.h"

#include "qel/battle/core/modes/PreemptiveLogic.h"
#include "qel/battle/core/modes/TurnBasedLogic.h"

namespace {

std::unique_ptr<CommonBattleLogic> makeLogic(const BattleSetup& setup, const SkillLibrary& library) {
  if (setup.mode == "Preemptive") return std::make_unique<PreemptiveLogic>(setup, library);
  return std::make_unique<TurnBasedLogic>(setup, library);
}

}  // namespace

BattleSimulator::BattleSimulator(const BattleSetup& setup, const SkillLibrary& library)
    : BattleSimulator(makeLogic(setup, library)) {
  // A simulator built from a ready logic skips this and records the defaults of `RecordsMeta`.
  _meta.mode = setup.mode;
  _meta.interval = setup.constants.frameInterval;
  _meta.capacity = setup.fieldCapacity;
  if (setup.timeLimit > 0) _meta.timeLimit = setup.timeLimit;
}

BattleSimulator::BattleSimulator(std::unique_ptr<CommonBattleLogic> logic) : _logic(std::move(logic)) {}
BattleSimulator::~BattleSimulator() = default;

void BattleSimulator::setBattleRecorder(BattleRecorder* recorder) {
  _recorder = recorder;
  _logic->setBattleRecorder(recorder);
}

void BattleSimulator::setBattleStatist(IBattleStatist* statist) {
  _statist = statist;
  _logic->setBattleStatist(statist);
}

bool BattleSimulator::step() {
  if (isFinished()) return false;
  BattleContext& context = _logic->getContext();
  const int interval = context.constants.frameInterval;
  if (_frame == 0) {
    if (_recorder) _recorder->startRecording(toValue(_meta));
    for (IBattleTicker* ticker : _tickers) ticker->start(context);
  }
  if (_recorder) _recorder->gotoFrame(_frame);
  context.currentFrame = _frame;
  // Frame 3 at 50 ms starts at 150. The cast precedes the multiplication, so the product can't
  // overflow an int.
  context.currentTime = static_cast<int64_t>(_frame) * interval;

  for (IBattleTicker* ticker : _tickers) ticker->tick(interval);
  BattleInput input;
  while (_inputs.takeInput(_frame, input)) handle(input);
  // From here on `getFrame` names the next frame, while the context keeps the running one until
  // the next step.
  _inputs.setFrame(++_frame);
  const FinishRecord* result = _logic->step(interval);
  // The last frame gets this call too, before the recording ends.
  for (IBattleTicker* ticker : _tickers) ticker->afterStep();
  if (!result) return true;
  if (_recorder) _recorder->endRecording();
  if (_statist) _statist->didFinishBattle(*result);
  return false;
}

// The first ticker to claim the input ends the search: later tickers aren't asked, and the logic
// never sees it.
void BattleSimulator::handle(const BattleInput& input) {
  for (IBattleTicker* ticker : _tickers)
    if (ticker->claimInput(input)) return _inputs.forgetTakenInput();
  _logic->handleInputMessage(input);
}

uint64_t BattleSimulator::getChecksum() const {
  StateChecksum checksum;
  _logic->visitState(checksum);
  return checksum.get();
}

std::vector<std::string> BattleSimulator::describeState() const {
  StateLines lines;
  _logic->visitState(lines);
  return lines.get();
}
