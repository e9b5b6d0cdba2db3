#include "server/battle/BattleRoom.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/ErrorTrap.h"
#include "foundation/Json.h"
#include "foundation/Log.h"
#include "qel/battle/core/basics/BorrowedNames.h"
#include "qel/battle/session/RTPVPBattleSession.h"
#include "qel/rules/BattleServerProtocol.h"
#include "qel/rules/ResultCode.h"
#include "server/battle/ComputerSide.h"

using namespace BattleServerProtocol;

namespace {

constexpr int kFrameMs = 50;
// How long a game may take, once the players have been told of the match, until it shows the battle.
constexpr int64_t kReadyMs = 30000;
// How long the room waits, once its own battle is over, for both games to tell how theirs ended.
constexpr int64_t kFinishMs = 10000;
constexpr int kFarthestAheadFrames = 200;
// Limits for the operations of one player at one frame, and for the arguments of one operation.
constexpr size_t kMostOperationsAtOnce = 8, kLongestArguments = 300;
// A player may send this many operations for each second of the battle so far, and some more in all.
constexpr int kOperationsPerSecond = 6, kSpareOperations = 60;
// The most frames that are sent to a game before it confirms them.
constexpr int kMostFramesUnderWay = 400;
// The pause between two emojis of a player. The game keeps a longer one, so nobody is refused for a late message.
constexpr int64_t kEmojiPauseMs = 2000;

bool isEmoji(const Value& emoji) {
  return std::ranges::count(DataReader::getConfigValue("RealTimeFight_Emojis").items(), emoji) > 0;
}

}  // namespace

BattleRoom::BattleRoom(Settings settings, int64_t nowMs)
    : _settings(std::move(settings)), _stateSince(nowMs), _nowMs(nowMs) {
  for (const std::string& rid : _settings.rids) {
    Player& player = _players.emplace_back(Player{.rid = rid, .team = _settings.teams[rid], .awaySince = nowMs});
    if (_settings.computers.contains(rid))
      player.isComputer = player.hasJoined = player.isReady = player.isOnline = player.isDone = true;
  }
}

BattleRoom::~BattleRoom() = default;

BattleRoom::Player* BattleRoom::findPlayer(const std::string& rid) {
  auto found = std::ranges::find(_players, rid, &Player::rid);
  return found == _players.end() ? nullptr : &*found;
}

bool BattleRoom::hasPlayer(const std::string& rid) const {
  return std::ranges::any_of(_players, [&](const Player& one) { return one.rid == rid && !one.isComputer; });
}

void BattleRoom::enter(State state) {
  _state = state;
  _stateSince = _nowMs;
}

void BattleRoom::tellBoth(int push, const Value& data) {
  for (const Player& player : _players)
    if (!player.isComputer) send(player.rid, push, data);
}

void BattleRoom::tellMatch(Player& player) {
  if (player.isComputer) return;
  player.hasMatch = true;
  send(player.rid, kMatch, makeMatch());
}

void BattleRoom::showEmoji(const std::string& rid, const Value& emoji) {
  tellBoth(kShowEmoji, Value::map({{"player", rid}, {"emoji", emoji}}));
}

// ---- before the fight

int BattleRoom::join(const std::string& rid, const Value& team) {
  Player* player = findPlayer(rid);
  if (!player || _state == State::kOver) return GS_NOT_ALLOWED;
  player->hasJoined = true;
  if (_state == State::kGathering) {
    if (takesTeamsFromGames()) player->team = team;
    if (std::ranges::all_of(_players, &Player::hasJoined)) endGathering();
  } else if (_state != State::kPrelude && !player->hasMatch) {
    // A game that was restarted meanwhile gets the battle from its beginning, as soon as it is ready.
    player->isReady = false;
    player->confirmedFrame = player->sentFrame = 0;
    player->lastOperationId = 0;
    tellMatch(*player);
  }
  return GS_SUCCESS;
}

void BattleRoom::endGathering() {
  if (!_settings.prelude) return announceMatch({});
  enter(State::kPrelude);
  _settings.prelude->begin([this](int push, const Value& data) { tellBoth(push, data); }, _nowMs);
}

void BattleRoom::announceMatch(const Value& teams) {
  for (Player& player : _players) {
    if (teams) player.team = teams[player.rid];
    if (player.isComputer) player.team = ComputerSide::train(player.team, _settings.computers.at(player.rid));
  }
  enter(State::kMatched);
  for (Player& player : _players) tellMatch(player);
}

Value BattleRoom::makeMatch() const {
  Value players = Value::list();
  for (const Player& player : _players) players.add(player.team);
  return Value::map({{"roomId", getId()},
                     {"type", _settings.type},
                     {"battleConfig", _settings.battleConfig},
                     {"fieldCapacity", _settings.fieldCapacity},
                     {"logicSeed", _settings.logicSeed},
                     {"environments", _settings.environments},
                     {"players", players}});
}

int BattleRoom::ready(Player& player) {
  if (!std::exchange(player.isReady, true)) resendFrames(player);
  return GS_SUCCESS;
}

bool BattleRoom::isLate(const Player& player) const {
  const int64_t passed = _nowMs - _stateSince;
  if (_state == State::kGathering) return !player.hasJoined && passed >= _settings.gatheringMs;
  if (!player.isOnline && _nowMs - player.awaySince >= kLongestAbsenceMs) return true;
  return _state == State::kMatched && !player.isReady && passed >= kReadyMs;
}

void BattleRoom::watchLatecomers() {
  Player &a = _players[0], &b = _players[1];
  if (isLate(a) && isLate(b)) return callOff();
  for (Player* player : {&a, &b})
    if (isLate(*player) && (_state == State::kGathering || getRival(*player).isOnline)) leave(*player, "disconnect");
}

void BattleRoom::beginFight() {
  _session = make<RTPVPBattleSession>(makeMatch());
  _session->setIsRecorded(false);
  _session->buildAll();
  for (Player& player : _players)
    if (player.isComputer) seatComputer(player);
  _session->getBattleSimulator().step();  // frame 0 is the same for everybody
  enter(State::kFighting);
}

void BattleRoom::seatComputer(Player& player) {
  const auto file = [this, &player](Name operation, const OperationArgs& args, OperationCallback callback) {
    const int64_t id = ++player.lastOperationId;
    _callbacks[{player.rid, id}] = std::move(callback);
    addOperation(player, _frame + 1, Value::map({{"msg", operation.text()}, {"args", args.toValue()}, {"id", id}}));
  };
  BattlePlayer& side = *_session->getParticipantPlayers()[&player != &_players[0]];
  const auto show = [this, &player](const Value& emoji) { showEmoji(player.rid, emoji); };
  const auto giveUp = [this, &player] { leave(player, "surrender"); };
  _computers.push_back(std::make_unique<ComputerSide>(_session->getBattleSimulator(), side,
                                                      _settings.computers.at(player.rid), file,
                                                      ComputerMood::Acts{show, giveUp}));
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
    case kLeave: leave(*player, "surrender"); return GS_SUCCESS;
    case kEmoji: return sendEmoji(*player, params["emoji"]);
    default:
      if (!_settings.prelude) return GS_UNKNOWN_OPERATION;
      return {GS_SUCCESS, _settings.prelude->answer(rid, operation, params, _nowMs)};
  }
}

int BattleRoom::sendEmoji(Player& player, const Value& emoji) {
  if (!isEmoji(emoji)) return GS_WRONG_PARAMETERS;
  if (_nowMs < player.nextEmojiAt) return GS_COOLING_DOWN;
  player.nextEmojiAt = _nowMs + kEmojiPauseMs;
  showEmoji(player.rid, emoji);
  for (const auto& computer : _computers) computer->getMood().answer();
  return GS_SUCCESS;
}

void BattleRoom::leave(Player& player, const char* leftBy) {
  player.isDone = true;
  if (_state == State::kFought || !player.leftBy.empty()) return;
  player.leftBy = leftBy;
  if (_state == State::kFighting)
    addOperation(player, _frame + 1, Value::map({{"msg", "Leave"}}));
  else
    end(getRival(player).rid, "PLAYER_LEFT", leftBy);
}

void BattleRoom::letGo(const std::string& rid) {
  const Player* player = findPlayer(rid);
  if (!player) return;
  if (_state == State::kFought) return endAsFought();
  if (_state != State::kGathering && !getRival(*player).isOnline && player->leftBy.empty()) return callOff();
  end(getRival(*player).rid, "PLAYER_LEFT", player->leftBy.empty() ? "disconnect" : player->leftBy);
}

int BattleRoom::operate(Player& player, const Value& params) {
  if (_state != State::kFighting) return GS_NOT_ALLOWED;
  const int64_t id = params["id"].asInt();
  // The game has sent the operation again after a broken connection.
  if (id <= player.lastOperationId) return GS_SUCCESS;
  const auto frame =
      static_cast<int>(std::clamp<int64_t>(params["frame"].asInt(), _frame + 1, _frame + kFarthestAheadFrames));
  if (!isAcceptable(player, frame, params)) return GS_WRONG_PARAMETERS;
  player.lastOperationId = id;
  ++player.operationCount;
  addOperation(player, frame, Value::map({{"msg", params["msg"]}, {"args", params["args"]}, {"id", id}}));
  return GS_SUCCESS;
}

// True if the operation may enter the battle. Refused are operations that no game understands, those that are too long,
// and more of them than a player can need.
bool BattleRoom::isAcceptable(const Player& player, int frame, const Value& operation) const {
  const std::string_view name = operation["msg"].text();
  if (name == "Leave" || !_session->getBattleSimulator().getLogic().knowsOperation(name)) return false;
  if (writeJson(operation["args"]).size() > kLongestArguments) return false;
  if (player.operationCount >= kSpareOperations + _frame * kFrameMs * kOperationsPerSecond / 1000) return false;
  const auto planned = _operations.find(frame);
  const auto isHis = [&](const Value& other) { return other["player"] == player.rid; };
  return planned == _operations.end() ||
         std::cmp_less(std::ranges::count_if(planned->second, isHis), kMostOperationsAtOnce);
}

void BattleRoom::addOperation(const Player& player, int frame, Value operation) {
  operation.set("player", player.rid);
  _operations[frame].push_back(std::move(operation));
}

int BattleRoom::confirm(Player& player, const Value& params) {
  player.confirmedFrame = static_cast<int>(std::clamp<int64_t>(params["frame"].asInt(), player.confirmedFrame, _frame));
  sendFrames(player);
  for (const Value::Entry& entry : params["info"].entries()) {
    if (!entry.key.starts_with(kChecksumPrefix)) continue;
    const int frame = std::atoi(entry.key.c_str() + std::string_view(kChecksumPrefix).size());
    auto checkpoint = _checkpoints.find(frame);
    if (checkpoint == _checkpoints.end() || entry.value.text() == checkpoint->second.checksum) continue;
    logWarning("real-time battle {}: at frame {} the battle of {} isn't the server's", getId(), frame, player.rid);
    Value state = Value::list();
    for (const std::string& line : checkpoint->second.state) state.add(line);
    end(getRival(player).rid, "difference", Value::map({{"frame", frame}, {"player", player.rid}, {"state", state}}));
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
  player->hasMatch = false;
  if (!isOnline)
    player->awaySince = nowMs;
  else if (_state == State::kMatched && !player->isReady)
    tellMatch(*player);
  else
    resendFrames(*player);
}

void BattleRoom::update(int64_t nowMs) {
  _nowMs = nowMs;
  if (_state <= State::kFighting) watchLatecomers();
  if (_state == State::kPrelude) {
    _settings.prelude->update(nowMs);
    if (const Value teams = _settings.prelude->getTeams()) announceMatch(teams);
  } else if (_state == State::kMatched) {
    if (std::ranges::all_of(_players, &Player::isReady)) beginFight();
  } else if (_state == State::kFighting) {
    releaseFrames();
  } else if (_state == State::kFought) {
    if (nowMs - _stateSince >= kFinishMs || std::ranges::all_of(_players, &Player::isDone)) endAsFought();
  }
}

void BattleRoom::releaseFrames() {
  const int64_t due = (_nowMs - _stateSince) / kFrameMs;
  while (_state == State::kFighting && _frame < due) releaseFrame();
  for (Player& player : _players) sendFrames(player);
}

void BattleRoom::endAsFought() {
  const FinishRecord& result = *_session->getBattleSimulator().getLogic().getBattleResult();
  const Player& winner = _players[result.result == kBattleSideAWin ? 0 : 1];
  end(winner.rid, result.reason,
      result.reason == "PLAYER_LEFT" ? Value(getRival(winner).leftBy) : Value::map({{"result", result.result}}));
}

Value BattleRoom::makeFrame(int frame) const {
  Value data = Value::map({{"frame", frame}});
  if (auto found = _operations.find(frame); found != _operations.end())
    for (const Value& operation : found->second) data.edit("ops").add(operation);
  return data;
}

void BattleRoom::releaseFrame() {
  BattleSimulator& simulator = _session->getBattleSimulator();
  const Value frame = makeFrame(++_frame);
  for (const Value& operation : frame["ops"].items()) {
    // The names may borrow their texts, since `_operations` keeps these as long as the battle.
    const BorrowedNames borrowed;
    auto waiting = _callbacks.extract({operation["player"].asText(), operation["id"].asInt()});
    simulator.getInputManager().addInputAtFrame(
        _frame, Name::of(operation["player"].text()), Name::of(operation["msg"].text()),
        OperationArgs::fromValue(operation["args"]), waiting ? std::move(waiting.mapped()) : OperationCallback());
  }
  const bool goesOn = simulator.step();
  if (!goesOn) enter(State::kFought);
  if (!goesOn || _frame % kCheckpointFrames == 0)
    _checkpoints[_frame] = {std::to_string(simulator.getChecksum()), simulator.describeState()};
}

void BattleRoom::sendFrames(Player& player) {
  if (player.isComputer || !player.isReady || !player.isOnline) return;
  Value frames = Value::list();
  const int last = std::min(_frame, player.confirmedFrame + kMostFramesUnderWay);
  while (player.sentFrame < last) frames.add(makeFrame(++player.sentFrame));
  if (!frames.empty()) send(player.rid, kFrame, Value::map({{"frameDatas", frames}}));
}

void BattleRoom::resendFrames(Player& player) {
  player.sentFrame = player.confirmedFrame;
  sendFrames(player);
}

void BattleRoom::end(const std::string& winner, const std::string& reason, const Value& detail) {
  if (_state == State::kOver) return;
  const bool hadGathered = _state != State::kGathering;
  enter(State::kOver);
  const Value result = Value::map({{"winner", winner}, {"reason", reason}, {"detail", detail}});
  trycall([&] { _settings.onEnd(result, hadGathered); });
  tellBoth(kResult, Value::map({{"resultData", result}}));
}
