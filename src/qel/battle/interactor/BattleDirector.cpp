/*
 * Turns the scene's uneven time into battle frames of fixed length. `update` collects milliseconds
 * and calls `playFrame` for each full interval; that steps the simulation, if there is a session,
 * and then lets the interpreter show the frame.
 */
#include "qel/battle/interactor/BattleDirector.h"

#include "qel/battle/session/DualPlayerBattleSession.h"

BattleDirector::~BattleDirector() = default;

void BattleDirector::onDispose() {
  _interpreter = nullptr;
  _session = nullptr;
  DisposableObject::onDispose();
}

void BattleDirector::setBattleSession(const Ref<DualPlayerBattleSession>& session) {
  _session = session;
  if (_session) _interval = _session->getBattleSimulator().getLogic().getContext().constants.frameInterval;
}

BattleSimulator* BattleDirector::getBattleSimulator() const {
  return _session ? &_session->getBattleSimulator() : nullptr;
}

void BattleDirector::start() {
  if (_interpreter) _interpreter->startInterpreting();
}

bool BattleDirector::update(int64_t ms) {
  if (!_isPaused) _time += ms;
  // With an interval of 50, 120 ms play two frames and leave 20 for the next call. The pause is
  // tested before each frame, since showing the previous one may have set it.
  while (!_isPaused && _time >= _interval) {
    const std::optional<int> last = getMaxReachableFrame();
    if (last && _frameCount > *last) {
      // Forgets the time, so that the battle doesn't race once it can go on.
      _time = 0;
      return true;
    }
    _time -= _interval;
    if (!playFrame()) return false;
  }
  return true;
}

bool BattleDirector::playFrame() {
  const int frame = _frameCount;
  bool goesOn = true;
  if (BattleSimulator* simulator = getBattleSimulator()) {
    if (simulator->isFinished()) return false;
    goesOn = simulator->step();
    didStepFrame(frame);
  } else if (!_interpreter || _interpreter->hasReachedEnding(frame)) {
    return false;
  }
  ++_frameCount;
  // The interpreter may pause the battle, so it comes after everything else.
  if (_interpreter) _interpreter->interpretFrame(frame);
  // The end is reported only now, so that the last frame is still shown.
  return goesOn;
}
