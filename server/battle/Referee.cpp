#include "server/battle/Referee.h"

#include <algorithm>

#include "foundation/Json.h"
#include "qel/battle/core/basics/BorrowedNames.h"

namespace {

constexpr size_t kMostInputs = 50000, kLongestOperationName = 40, kLongestInputArguments = 300;

}  // namespace

Referee::Referee(DualPlayerBattleSession& session) : _simulator(session.getBattleSimulator()) {
  const auto [own, rival] = session.getParticipantPlayers();
  _own = own->getName();
  _rival = rival->getName();
  if (BattleAutoStrategy* strategy = session.getAIStrategyForPlayer(*own)) {
    strategy->setController(&_deaf);
    strategy->setIsEnabled(false);
  }
  if (BattleAutoStrategy* strategy = session.getAIStrategyForPlayer(*rival)) strategy->setController(this);
  _simulator.addTicker(this);
}

bool Referee::replay(const Value& inputs) {
  if (!fileInputs(inputs)) return false;
  while (_simulator.step())
    if (_isForged || isRivalKeptWaiting() || _simulator.getFrame() > kMostFrames) return false;
  const bool hasInputsLeft = !inputs.empty() && inputs[inputs.size() - 1][0].asInt() >= _simulator.getFrame();
  return !_isForged && !hasInputsLeft;
}

bool Referee::fileInputs(const Value& inputs) {
  if (!inputs.isList() || inputs.size() > kMostInputs) return false;
  const BorrowedNames borrowed;
  int64_t lastFrame = 0;
  size_t rivalInputs = 0;
  for (const Value& input : inputs.items()) {
    const int64_t frame = input[0].asInt(-1);
    const bool isRivals = input[1].text() == _rival.text();
    if (frame < lastFrame || frame > kMostFrames || (!isRivals && input[1].text() != _own.text())) return false;
    if (input[2].text().size() > kLongestOperationName || writeJson(input[3]).size() > kLongestInputArguments)
      return false;
    lastFrame = frame;
    OperationCallback callback;
    if (isRivals)
      callback = [this, index = rivalInputs++](bool isAccepted, const Value& why) {
        // There is no callback if the input is forged and a guide in the battle has claimed it before this class could
        // check it.
        if (index < _callbacks.size()) _callbacks[index](isAccepted, why);
      };
    _simulator.getInputManager().addInputAtFrame(static_cast<int>(frame), isRivals ? _rival : _own,
                                                 Name::of(input[2].text()), OperationArgs::fromValue(input[3]),
                                                 std::move(callback));
  }
  return true;
}

bool Referee::sendOpCommand(Name operation, const OperationArgs& args, OperationCallback callback) {
  _wanted.push_back({_simulator.getFrame(), _rival, operation, args, std::move(callback)});
  return true;
}

bool Referee::claimInput(const BattleInput& input) {
  if (_isForged || input.player != _rival) return _isForged;
  _isForged = _wanted.empty() || _wanted.front().operation != input.operation ||
              _wanted.front().args.toValue() != input.args.toValue();
  if (_isForged) return true;
  _callbacks.push_back(std::move(_wanted.front().callback));
  _wanted.pop_front();
  return false;
}

bool Referee::isRivalKeptWaiting() const { return !_wanted.empty() && _wanted.front().frame < _simulator.getFrame(); }
