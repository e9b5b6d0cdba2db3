#include "qel/rules/BattleVersion.h"

#include <fstream>

#include "foundation/ProgramFolder.h"

namespace {

Value readBattleVersion() {
  std::ifstream file(findProgramData("battle.version"));
  std::string digest;
  int64_t changedAt = 0;
  return file >> digest >> changedAt ? Value::map({{"digest", digest}, {"changedAt", changedAt}}) : Value();
}

// Read when the program starts, since a build that runs meanwhile replaces the file.
const Value kOwnBattleVersion = readBattleVersion();

}  // namespace

const Value& BattleVersion::getOwn() { return kOwnBattleVersion; }

BattleVersion::Age BattleVersion::judge(const Value& other) {
  const Value& own = getOwn();
  if (!own || other["digest"] == own["digest"]) return Age::kSame;
  const int64_t theirs = other["changedAt"].asInt(), ours = own["changedAt"].asInt();
  return theirs == ours ? Age::kUnclear : theirs < ours ? Age::kOlder : Age::kNewer;
}
