#include "qel/base/server/ServerVersion.h"

#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/BattleVersion.h"

namespace {

auto gServersAge = BattleVersion::Age::kSame;

}  // namespace

void ServerVersion::note(const Value& battleVersion) { gServersAge = BattleVersion::judge(battleVersion); }

std::string ServerVersion::explain() {
  switch (gServersAge) {
    case BattleVersion::Age::kSame: return "";
    case BattleVersion::Age::kOlder: return Strings::get("Version_ServerOlder");
    case BattleVersion::Age::kNewer: return Strings::get("Version_GameOlder");
    case BattleVersion::Age::kUnclear: return Strings::get("Version_Unclear");
  }
  return "";
}

Value ServerVersion::announce(Value login) {
  note(login["battleVersion"]);
  if (const std::string gap = explain(); !gap.empty()) {
    const std::string news = login["announce"]["content"].asText();
    const std::string words = Phrases::join(gap, Strings::get("Version_UntilThen"));
    login.edit("announce").set("content", news.empty() ? words : words + "\n\n" + news);
  }
  return login;
}
