#include "server/battle/BattleServer.h"

#include <algorithm>

#include "foundation/Clock.h"
#include "foundation/Digest.h"
#include "foundation/ErrorTrap.h"
#include "foundation/Json.h"
#include "foundation/Random.h"
#include "qel/rules/BattleServerProtocol.h"
#include "qel/rules/ServerProtocol.h"
#include "server/core/Call.h"
#include "server/core/Question.h"

namespace {

// A game sends a heartbeat every second.
constexpr int64_t kLongestVisitorSilenceMs = 8000;
// Longer than a game tries to reconnect.
constexpr int64_t kResultKeptMs = 60000;

}  // namespace

struct BattleServer::Visitor : Object {
  int64_t heardAtMs = 0;
  Ref<MessagePipe> pipe;
  std::string rid;  // empty before the login
};

BattleServer::BattleServer(Login isAllowed, TeamMaker makeTeam)
    : _clockMs(Clock::nowMs()),
      _nowMs(Clock::awakeMs()),
      _isAllowed(std::move(isAllowed)),
      _makeTeam(std::move(makeTeam)) {}
BattleServer::~BattleServer() { stop(); }

void BattleServer::listen(int port, bool isPublic) {
  _listener =
      make<MessageListener>(port, isPublic, [this](const Ref<MessageConnection>& connection) { accept(connection); });
}

void BattleServer::stop() {
  _listener = nullptr;
  for (const Ref<Visitor>& visitor : std::exchange(_visitors, {})) visitor->pipe->close();
  _rooms.clear();
  _lastResults.clear();
}

// ---- rooms

std::string BattleServer::open(const Ref<RealTimeRoom>& room, const std::vector<std::string>& rids) {
  for (const std::string& rid : rids) {
    if (RealTimeRoom* former = findRoomOf(rid)) former->letGo(rid);
    _lastResults.erase(rid);
  }
  room->_id = randomToken().substr(0, 12);
  room->_send = [this](const std::string& rid, int kind, const Value& data) { push(rid, kind, data); };
  _rooms.push_back(room);
  for (const Ref<Visitor>& visitor : _visitors)
    if (room->hasPlayer(visitor->rid)) room->setOnline(visitor->rid, true, _nowMs);
  return room->getId();
}

std::string BattleServer::openRoom(BattleRoom::Settings settings) {
  if (!settings.logicSeed) settings.logicSeed = Random::shared().random(1, INT32_MAX);
  return open(make<BattleRoom>(settings, _nowMs), settings.rids);
}

RealTimeRoom* BattleServer::findRoom(const std::string& roomId) const {
  for (const Ref<RealTimeRoom>& room : _rooms)
    if (!room->isOver() && room->getId() == roomId) return room.get();
  return nullptr;
}

RealTimeRoom* BattleServer::findRoomOf(const std::string& rid) const {
  for (const Ref<RealTimeRoom>& room : _rooms)
    if (!room->isOver() && room->hasPlayer(rid)) return room.get();
  return nullptr;
}

void BattleServer::letGo(const std::string& rid) {
  // If the server has slept for long, this ends all battles without a winner. Otherwise the player would lose by
  // leaving one that the sleep has broken off.
  keepTime();
  if (BattleRoom* battle = findBattleOf(rid)) battle->letGo(rid);
}

void BattleServer::keepTime() {
  const int64_t passed = Clock::nowMs() - _clockMs;
  _clockMs += passed;
  _nowMs = Clock::awakeMs();
  if (passed < RealTimeRoom::kLongestAbsenceMs) return;
  for (const Ref<RealTimeRoom>& room : std::vector(_rooms)) trycall([&] { room->breakOff(); });
}

void BattleServer::update() {
  keepTime();
  const std::vector<Ref<RealTimeRoom>> rooms = _rooms;
  for (const Ref<RealTimeRoom>& room : rooms) trycall([&] { room->update(_nowMs); });
  std::erase_if(_rooms, [](const Ref<RealTimeRoom>& room) { return room->isOver(); });
  std::erase_if(_lastResults, [this](const auto& one) { return _nowMs - one.second.atMs > kResultKeptMs; });
  for (const Ref<Visitor>& visitor : std::vector(_visitors))
    if (_nowMs - visitor->heardAtMs > kLongestVisitorSilenceMs) leave(visitor.get());
}

// ---- connections

void BattleServer::accept(const Ref<MessagePipe>& pipe) {
  auto visitor = make<Visitor>();
  visitor->heardAtMs = _nowMs;
  visitor->pipe = pipe;
  Visitor* raw = visitor.get();
  pipe->onMessage = [this, raw](std::string_view text) { handle(*raw, text); };
  pipe->onClosed = [this, raw](const std::string&) { leave(raw); };
  _visitors.push_back(visitor);
}

void BattleServer::leave(Visitor* visitor) {
  auto found = std::ranges::find_if(_visitors, [&](const auto& one) { return one == visitor; });
  if (found == _visitors.end()) return;
  const Ref<Visitor> gone = *found;
  _visitors.erase(found);
  gone->pipe->close();
  if (RealTimeRoom* room = findRoomOf(gone->rid)) room->setOnline(gone->rid, false, _nowMs);
}

void BattleServer::push(const std::string& rid, int kind, const Value& data) {
  if (kind == BattleServerProtocol::kResult) _lastResults[rid] = {data, _nowMs};
  for (const Ref<Visitor>& visitor : _visitors)
    if (visitor->rid == rid) return visitor->pipe->send(writeJson(Value::map({{"push", kind}, {"data", data}})));
}

void BattleServer::handle(Visitor& visitor, std::string_view text) {
  const Ref<Visitor> keep(&visitor);
  const Value question = readQuestion(text);
  const int operation = question["op"].asInt32();
  const std::string rid = question["rid"].asText();
  // A visitor who hasn't logged in is cut off after a while, whatever they send.
  if (!visitor.rid.empty()) visitor.heardAtMs = _nowMs;
  RealTimeRoom::Answer reply;
  if (operation == ServerProtocol::kLogin) reply = login(visitor, rid, question["params"]["token"].asText());
  // No visitor may speak for another player.
  else if (visitor.rid.empty() || (operation != ServerProtocol::kHeartbeat && rid != visitor.rid))
    reply = GS_NOT_ALLOWED;
  else if (operation != ServerProtocol::kHeartbeat)
    reply = answer(rid, operation, question["params"]);
  Value message = Value::map({{"seq", question["seq"]}, {"resCode", reply.resCode}});
  if (reply.data) message.set("data", reply.data);
  visitor.pipe->send(writeJson(message));
  // This goes out after the answer, so that the game is ready for what it has missed.
  if (operation == ServerProtocol::kLogin && reply.resCode == GS_SUCCESS)
    welcome(rid, question["params"]["isResuming"].isOn());
}

void BattleServer::welcome(const std::string& rid, bool isResuming) {
  if (RealTimeRoom* room = findRoomOf(rid)) return room->setOnline(rid, true, _nowMs);
  if (!isResuming) return;
  // The player's room has ended meanwhile, or was lost when the server stopped.
  const auto last = _lastResults.find(rid);
  const Value lost = Value::map({{"resultData", Value::map({{"reason", "disconnect"}})}});
  push(rid, BattleServerProtocol::kResult, last == _lastResults.end() ? lost : Value(last->second.data));
}

int BattleServer::login(Visitor& visitor, const std::string& rid, const std::string& token) {
  // A connection belongs to one player, who logs in once.
  if (!visitor.rid.empty() || rid.empty() || !_isAllowed(rid, token)) return GS_NOT_ALLOWED;
  // If a player has several connections, the newest one counts.
  for (const Ref<Visitor>& other : std::vector(_visitors))
    if (other != &visitor && other->rid == rid) leave(other.get());
  visitor.rid = rid;
  visitor.heardAtMs = _nowMs;
  visitor.pipe->trust();
  return GS_SUCCESS;
}

RealTimeRoom::Answer BattleServer::answer(const std::string& rid, int operation, const Value& params) {
  RealTimeRoom::Answer reply = GS_SERVER_ERROR;
  trycall([&] {
    try {
      RealTimeRoom* room = findRoomOf(rid);
      if (operation == BattleServerProtocol::kJoin)
        reply = join(rid, params);
      else
        reply = room ? room->handle(rid, operation, params) : GS_NOT_ALLOWED;
    } catch (const Refusal& refusal) {
      reply = refusal.code;
    }
  });
  return reply;
}

int BattleServer::join(const std::string& rid, const Value& params) {
  BattleRoom* room = findBattle(params["roomId"].asText());
  if (!room || !room->hasPlayer(rid)) return GS_NOT_ALLOWED;
  return room->join(rid, room->takesTeamsFromGames() ? _makeTeam(rid, params["team"]) : Value());
}
