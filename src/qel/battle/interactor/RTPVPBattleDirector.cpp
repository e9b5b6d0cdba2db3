/*
 * Steps the battle only as far as the frames that the server has released. An operation of this
 * game's player leaves through `sendMessage`, waits in `_pending`, and enters the simulation when
 * `syncFrame` finds it in a released frame. `_maxReachableFrame` ties the parts together: `start`
 * sets it, `syncFrameEvent` raises it, and without a value nothing is sent, taken in or counted as
 * silence. Round-trip times and checksums gather in `_info` until `confirmFrames` hands them over.
 */
#include "qel/battle/interactor/RTPVPBattleDirector.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

#include "foundation/Clock.h"
#include "foundation/Format.h"
#include "foundation/JuxLogger.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/battle/interactor/RTPVPAgent.h"
#include "qel/battle/interactor/RTPVPPlayerController.h"
#include "qel/battle/interactor/RTPVPService.h"
#include "qel/battle/session/DualPlayerBattleSession.h"
#include "qel/rules/BattleServerProtocol.h"

namespace {

constexpr int kReadyGoFrame = 0;
// The fallback for "rtpvpDelayFrame" in the game's configuration.
constexpr int kDelayFrames = 20;
constexpr int kConfirmFrames = 10;
constexpr int64_t kLongestSilenceMs = 5000;
constexpr size_t kKeptCheckpoints = 6;

}  // namespace

RTPVPBattleDirector::RTPVPBattleDirector(const Ref<DualPlayerBattleSession>& session, const Ref<RTPVPService>& service)
    : _service(service) {
  if (!session) throw std::invalid_argument("Invalid argument #1");
  if (!service) throw std::invalid_argument("Invalid argument #2");
  setBattleSession(session);
}

void RTPVPBattleDirector::onDispose() {
  // Operations that are still open are dropped here without a call of their callbacks.
  _pending.clear();
  _comboOffsetFunc = nullptr;
  BattleDirector::onDispose();
}

void RTPVPBattleDirector::start() {
  // Must have a value before the server hears `ready`, since `syncFrameEvent` ignores frames
  // without it. Frame 0 counts as released, so the first frame taken in has a number above 0.
  _maxReachableFrame = kReadyGoFrame;
  BattleDirector::start();
  _service->ready();
}

bool RTPVPBattleDirector::update(int64_t ms) {
  // `_silence` is empty until the first frame arrives, so a slow start isn't taken for a crash.
  // The time is added only if both values exist. Once the sum is above 5000 ms, each further
  // update sends the event again and steps nothing, until a frame sets the sum to 0 or
  // `repairHome` clears it.
  if (_silence && _maxReachableFrame && (*_silence += ms) > kLongestSilenceMs) {
    JuxLogger::fatal("rtpvp", "Server Crash");
    _service->stopTick();
    return true;
  }
  dropLateOperations();
  return BattleDirector::update(ms);
}

std::unique_ptr<BattlePlayerController> RTPVPBattleDirector::createPlayerController(const BattlePlayer& player) {
  return std::make_unique<RTPVPPlayerController>(*this, player.getName());
}

std::optional<int64_t> RTPVPBattleDirector::getNetDelay() const { return _service->getAgent()->getNetDelay(); }

// ---- own operations

bool RTPVPBattleDirector::sendMessage(Name operation, const OperationArgs& args, OperationCallback callback) {
  if (!_maxReachableFrame) return false;
  const Value& delay = GameConfigs::get("rtpvpDelayFrame");
  // The lead gives the operation time to reach the server before its frame is released: with frame
  // 100 released and a delay of 20, it is meant for frame 120.
  const int frame = *_maxReachableFrame + delay.asInt32(kDelayFrames);
  const int id = ++_lastOperationId;
  _pending.push_back({id, frame, Clock::wallSeconds(), callback});
  _service->operate(Value::map({{"msg", operation.text()}, {"args", args.toValue()}, {"frame", frame}, {"id", id}}),
                    [callback](const Response& response) {
                      // Success isn't passed on here, because it only means that the server has
                      // the request. The verdict comes from the simulation, which gets the
                      // callback in `syncFrame`.
                      if (!response.isSuccess()) callback(false, "ReqTimeOut");
                    });
  return true;
}

// Gives up operations that the server has left out of the frame for which they were meant.
void RTPVPBattleDirector::dropLateOperations() {
  // Only the front is looked at, which relies on the operations being queued in the order of their
  // frames. An operation for frame 120 is still kept when 120 is the last released frame, and
  // given up at 121.
  while (!_pending.empty() && _maxReachableFrame && _pending.front().frame < *_maxReachableFrame) {
    const Pending late = std::move(_pending.front());
    // Removed before the callback runs, so that a callback that sends a new operation finds the
    // queue in order.
    _pending.pop_front();
    JuxLogger::error("rtpvp", "TimeOutFrame: {}", late.frame);
    late.callback(false, "ReqTimeOut");
  }
}

// Hands each operation out once: the entry leaves the list, so a second call with the same id
// returns nothing.
std::optional<RTPVPBattleDirector::Pending> RTPVPBattleDirector::takePending(int id) {
  auto found = std::ranges::find(_pending, id, &Pending::id);
  if (found == _pending.end()) return {};
  Pending pending = std::move(*found);
  _pending.erase(found);
  return pending;
}

// ---- released frames

void RTPVPBattleDirector::syncFrameEvent(const Value& push) {
  if (!_maxReachableFrame) return;
  const Value frames = push["frameDatas"];
  for (const Value& data : frames.items()) {
    const int frame = data["frame"].asInt32();
    // Frames that were already taken in are skipped, so their operations don't happen twice. With
    // 40 released, a push of 39, 40 and 41 adds only 41. Within a push, the frames have to ascend,
    // as a lower one after a higher one is skipped too.
    if (frame <= *_maxReachableFrame) continue;
    const std::vector<double> roundTrips = syncFrame(frame, data["ops"]);
    // A frame without own operations has no mean and would divide by zero. Round trips of 0.2 s
    // and 0.4 s are reported as -0.3.
    if (!roundTrips.empty())
      _comboOffsetFunc(-std::accumulate(roundTrips.begin(), roundTrips.end(), 0.0) /
                       static_cast<double>(roundTrips.size()));
    // This also starts the count for the first frame and after `repairHome`.
    _silence = 0;
    // Raised only after the frame's operations are in the input manager, so the simulation can't
    // step into a frame whose operations are missing.
    _maxReachableFrame = frame;
  }
  confirmFrames();
}

std::vector<double> RTPVPBattleDirector::syncFrame(int frame, const Value& operations) {
  JuxLogger::info("rtpvp", "SyncFrame: {}", frame);
  std::vector<double> roundTrips;
  for (const Value& operation : operations.items()) {
    OperationCallback callback;
    // "Leave" is a request of its own in the service and carries no id from `sendMessage`, so it
    // has no entry to look for.
    if (operation["player"].text() == _service->fetchRid() && operation["msg"].text() != "Leave") {
      // An operation that was given up isn't in the list any more, but happens all the same if the server sends it.
      const int id = operation["id"].asInt32();
      if (std::optional<Pending> own = takePending(id)) {
        callback = own->callback;
        roundTrips.push_back(Clock::wallSeconds() - own->sentAt);
        _info.set("op_" + std::to_string(id), roundTrips.back());
        JuxLogger::info("rtpvp", "Id: {} RoundTime: {}", id, roundTrips.back());
      }
    }
    // Operations of both players take this path. The callback stays empty for those of the
    // opponent and for own ones that are no longer pending.
    getBattleSimulator()->getInputManager().addInputAtFrame(frame, Name::of(operation["player"].text()),
                                                            Name::of(operation["msg"].text()),
                                                            OperationArgs::fromValue(operation["args"]), callback);
    JuxLogger::info("rtpvp", "frame: {} op: {}", frame, operation);
  }
  return roundTrips;
}

void RTPVPBattleDirector::confirmFrames() {
  // Needs a released frame, which the caller has checked. After a confirmation at frame 10, frames
  // up to 19 wait and 20 is confirmed next. If a push jumps from 10 to 35, a single confirmation
  // covers them all.
  if (*_maxReachableFrame < _lastConfirmedFrame + kConfirmFrames) return;
  JuxLogger::info("rtpvp", "ConfirmFrame: {}", *_maxReachableFrame);
  // The exchange leaves an empty map behind, so each time and checksum is sent once.
  _service->confirm(*_maxReachableFrame, std::exchange(_info, Value::map()));
  _lastConfirmedFrame = *_maxReachableFrame;
}

// ---- pace

void RTPVPBattleDirector::clientSpeedUp() {
  // The event goes out on each call, also with a factor of 1, since that is what brings the scene
  // back to its usual speed.
  if (_maxReachableFrame) _service->speedUp(calcSpeedScale(*_maxReachableFrame - getFrameCount()));
}

double RTPVPBattleDirector::calcSpeedScale(int lag) {
  if (lag < 4) return 1;
  return lag < 20 ? (lag + 2) / 2.0 : (lag + 10) / 10.0;
}

// ---- checkpoints

void RTPVPBattleDirector::didStepFrame(int frame) {
  using namespace BattleServerProtocol;
  // Checked before the checkpoint filter below, because a battle can end at any frame.
  if (const FinishRecord* end = getBattleSimulator()->getLogic().getBattleResult())
    _service->finish(Value::map({{"result", end->result},
                                 {"reason", end->reason},
                                 {"checksum", std::to_string(getBattleSimulator()->getChecksum())}}));
  // Frame 0 would pass the modulo test, so it is excluded by name.
  if (frame == 0 || frame % kCheckpointFrames != 0) return;
  _info.set(kChecksumPrefix + std::to_string(frame), std::to_string(getBattleSimulator()->getChecksum()));
  // The checksum only shows that two battles differ. The full state is kept as well, so that
  // `findDifference` can say where.
  _checkpoints.push_back({frame, getBattleSimulator()->describeState()});
  if (_checkpoints.size() > kKeptCheckpoints) _checkpoints.pop_front();
}

std::string RTPVPBattleDirector::findDifference(int frame, const Value& serverState) const {
  auto own = std::ranges::find(_checkpoints, frame, &Checkpoint::frame);
  if (own == _checkpoints.end()) return "";
  // Each line has the form "left.2 hp 300".
  for (size_t i = 0; i < std::max(own->state.size(), serverState.size()); ++i) {
    const std::string here = i < own->state.size() ? own->state[i] : "nothing more", there = serverState[i].asText();
    if (here == there) continue;
    const size_t value = there.rfind(' ');
    // If both lines have the same text up to the last space, only the values are named: "left.2 hp
    // 300" here and "left.2 hp 280" there give "left.2 hp is 300, the server has 280". Otherwise
    // the lines are about different things, and both are quoted whole.
    if (value != there.npos && here.starts_with(there.substr(0, value + 1)))
      return StringFormat("frame {}: {} is {}, the server has {}", frame, there.substr(0, value),
                          here.substr(value + 1), there.substr(value + 1));
    return StringFormat("frame {}: here \"{}\", on the server \"{}\"", frame, here, there);
  }
  return "";
}
