#include "server/battle/VersionNotes.h"

#include "foundation/Log.h"
#include "qel/rules/BattleVersion.h"
#include "qel/rules/StringChecker.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/world/Calendar.h"

namespace {

const char* describeGap(BattleVersion::Age game) {
  switch (game) {
    case BattleVersion::Age::kSame: break;
    case BattleVersion::Age::kOlder:
      return "is older than this server. Whoever plays it should get the newest version (git pull) and start it again";
    case BattleVersion::Age::kNewer:
      return "is newer than this server. Get the newest version (git pull) and start the server again";
    case BattleVersion::Age::kUnclear:
      return "is of another version than this server. Both need the newest one (git pull) and a new start";
  }
  return "";
}

// Returns true once a day for each account and each kind of difference, so that repeated logins don't fill the log.
bool isNewsToHost(GameServer& server, const std::string& uid, BattleVersion::Age game) {
  const Ref<Record> told = server.getStore().findOrMake("versionTold", uid);
  const std::string key = std::to_string(static_cast<int>(game));
  const int64_t today = Calendar::now(server, "Day").run;
  if ((*told)[key] == today) return false;
  told->set(key, today);
  return true;
}

// A game from before versions were compared has no text for this, so it gets this one, in English.
constexpr const char* kOutdated =
    "Your game is older than this server. Close it, get the newest version (git pull) and start it again. Until then "
    "fights may go otherwise on the server, and what you win may not count.";

}  // namespace

void VersionNotes::exchange(const WebCall& call, Value& answer) {
  answer.set("battleVersion", BattleVersion::getOwn());
  const Value& game = call["battleVersion"];
  const BattleVersion::Age age = BattleVersion::judge(game);
  if (age == BattleVersion::Age::kSame) return;
  if (isNewsToHost(call.server, answer["uid"].asText(), age))
    logWarning("the game of \"{}\" {}: until then its fights may go otherwise here, and not count",
               StringChecker::toOneLine(call["sdk_id"].asText()), describeGap(age));
  if (game) return;
  Value& announcement = answer.edit("announce");
  announcement.set("content", StringFormat("{}\n\n{}", kOutdated, announcement["content"].text()));
}
