#pragma once

#include "qel/rules/arena/ArenaRecords.h"
#include "server/core/Record.h"

// Fights in the arena, and the lists of their reports.
namespace ArenaFights {

// The list of fights that have changed one of the first ten ranks. It begins with some that were staged for show. Every
// other list belongs to a person, and is named by their id.
inline constexpr const char* kBrilliant = "brilliant";

struct Outcome {
  std::string reportId;
  bool hasWon;
};
// Fights all battles of a match. If the attacker wins and has the worse rank, the two change places.
Outcome fight(Record& attacker, Record& defender);
// Called when the attacker has had the time to watch the match. Puts the report into the defender's list, and if the
// match is brilliant, into `kBrilliant`, too. Tells the defender of a defeat.
void tell(GameServer& server, const Value& news);
// Fights a match for show, as if it had been some hours ago. No rank changes, and the report goes into `list` only. If
// the attacker wins, the report says that they have risen by `raise` places.
void stage(const Record& attacker, const Record& defender, const std::string& list, int64_t hoursAgo,
           int64_t raise = 0);

bool isListed(GameServer& server, const std::string& list, const std::string& reportId);
// Returns the record of a report: {likes: rid to true, revenged, lists: how many lists hold the report}.
Ref<Record> getMarks(GameServer& server, const std::string& reportId);
ArenaReportMarks readMarks(const Record& reader, const std::string& reportId);
// Returns an `ArenaFightRecord` with the report's id, time and marks.
Value describeReport(const Record& reader, const std::string& reportId);
Value describeList(const Record& reader, const std::string& list);

}  // namespace ArenaFights
