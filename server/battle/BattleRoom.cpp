#include "server/battle/BattleRoom.h"

#include <algorithm>

#include "foundation/Json.h"
#include "foundation/Log.h"
#include "qel/battle/session/RTPVPBattleSession.h"
#include "qel/rules/BattleServerProtocol.h"
#include "qel/rules/ResultCode.h"

using namespace BattleServerProtocol;

namespace {

constexpr int kFrameMs = 50;
// Whoever is away longer has left.
constexpr int64_t kLongestAbsenceMs = 15000;
constexpr int64_t kGatheringMs = 60000, kReadyMs = 60000;
// Until both clients have told how their battle ended.
constexpr int64_t kFinishMs = 10000;
constexpr int kFarthestAheadFrames = 200;
constexpr size_t kMostOperationsAtOnce = 8, kLongestArguments = 300;

}  // namespace

BattleRoom::BattleRoom(Settings settings, int64_t nowMs) : _settings(std::move(settings)), _stateSince(nowMs) {
  for (const std::string& rid : _settings.rids) _players.push_back({.rid = rid});
}

BattleRoom::~BattleRoom() = default;

BattleRoom::Player* BattleRoom::findPlayer(const std::string& rid) {
  auto found = std::ranges::find(_players, rid, &Player::rid);
  return found == _players.end() ? nullptr : &*found;
}

// ---- before the fight

int BattleRoom::join(const std::string& rid, const Value& team) {
  Player* player = findPlayer(rid);
  if (!player || _state == State::kOver) return GS_NOT_ALLOWED;
  if (_state == State::kGathering) player->team = team;
  const bool isComplete = std::ranges::none_of(_players, [](const Player& one) { return one.team.isNothing(); });
  if (_state != State::kGathering) {
    // A game that was started anew meanwhile: it needs the battle from its beginning.
    player->confirmedFrame = 0;
    send(rid, kMatch, makeMatch());
  } else if (isComplete) {
    _state = State::kMatched;
    for (const Player& one : _players) send(one.rid, kMatch, makeMatch());
  }
  return GS_SUCCESS;
}

Value BattleRoom::makeMatch() const {
  Value players = Value::list();
  for (const Player& player : _players) players.add(player.team);
  return Value::map({{"roomId", getId()},
                     {"type", _settings.type},
                     {"battleConfig", _settings.battleConfig},
                     {"fieldCapacity", _settings.fieldCapacity},
                     {"logicSeed", _settings.logicSeed},
                     {"players", players}});
}

int BattleRoom::ready(Player& player) {
  player.isReady = true;
  if (_state == State::kFighting || _state == State::kFought) sendFramesAfter(player, player.confirmedFrame);
  return GS_SUCCESS;
}

void BattleRoom::beginFight(int64_t nowMs) {
  _session = make<RTPVPBattleSession>(makeMatch());
  _session->setIsRecorded(false);
  _session->buildAll();
  _session->getBattleSimulator().step();  // frame 0 is everybody's own
  _state = State::kFighting;
  _stateSince = nowMs;
}

// ---- questions

RealTimeRoom::Answer BattleRoom::handle(const std::string& rid, int operation, const Value& params) {
  Player* player = findPlayer(rid);
  if (!player || _state == State::kOver) return GS_NOT_ALLOWED;
  switch (operation) {
    case kReady: return ready(*player);
    case kOperate: return operate(*player, params);
    case kConfirm: return confirm(*player, params);
    case kFinish: return finish(*player, params);
    case kLeave:
      if (_state == State::kFighting)
        addOperation(*player, _frame + 1, Value::map({{"msg", "Leave"}}));
      else if (_state == State::kFought)
        player->isDone = true;  // the battle is decided
      else
        end(_players[player == &_players[0]].rid, "PLAYER_LEFT");
      return GS_SUCCESS;
    case kEmoji:
      for (const Player& one : _players)
        send(one.rid, kShowEmoji, Value::map({{"player", rid}, {"emoji", params["emoji"]}}));
      return GS_SUCCESS;
    default: return GS_UNKNOWN_OPERATION;
  }
}

int BattleRoom::operate(Player& player, const Value& params) {
  if (_state != State::kFighting) return GS_NOT_ALLOWED;
  const int64_t id = params["id"].asInt();
  // It was asked again after a broken connection.
  if (id <= player.lastOperationId) return GS_SUCCESS;
  const int64_t frame = std::clamp<int64_t>(params["frame"].asInt(), _frame + 1, _frame + kFarthestAheadFrames);
  const std::string name = params["msg"].asText();
  if (name.empty() || name == "Leave" || name.size() > 40 || writeJson(params["args"]).size() > kLongestArguments ||
      _operations[static_cast<int>(frame)].size() >= kMostOperationsAtOnce)
    return GS_WRONG_PARAMETERS;
  player.lastOperationId = id;
  addOperation(player, static_cast<int>(frame), Value::map({{"msg", name}, {"args", params["args"]}, {"id", id}}));
  return GS_SUCCESS;
}

void BattleRoom::addOperation(const Player& player, int frame, Value operation) {
  operation.set("player", player.rid);
  _operations[frame].push_back(std::move(operation));
}

int BattleRoom::confirm(Player& player, const Value& params) {
  player.confirmedFrame =
      std::max(player.confirmedFrame, static_cast<int>(std::min<int64_t>(params["frame"].asInt(), _frame)));
  for (const Value::Entry& entry : params["info"].entries()) {
    if (!entry.key.starts_with(kChecksumPrefix)) continue;
    const int frame = std::atoi(entry.key.c_str() + std::string_view(kChecksumPrefix).size());
    auto checkpoint = _checkpoints.find(frame);
    if (checkpoint == _checkpoints.end() || entry.value.text() == checkpoint->second.checksum) continue;
    logWarning("real-time battle {}: at frame {} the battle of {} isn't the server's", getId(), frame, player.rid);
    Value state = Value::list();
    for (const std::string& line : checkpoint->second.state) state.add(line);
    end("", "difference", Value::map({{"frame", frame}, {"player", player.rid}, {"state", state}}));
    break;
  }
  return GS_SUCCESS;
}

int BattleRoom::finish(Player& player, const Value& params) {
  player.isDone = true;
  if (_state != State::kFought || params["checksum"].text() == _checkpoints.rbegin()->second.checksum)
    return GS_SUCCESS;
  return confirm(player,
                 Value::map({{"frame", _frame},
                             {"info", Value::map({{kChecksumPrefix + std::to_string(_frame), params["checksum"]}})}}));
}

// ---- the fight

void BattleRoom::setOnline(const std::string& rid, bool isOnline, int64_t nowMs) {
  Player* player = findPlayer(rid);
  if (!player) return;
  player->isOnline = isOnline;
  if (!isOnline)
    player->awaySince = nowMs;
  else if (player->isReady && (_state == State::kFighting || _state == State::kFought))
    sendFramesAfter(*player, player->confirmedFrame);
}

void BattleRoom::update(int64_t nowMs) {
  const int64_t passed = nowMs - _stateSince;
  if (_state == State::kGathering && passed >= kGatheringMs) return end("", "disconnect");
  if (_state == State::kMatched) {
    if (std::ranges::all_of(_players, &Player::isReady)) return beginFight(nowMs);
    if (passed < kGatheringMs + kReadyMs) return;
    auto waiting = std::ranges::find(_players, true, &Player::isReady);
    return end(waiting == _players.end() ? "" : waiting->rid, "PLAYER_LEFT");
  }
  if (_state == State::kFighting) {
    leaveForThoseAway(nowMs);
    Value frames = Value::list();
    while (_state == State::kFighting && _frame < passed / kFrameMs) frames.add(releaseFrame());
    if (!frames.empty())
      for (const Player& player : _players) send(player.rid, kFrame, Value::map({{"frameDatas", frames}}));
    if (_state == State::kFought) _stateSince = nowMs;
    return;
  }
  if (_state != State::kFought || (passed < kFinishMs && !std::ranges::all_of(_players, &Player::isDone))) return;
  const FinishRecord& result = *_session->getBattleSimulator().getLogic().getBattleResult();
  end(_players[result.result == kBattleSideAWin ? 0 : 1].rid, result.reason, Value::map({{"result", result.result}}));
}

void BattleRoom::leaveForThoseAway(int64_t nowMs) {
  for (Player& player : _players) {
    if (player.isOnline || nowMs - player.awaySince < kLongestAbsenceMs) continue;
    addOperation(player, _frame + 1, Value::map({{"msg", "Leave"}}));
    player.awaySince = INT64_MAX;
  }
}

Value BattleRoom::makeFrame(int frame) const {
  Value data = Value::map({{"frame", frame}});
  if (auto found = _operations.find(frame); found != _operations.end())
    for (const Value& operation : found->second) data.edit("ops").add(operation);
  return data;
}

Value BattleRoom::releaseFrame() {
  BattleSimulator& simulator = _session->getBattleSimulator();
  Value frame = makeFrame(++_frame);
  for (const Value& operation : frame["ops"].items())
    simulator.getInputManager().addInputAtFrame(_frame, Name::of(operation["player"].text()),
                                                Name::of(operation["msg"].text()),
                                                OperationArgs::fromValue(operation["args"]));
  const bool goesOn = simulator.step();
  if (!goesOn) _state = State::kFought;
  if (!goesOn || _frame % kCheckpointFrames == 0)
    _checkpoints[_frame] = {std::to_string(simulator.getChecksum()), simulator.describeState()};
  return frame;
}

void BattleRoom::sendFramesAfter(const Player& player, int frame) {
  Value frames = Value::list();
  while (++frame <= _frame) frames.add(makeFrame(frame));
  if (!frames.empty()) send(player.rid, kFrame, Value::map({{"frameDatas", frames}}));
}

void BattleRoom::end(const std::string& winner, const std::string& reason, const Value& detail) {
  if (_state == State::kOver) return;
  _state = State::kOver;
  const Value result = Value::map({{"winner", winner}, {"reason", reason}, {"detail", detail}});
  for (const Player& player : _players) send(player.rid, kResult, Value::map({{"resultData", result}}));
}
