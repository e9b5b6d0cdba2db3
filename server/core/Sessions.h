#pragma once

#include <map>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/net/MessageConnection.h"
#include "foundation/Clock.h"
#include "server/core/Store.h"

struct Visitor;

// What a push says.
enum class PushKind {
  kNews,    // something has happened; the same once more says nothing new
  kLatest,  // how something stands: only the last one counts
  kResult,  // each is waited for
};

struct SentPush {
  PushKind kind;
  Value message;
  // Reckons in those before it that it made needless.
  int64_t enoughUntilMs = 0;
};

// What an account does since its last login, over all reconnects.
struct Session : Object {
  std::string uid, id;
  // Answers may hold secrets, so the file has them sealed with this, of which it only knows a digest.
  std::string token;
  // The player, once he is in the game.
  std::string rid;
  // Of the answers in the database: their lengths, by number.
  std::map<int64_t, size_t> answers;
  // The latest by their numbers, should his game have missed them.
  std::map<int64_t, SentPush> pushes;
  Visitor* visitor = nullptr;
  int64_t leftAtMs = 0;
  bool hasUnlockedConsole = false;

  void breakOff();
  // Also while he is cut off and his game still tries to come back.
  bool hears() const;
};

// One connection to the game's port. It has a session once it has logged in.
struct Visitor : Object {
  Ref<MessageConnection> connection;
  Ref<Session> session;
  int64_t heardAtMs = Clock::awakeMs();
  int wrongKeys = 0;
};

// Who is logged in, and who may still come back: then he gets the answers and pushes that he has missed. All of it
// outlives the server, but for plain pushes.
class Sessions {
 public:
  explicit Sessions(Store& store);

  // A login's two steps. The first is part of a transaction and only writes; nothing when somebody else has logged in
  // with the account since. The second comes when all is saved.
  Ref<Session> begin(const std::string& uid, const std::string& id);
  Ref<Session> resume(const std::string& uid, const std::string& id);
  void admit(const Ref<Session>& session);
  // He plays as that player from now on, whose data he has just got.
  void enter(Session& session, const std::string& rid);

  Session* findByAccount(const std::string& uid) const;
  // Nothing unless he is in the game or may still come back.
  Session* findByPlayer(const std::string& rid) const;
  const std::unordered_map<std::string, Session*>& getAllByPlayer() const { return _byPlayer; }
  void forgetAbsentOnes();
  void clear();

  // One of `Session::answers`; nothing when his key doesn't open it.
  std::optional<std::string> findAnswer(const Session& session, int64_t seq);
  // The first writes it within a save, the second remembers it after that.
  size_t writeAnswer(const Session& session, int64_t seq, const std::string& answer);
  static void noteAnswer(Session& session, int64_t seq, size_t length);
  void dropAnswers(const std::string& uid);

  // A later push that tells all that the earlier one does.
  static bool isNeedlessAfter(const SentPush& push, PushKind nextKind, const Value& next);
  // He has just heard a few that this one makes needless: it can wait a moment, and perhaps be needless itself.
  static bool mayWait(const Session& session, PushKind kind, const Value& push);
  static void keepPush(Session& session, PushKind kind, const Value& push);
  // Also for a server that was started anew; part of a transaction.
  void keepPushInFile(const std::string& rid, PushKind kind, const Value& push);
  // Those after the last one that his game has heard.
  std::map<int64_t, SentPush> findMissedPushes(const Session& session, int64_t heard);

 private:
  Store& _store;
  Statement _findAnswer, _saveAnswer, _dropAnswers;
  std::unordered_map<std::string, Ref<Session>> _byAccount;
  std::unordered_map<std::string, Session*> _byPlayer;
};
