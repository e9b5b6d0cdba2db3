#include "qel/gameplay/contests/rtpvp/controller/RTPVPDelegate.h"

#include "engine/stage/Scheduler.h"
#include "qel/battle/interactor/RTPVPController.h"

namespace {

// Longer than the ten seconds for which the server waits for the rival's game to finish.
constexpr double kLongestResultWaitSeconds = 12;

}  // namespace

RTPVPDelegate::RTPVPDelegate(std::string playerId, RTPVPController& controller, ResultHandler onResult)
    : _playerId(std::move(playerId)), _controller(&controller), _onResult(std::move(onResult)) {}

RTPVPDelegate::~RTPVPDelegate() = default;

void RTPVPDelegate::onBattleFinished(BattleMainMediator&, const FinishRecord&) {
  const auto await = [self = WeakRef<RTPVPDelegate>(this), waited = 0.0](ScheduledTask* task, double seconds) mutable {
    if (!self || !self->_controller) return task->stop();
    if (!self->_controller->getBattleFinishData() && (waited += seconds) < kLongestResultWaitSeconds) return;
    task->stop();
    self->tellResult();
  };
  LuaScheduler::getInstance()->schedule(await);
}

void RTPVPDelegate::onLeavingBattle(BattleMainMediator& sender) {
  _onResult ? tellResult() : BattleDelegate::onLeavingBattle(sender);
}

void RTPVPDelegate::tellResult() {
  if (!_controller || !_onResult) return;
  const Value result = _controller->getBattleFinishData();
  if (!result) _controller->errorLeave();
  std::exchange(_onResult, {})(result ? result : Value::map({{"reason", "disconnect"}}));
}
