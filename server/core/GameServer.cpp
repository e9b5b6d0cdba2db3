#include "server/core/GameServer.h"

#include <algorithm>
#include <deque>
#include <map>

#include "database/DataReader.h"
#include "foundation/Cipher.h"
#include "foundation/Clock.h"
#include "foundation/Digest.h"
#include "foundation/ErrorTrap.h"
#include "foundation/Json.h"
#include "foundation/Log.h"
#include "foundation/Split.h"
#include "foundation/TimeUtil.h"
#include "qel/rules/ConsoleProtocol.h"
#include "qel/rules/ServerProtocol.h"
#include "qel/rules/ServerState.h"
#include "server/battle/BattleTeams.h"
#include "server/core/Accounts.h"
#include "server/core/Call.h"
#include "server/core/OperationTable.h"
#include "server/core/Question.h"
#include "server/core/WebFiles.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/player/Players.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kLongestSilenceMs = 60000;
constexpr int64_t kLargestSeq = int64_t{1} << 53;
// More questions than a game can have open at once, and larger answers.
constexpr int64_t kKeptAnswers = 200;
constexpr size_t kKeptAnswerBytes = 4 * 1024 * 1024;
// Sessions of players who have been away for longer than a game tries to come back. Who does so later is told all of
// his anew.
constexpr size_t kKeptSessions = 20;
constexpr int64_t kLongestRepairMs = 60000;
constexpr int kMostRoundsOfChanges = 100;
constexpr const char* kAnswerLabel = "answer";
constexpr size_t kKeptStates = 10, kKeptPushes = 50;

const OperationTable& operationTable() {
  static const OperationTable table(kAllOperations);
  return table;
}

std::vector<std::string> listKeys(const Value& map) {
  std::vector<std::string> keys;
  for (const auto& [key, value] : map.entries()) keys.push_back(key);
  return keys;
}

Value makeAnswer(int64_t seq, int resCode, Value data = {}) {
  Value answer = Value::map({{"seq", seq}, {"resCode", resCode}});
  if (data) answer.set("data", std::move(data));
  return answer;
}

}  // namespace

struct GameServer::Session : Object {
  std::string uid, id;
  // Answers may hold secrets, so the file has them sealed with this, of which it only knows a digest.
  std::string token;
  // The player, once he is in the game.
  std::string rid;
  // Of the answers in the database: their lengths, by number.
  std::map<int64_t, size_t> answers;
  // The latest, should his game have missed them.
  std::deque<Value> pushes;
  Visitor* visitor = nullptr;
  int64_t leftAtMs = 0;
  bool hasUnlockedConsole = false;

  void breakOff() {
    visitor = nullptr;
    leftAtMs = Clock::nowMs();
  }
  // The first answer that stays when one of that length comes.
  int64_t findFirstToKeep(size_t length) const {
    auto first = answers.end();
    for (int64_t count = 1; first != answers.begin() && count < kKeptAnswers; ++count) {
      length += std::prev(first)->second;
      if (length > kKeptAnswerBytes) break;
      --first;
    }
    return first == answers.end() ? INT64_MAX : first->first;
  }
};

struct GameServer::Visitor : Object {
  Ref<MessageConnection> connection;
  Ref<Session> session;
  int64_t heardAtMs = Clock::nowMs();
  int wrongKeys = 0;
};

GameServer::GameServer(GameServerOptions options) : _options(std::move(options)), _store(_options.database, this) {
  // Two handlers for one operation stop the start, not the first request.
  operationTable();
  Topics::checkHooks();
  _clock.load(_store);
  _lastPushNumber = _clock.nowMs();
  Database& database = _store.getDatabase();
  database.execute(
      "create table if not exists answer (uid text, seq integer, text text, primary key (uid, seq)) without rowid");
  _findAnswer = database.prepare("select text from answer where uid = ? and seq = ?");
  _saveAnswer = database.prepare("replace into answer values (?, ?, ?)");
  _dropAnswers = database.prepare("delete from answer where uid = ? and seq < ?");
  _battleServer = make<BattleServer>(
      [this](const std::string& rid, const std::string& token) {
        const std::string uid = Accounts::findByToken(*this, token);
        return !uid.empty() && Accounts::ownsPlayer(uid, rid);
      },
      [this](const std::string& rid, const Value& team) { return BattleTeams::buildFromBattleData(*this, rid, team); });
}

GameServer::~GameServer() { stop(); }

void GameServer::start() {
  if (_listener) return;
  _listener = make<MessageListener>(_options.gamePort, _options.isPublic,
                                    [this](const Ref<MessageConnection>& connection) { accept(connection); });
  _webServer = make<HttpServer>(_options.webPort, _options.isPublic,
                                [this](const HttpServer::Question& question) { return answerWeb(question); });
  _options.gamePort = _listener->getPort();
  _options.webPort = _webServer->getPort();
  _battleServer->listen(_options.battlePort, _options.isPublic);
  _options.battlePort = _battleServer->getPort();
  _scheduler = make<LuaScheduler>();
  _scheduler->schedule([this](ScheduledTask*, double) { _battleServer->update(); });
  _scheduler->schedule([this](ScheduledTask*, double) { tick(); }, 1);
  _scheduler->start();
}

void GameServer::stop() {
  if (!_listener) return;
  _scheduler = nullptr;
  _battleServer->stop();
  _listener = nullptr;
  _webServer = nullptr;
  for (const Ref<Visitor>& visitor : _visitors) visitor->connection->close();
  _visitors.clear();
  _sessionsByPlayer.clear();
  _sessionsByAccount.clear();
  _store.forget();
  _nextSettling = 0;
}

std::string GameServer::getWebUrl() const { return StringFormat("http://{}:{}/", _options.address, _options.webPort); }

bool GameServer::shiftClock(int64_t seconds) {
  catchUp();
  const int code = perform([&] {
    Parameters::require(seconds >= 0, GS_CLOCK_GOES_BACK);
    _clock.shift(_store, seconds);
  });
  return code == GS_SUCCESS;
}

Ref<Record> GameServer::findPlayer(const std::string& rid) {
  const Townsfolk::Townsman* townsman = Townsfolk::find(rid);
  return townsman ? Townsfolk::findOrMake(*this, *townsman) : _store.find("player", rid);
}

bool GameServer::isOnline(const std::string& rid) const {
  auto found = _sessionsByPlayer.find(rid);
  return found != _sessionsByPlayer.end() && found->second->visitor;
}

bool GameServer::hears(const std::string& rid) const {
  auto found = _sessionsByPlayer.find(rid);
  return found != _sessionsByPlayer.end() &&
         (found->second->visitor || Clock::nowMs() - found->second->leftAtMs < kLongestRepairMs);
}

std::vector<std::string> GameServer::getOnlinePlayers() const {
  std::vector<std::string> players;
  for (const auto& [rid, session] : _sessionsByPlayer)
    if (session->visitor) players.push_back(rid);
  std::sort(players.begin(), players.end());
  return players;
}

void GameServer::catchUp() {
  if (_isPerforming) return;
  const int edition = Topics::getEdition();
  if (std::exchange(_settledEdition, edition) != edition || now() >= _nextSettling)
    trycall([this] { _nextSettling = Calendar::settle(*this); });
  Townsfolk::sendDueRequests(*this);
}

void GameServer::tick() {
  catchUp();
  for (const std::string& rid : getOnlinePlayers()) perform([&] { Players::kCatchUp.runAll(*findPlayer(rid)); });
  for (const Operations* topic : Topics::getAll())
    for (Operations::TickHandler handler : topic->tickHandlers) perform([&] { handler(*this); });
  sendPushes();
  forgetSessions();
  // Whoever may still reconnect keeps the changes that he hasn't been told.
  for (const auto& [rid, session] : _sessionsByPlayer) findPlayer(rid);
  _store.letIdleOnesGo();
  std::vector<Ref<Visitor>> visitors = _visitors;
  for (const Ref<Visitor>& visitor : visitors)
    if (Clock::nowMs() - visitor->heardAtMs > kLongestSilenceMs) leave(visitor.get());
}

// ---- Connections and sessions

void GameServer::accept(const Ref<MessageConnection>& connection) {
  auto visitor = make<Visitor>();
  visitor->connection = connection;
  Visitor* raw = visitor.get();
  connection->onMessage = [this, raw](std::string_view message) { handle(*raw, message); };
  connection->onClosed = [this, raw](const std::string&) { leave(raw); };
  _visitors.push_back(visitor);
}

void GameServer::leave(Visitor* visitor) {
  auto found = std::find_if(_visitors.begin(), _visitors.end(), [&](const auto& v) { return v == visitor; });
  if (found == _visitors.end()) return;
  Ref<Visitor> gone = *found;
  _visitors.erase(found);
  gone->connection->close();
  if (gone->session && gone->session->visitor == visitor) gone->session->breakOff();
}

void GameServer::send(Visitor& visitor, std::string_view message) {
  if (!_isLosingAnswers) visitor.connection->send(message);
}
void GameServer::send(Visitor& visitor, const Value& message) { send(visitor, std::string_view(writeJson(message))); }

void GameServer::login(Visitor& visitor, const Value& params) {
  std::string uid = Accounts::findByToken(*this, params["token"].asText());
  std::string id = params["session"].asText();
  // A connection serves one session; the one before must not keep pointing at it.
  if (const Ref<Session> before = std::exchange(visitor.session, nullptr)) before->breakOff();
  Ref<Session> session;
  const int code = perform([&] {
    if (!uid.empty() && !id.empty() && id.size() < 100)
      session = params["resume"].isOn() ? resumeSession(uid, id) : beginSession(uid, id);
    Parameters::require(!session.empty(), GS_NOT_ALLOWED);
  });
  if (code != GS_SUCCESS) return send(visitor, makeAnswer(ServerProtocol::kLoginSeq, code));
  // The newest connection counts.
  if (session->visitor && session->visitor != &visitor) leave(session->visitor);
  session->visitor = &visitor;
  session->token = params["token"].asText();
  visitor.session = session;
  visitor.heardAtMs = Clock::nowMs();
  visitor.connection->trust();
  const Value clock = Value::map({{"time", nowMs()}, {"utcOffset", TimeUtil::getServerOffset()}});
  send(visitor, makeAnswer(ServerProtocol::kLoginSeq, GS_SUCCESS, clock));
  repeatPushes(*session, params["stateId"].asInt());
}

Ref<GameServer::Session> GameServer::beginSession(const std::string& uid, const std::string& id) {
  Ref<Record> kept = _store.findOrMake("session", uid);
  kept->set("id", id);
  kept->erase("rid");
  save([&] { _dropAnswers.bind(1, uid).bind(2, INT64_MAX).run(); });
  if (auto old = _sessionsByAccount.find(uid); old != _sessionsByAccount.end()) {
    _sessionsByPlayer.erase(old->second->rid);
    if (old->second->visitor) leave(old->second->visitor);
  }
  auto session = make<Session>();
  session->uid = uid;
  session->id = id;
  return _sessionsByAccount[uid] = session;
}

// Nothing when somebody else has logged in with the account meanwhile.
Ref<GameServer::Session> GameServer::resumeSession(const std::string& uid, const std::string& id) {
  if (auto found = _sessionsByAccount.find(uid); found != _sessionsByAccount.end())
    return found->second->id == id ? found->second : Ref<Session>();
  // This server was started anew.
  Ref<Record> kept = _store.find("session", uid);
  if (!kept || (*kept)["id"].asText() != id) return {};
  // He is in already, so it may be full.
  const int closed = Accounts::checkServerOf((*kept)["rid"].asText());
  Parameters::require(closed != kServerInMaintenance, closed);
  auto session = make<Session>();
  session->uid = uid;
  session->id = id;
  session->rid = (*kept)["rid"].asText();
  Statement answers = _store.getDatabase().prepare("select seq, length(text) from answer where uid = ?");
  for (answers.bind(1, uid); answers.next();)
    session->answers[answers.integer(0)] = static_cast<size_t>(answers.integer(1));
  _sessionsByAccount[uid] = session;
  if (Ref<Record> player = findPlayer(session->rid)) {
    _sessionsByPlayer[session->rid] = session.get();
    // Changes that were still to be told went with the old server.
    player->tellAll();
  }
  return session;
}

void GameServer::forgetSessions() {
  std::vector<Ref<Session>> absent;
  for (const auto& [uid, session] : _sessionsByAccount)
    if (!session->visitor && Clock::nowMs() - session->leftAtMs > kLongestRepairMs) absent.push_back(session);
  if (absent.size() <= kKeptSessions) return;
  std::ranges::nth_element(absent, absent.begin() + kKeptSessions, std::greater(), &Session::leftAtMs);
  for (size_t i = kKeptSessions; i < absent.size(); ++i) {
    _sessionsByPlayer.erase(absent[i]->rid);
    _sessionsByAccount.erase(absent[i]->uid);
  }
}

// The wire is plain text, so the key counts only where it never leaves the machine.
void GameServer::unlockConsole(Visitor& visitor, int64_t seq, std::string_view key) {
  constexpr int kMostWrongKeys = 3;
  const bool isRight = visitor.session && visitor.connection->isFromThisMachine() && !_options.consoleKey.empty() &&
                       isSameSecret(key, _options.consoleKey);
  if (isRight) visitor.session->hasUnlockedConsole = true;
  send(visitor, makeAnswer(seq, isRight ? GS_SUCCESS : GS_NOT_ALLOWED));
  if (!isRight && ++visitor.wrongKeys == kMostWrongKeys) leave(&visitor);
}

bool GameServer::holdsConsoleRight(const std::string& rid) const {
  const auto found = _sessionsByPlayer.find(rid);
  if (found == _sessionsByPlayer.end()) return false;
  const Session& session = *found->second;
  return session.hasUnlockedConsole && session.visitor && session.visitor->connection->isFromThisMachine();
}

// ---- Requests

void GameServer::handle(Visitor& visitor, std::string_view message) {
  Ref<Visitor> keep(&visitor);
  // Until he logs in, his time runs.
  if (visitor.session) visitor.heardAtMs = Clock::nowMs();
  const Value question = readQuestion(message);
  int64_t seq = question["seq"].asInt();
  int operation = question["op"].asInt32();
  if (!question["op"].isNumber() || !question["seq"].isNumber())
    return send(visitor, makeAnswer(seq, GS_WRONG_PARAMETERS));
  if (operation == ServerProtocol::kLogin) return login(visitor, question["params"]);
  if (operation == ServerProtocol::kHeartbeat)
    return send(visitor, makeAnswer(seq, GS_SUCCESS, Value::map({{"time", nowMs()}})));
  if (seq <= 0 || seq > kLargestSeq) return send(visitor, makeAnswer(seq, GS_WRONG_PARAMETERS));
  if (operation == ConsoleProtocol::kUnlock) return unlockConsole(visitor, seq, question["params"]["key"].text());
  _observer(question);
  answerRequest(visitor, operation, seq, question["params"]);
}

void GameServer::answerRequest(Visitor& visitor, int operation, int64_t seq, const Value& params) {
  if (!visitor.session) return send(visitor, makeAnswer(seq, GS_NOT_ALLOWED));
  Ref<Session> session = visitor.session;
  if (session->answers.contains(seq) && _findAnswer.bind(1, session->uid).bind(2, seq).next()) {
    const auto answer = unsealText(base64Decode(_findAnswer.text(0)), session->token, kAnswerLabel);
    _findAnswer.reset();
    return answer ? send(visitor, std::string_view(*answer)) : send(visitor, makeAnswer(seq, GS_NOT_ALLOWED));
  }
  send(visitor, std::string_view(answerOnce(*session, operation, seq, params)));
  sendPushes();
}

int GameServer::perform(const Callback<void()>& work) {
  if (_isPerforming) return work(), GS_SUCCESS;
  // A refusal undoes this work alone, not what was changed before it.
  if (_store.hasChanges()) performOnce({});
  return performOnce(work);
}

int GameServer::performAt(int64_t time, const Callback<void()>& work) {
  _settlingAt = time;
  const int code = perform(work);
  _settlingAt.reset();
  return code;
}

int GameServer::performOnce(const Callback<void()>& work) {
  int code = GS_SERVER_ERROR;
  const WorldClock clockBefore = _clock;
  const size_t pushesBefore = _pushes.size();
  _refusalData = {};
  _isPerforming = true;
  trycall([&] {
    try {
      work();
      followAllChanges();
      if (_store.hasChanges()) save();
      code = GS_SUCCESS;
    } catch (const Refusal& refusal) {
      code = refusal.code;
      _refusalData = refusal.data;
    }
  });
  _isPerforming = false;
  if (code != GS_SUCCESS) {
    _store.undoChanges();
    _pushes.resize(pushesBefore);
    _clock = clockBefore;
  }
  return code;
}

void GameServer::save(const Callback<void()>& more) {
  _clock.keep(_store);
  _store.save(more);
}

void GameServer::followChanges(Record& player) {
  for (int round = 0;; ++round) {
    const std::vector<std::string> keys = player.takeFreshKeys();
    if (keys.empty()) return;
    if (round == kMostRoundsOfChanges)
      throw std::logic_error(StringFormat("what follows from a change of \"{}\" changes it again and again", keys[0]));
    Players::follow(player, keys);
  }
}

// What follows for one player may change others.
void GameServer::followAllChanges() {
  const std::vector<Ref<Record>>& changed = _store.getChanged();
  for (int round = 0; std::ranges::any_of(changed, [](const auto& record) { return record->hasFreshKeys(); });
       ++round) {
    if (round == kMostRoundsOfChanges) throw std::logic_error("players change each other again and again");
    for (size_t i = 0; i < changed.size(); ++i) followChanges(*changed[i]);
  }
}

// What the request changed and its answer are saved together, so that it can be repeated but never
// done twice.
std::string GameServer::answerOnce(Session& session, int operation, int64_t seq, const Value& params) {
  catchUp();
  const int64_t lastPush = _lastPushNumber;
  std::string text;
  int code = perform([&] {
    Value answer = makeAnswer(seq, GS_SUCCESS, run(session, operation, params)).set("stateId", lastPush);
    Ref<Record> player = findPlayer(session.rid);
    Value changes = player ? player->takeChanges() : Value();
    for (const auto& [key, value] : changes.entries()) answer.set(key, value);
    text = writeJson(answer);
    if (!_store.hasChanges()) return;
    const std::string sealed = base64Encode(sealText(text, session.token, kAnswerLabel));
    const int64_t firstToKeep = session.findFirstToKeep(sealed.size());
    save([&] {
      _dropAnswers.bind(1, session.uid).bind(2, firstToKeep).run();
      _saveAnswer.bind(1, session.uid).bind(2, seq).bind(3, sealed).run();
    });
    session.answers.erase(session.answers.begin(), session.answers.lower_bound(firstToKeep));
    session.answers[seq] = sealed.size();
  });
  return code == GS_SUCCESS ? text : writeJson(makeAnswer(seq, code, _refusalData));
}

GameServer::Answer GameServer::ask(const std::string& rid, int operation, const Value& params) {
  catchUp();
  const auto session = make<Session>();
  session->rid = rid;
  Value data;
  const int code = perform([&] { data = run(*session, operation, params); });
  sendPushes();
  return {code, code == GS_SUCCESS ? data : _refusalData};
}

Value GameServer::run(Session& session, int operation, const Value& params) {
  if (operation == ServerProtocol::kPlayerData) return enterGame(session, params);
  Ref<Record> player = findPlayer(session.rid);
  Parameters::require(!player.empty(), GS_NOT_ALLOWED);
  Value answer = act(*player, operation, params);
  followAllChanges();
  return answer;
}

Value GameServer::act(Record& player, int operation, const Value& params) {
  const bool isPerson = !Townsfolk::isOne(player.getId());
  if (isPerson) Players::kCatchUp.runAll(player);
  followChanges(player);
  Call call(*this, player, params);
  Value answer = answerCall(call, operation);
  Deeds::note(player, Deeds::kOperation, call.getCheckedCount(), std::to_string(operation));
  for (const Operations* topic : Topics::getAll())
    for (Operations::DoneHandler handler : topic->doneHandlers) handler(call, operation);
  // What the request has spent begins to come back at once.
  if (isPerson) Players::kCatchUp.runAll(player);
  return answer;
}

Value GameServer::answerCall(Call& call, int operation) {
  if (auto own = _ownHandlers.find(operation); own != _ownHandlers.end()) return own->second(call);
  if (const Operations::Entry* entry = operationTable().find(operation)) {
    if (!entry->lock.empty()) Conditions::requireUnlocked(call.player, entry->lock);
    return entry->handler(call);
  }
  // Plain answers are files.
  const Value& file = DataReader::getRecordById("DataFile", "server/answers/" + std::to_string(operation));
  Parameters::require(!file.isNothing(), GS_UNKNOWN_OPERATION);
  return file["Content"];
}

Value GameServer::enterGame(Session& session, const Value& params) {
  std::string rid = Parameters(params).text("rid");
  Parameters::require(Accounts::findByToken(*this, params["token"].asText()) == session.uid, GS_NOT_ALLOWED);
  Parameters::require(Accounts::ownsPlayer(session.uid, rid), GS_NOT_ALLOWED);
  const int closed = Accounts::checkServerOf(rid);
  Parameters::require(closed == GS_SUCCESS, closed);

  Ref<Record> player = findPlayer(rid);
  bool isNew = !player;
  if (isNew) player = Accounts::makePlayer(*this, session.uid, rid);
  _store.findOrMake("session", session.uid)->set("rid", rid);

  Players::kCatchUp.runAll(*player);
  // An older build may have known less of what follows from his data.
  Players::follow(*player, listKeys(player->getData()));
  followChanges(*player);
  Call call(*this, *player, params);
  Value extra = Value::map();
  for (const Operations* topic : Topics::getAll())
    for (Operations::LoginHandler handler : topic->loginHandlers) handler(call, extra);
  followAllChanges();
  _sessionsByPlayer.erase(std::exchange(session.rid, rid));
  _sessionsByPlayer[rid] = &session;
  // The answer holds everything; there is nothing left to tell.
  player->takeChanges();
  _store.findOrMake("state", rid)->clear();
  session.pushes.clear();
  Value data = player->getData();
  if (isNew) data.set("isNew", true);
  return Value::map({{"player", data}, {"extra", extra}});
}

// ---- Pushes

// The time, but each has its own: a game that comes back names the last one that it has heard.
int64_t GameServer::drawPushNumber() { return _lastPushNumber = std::max(_clock.nowMs(), _lastPushNumber + 1); }

void GameServer::push(const std::string& rid, int pushId, Value fields) {
  queuePush(rid, fields.set("push", pushId).set("stateId", drawPushNumber()));
}

void GameServer::pushState(const std::string& rid, int pushId, Value fields) {
  if (Townsfolk::isOne(rid)) return;
  perform([&] {
    const int64_t number = drawPushNumber();
    fields.set("push", pushId).set("stateId", number);
    Record& states = *_store.findOrMake("state", rid);
    const Value kept = states.getData();
    if (kept.size() >= kKeptStates) states.erase({kept.entries().front().key});
    states.set({std::to_string(number)}, fields);
    queuePush(rid, std::move(fields));
  });
  if (!_isPerforming) sendPushes();
}

void GameServer::queuePush(const std::string& rid, Value message) {
  _pushes.push_back({rid, std::move(message)});
  if (!_isPerforming) sendPushes();
}

void GameServer::sendPushes() {
  for (Push& push : std::exchange(_pushes, {})) {
    auto found = _sessionsByPlayer.find(push.rid);
    if (found == _sessionsByPlayer.end()) continue;
    Session& session = *found->second;
    if (session.visitor) send(*session.visitor, push.message);
    if (session.pushes.size() == kKeptPushes) session.pushes.pop_front();
    session.pushes.push_back(std::move(push.message));
  }
}

void GameServer::repeatPushes(Session& session, int64_t heard) {
  const Ref<Record> states = _store.find("state", session.rid);
  const Value kept = states ? states->getData() : Value();
  std::map<int64_t, Value> missed;
  for (const auto& [key, message] : kept.entries()) missed[message["stateId"].asInt()] = message;
  for (const Value& message : session.pushes) missed[message["stateId"].asInt()] = message;
  for (auto next = missed.upper_bound(heard); next != missed.end() && session.visitor; ++next)
    send(*session.visitor, next->second);
}

// ---- Web API

HttpServer::Answer GameServer::answerWeb(const HttpServer::Question& question) {
  if (const auto parts = split(question.path, "/", 3); question.method == "GET" && parts.size() == 3) {
    const auto serve = WebFiles::kGet.find(parts[1]);
    const std::optional<std::string> file = serve ? serve(*this, parts[2]) : std::nullopt;
    return {file ? 200 : 404, file.value_or(""), "text/plain"};
  }
  // "opCode=110001&params={...}", the parameters as they are.
  constexpr std::string_view kOperation = "opCode=", kParams = "&params=";
  size_t paramsAt = question.body.find(kParams);
  if (!question.body.starts_with(kOperation) || paramsAt == question.body.npos) return {400, "", "text/plain"};
  Value operation(std::string_view(question.body).substr(kOperation.size(), paramsAt - kOperation.size()));
  const Value params = readQuestion(std::string_view(question.body).substr(paramsAt + kParams.size()));

  _observer(Value::map({{"op", operation.asInt()}, {"params", params}}));
  Value data;
  int status = perform([&] {
    const Operations::WebEntry* entry = operationTable().findWeb(operation.asInt32());
    Parameters::require(entry != nullptr, GS_UNKNOWN_OPERATION);
    WebCall call(*this, params, question.from);
    data = entry->handler(call);
  });
  return {200, writeJson(Value::map({{"status", status}, {"data", status == GS_SUCCESS ? data : Value()}}))};
}
