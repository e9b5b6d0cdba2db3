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

struct BattleServer::Visitor : Object {
  Ref<MessagePipe> pipe;
  std::string rid;  // empty before the login
};

BattleServer::BattleServer(Login isAllowed, TeamMaker makeTeam)
    : _isAllowed(std::move(isAllowed)), _makeTeam(std::move(makeTeam)) {}
BattleServer::~BattleServer() { stop(); }

void BattleServer::listen(int port, bool isPublic) {
  _listener =
      make<MessageListener>(port, isPublic, [this](const Ref<MessageConnection>& connection) { accept(connection); });
}

void BattleServer::stop() {
  _listener = nullptr;
  for (const Ref<Visitor>& visitor : std::exchange(_visitors, {})) visitor->pipe->close();
  _rooms.clear();
}

// ---- rooms

std::string BattleServer::openRoom(BattleRoom::Settings settings) {
  settings.roomId = randomToken().substr(0, 12);
  if (!settings.logicSeed) settings.logicSeed = Random::shared().random(1, INT32_MAX);
  // A player fights one battle at a time.
  std::erase_if(_rooms, [&](const Ref<BattleRoom>& room) {
    return std::ranges::any_of(settings.rids, [&](const std::string& rid) { return room->hasPlayer(rid); });
  });
  _rooms.push_back(make<BattleRoom>(
      settings, [this](const std::string& rid, int kind, const Value& data) { push(rid, kind, data); },
      Clock::nowMs()));
  for (const Ref<Visitor>& visitor : _visitors) _rooms.back()->setOnline(visitor->rid, true, Clock::nowMs());
  return settings.roomId;
}

BattleRoom* BattleServer::findRoom(const std::string& roomId) const {
  for (const Ref<BattleRoom>& room : _rooms)
    if (room->getSettings().roomId == roomId) return room.get();
  return nullptr;
}

BattleRoom* BattleServer::findRoomOf(const std::string& rid) const {
  for (const Ref<BattleRoom>& room : _rooms)
    if (room->hasPlayer(rid)) return room.get();
  return nullptr;
}

void BattleServer::update() {
  const std::vector<Ref<BattleRoom>> rooms = _rooms;
  for (const Ref<BattleRoom>& room : rooms) trycall([&] { room->update(Clock::nowMs()); });
  std::erase_if(_rooms, [](const Ref<BattleRoom>& room) { return room->isOver(); });
}

// ---- connections

void BattleServer::accept(const Ref<MessagePipe>& pipe) {
  auto visitor = make<Visitor>();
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
  if (BattleRoom* room = findRoomOf(gone->rid)) room->setOnline(gone->rid, false, Clock::nowMs());
}

void BattleServer::push(const std::string& rid, int kind, const Value& data) {
  for (const Ref<Visitor>& visitor : _visitors)
    if (visitor->rid == rid) return visitor->pipe->send(writeJson(Value::map({{"push", kind}, {"data", data}})));
}

void BattleServer::handle(Visitor& visitor, std::string_view text) {
  const Ref<Visitor> keep(&visitor);
  const Value question = parseJson(text);
  const int operation = question["op"].asInt32();
  const std::string rid = question["rid"].asText();
  int code = GS_SUCCESS;
  if (operation == ServerProtocol::kLogin) code = login(visitor, rid, question["params"]["token"].asText());
  // Nobody speaks in another one's name.
  else if (visitor.rid.empty() || (operation != ServerProtocol::kHeartbeat && rid != visitor.rid))
    code = GS_NOT_ALLOWED;
  else if (operation != ServerProtocol::kHeartbeat)
    code = answer(rid, operation, question["params"]);
  visitor.pipe->send(writeJson(Value::map({{"seq", question["seq"]}, {"resCode", code}})));
  // After the answer, so that the game is ready for what it missed.
  if (operation == ServerProtocol::kLogin && code == GS_SUCCESS)
    if (BattleRoom* room = findRoomOf(rid)) room->setOnline(rid, true, Clock::nowMs());
}

int BattleServer::login(Visitor& visitor, const std::string& rid, const std::string& token) {
  if (rid.empty() || !_isAllowed(rid, token)) return GS_NOT_ALLOWED;
  // The newest connection counts.
  for (const Ref<Visitor>& other : std::vector(_visitors))
    if (other != &visitor && other->rid == rid) leave(other.get());
  visitor.rid = rid;
  return GS_SUCCESS;
}

int BattleServer::answer(const std::string& rid, int operation, const Value& params) {
  int code = GS_SERVER_ERROR;
  trycall([&] {
    try {
      if (operation != BattleServerProtocol::kJoin) {
        BattleRoom* room = findRoomOf(rid);
        code = room ? room->handle(rid, operation, params) : GS_NOT_ALLOWED;
        return;
      }
      BattleRoom* room = findRoom(params["roomId"].asText());
      code = room && room->hasPlayer(rid) ? room->join(rid, _makeTeam(rid, params["team"])) : GS_NOT_ALLOWED;
    } catch (const Refusal& refusal) {
      code = refusal.code;
    }
  });
  return code;
}
