#pragma once

#include "qel/rules/arena/ArenaRecords.h"
#include "server/core/Record.h"

// Fights on the ladder, and the lists of their reports.
namespace ArenaFights {

// The list of fights that moved one of the first ten; every other list is a person's, under his rid.
inline constexpr const char* kBrilliant = "brilliant";

// Fights all courses; a winner of worse rank takes the loser's. Gives the report's id, and `hasWon`.
struct Outcome {
  std::string reportId;
  bool hasWon;
};
Outcome fight(Record& attacker, Record& defender);
// Lists it for the defender, and for all if it is brilliant, once the attacker has seen it.
void tell(GameServer& server, const Value& news);
// The same for show, as if it had been some hours ago: it moves nobody and goes into that list only. The report says
// that a winner rose by `raise`.
void stage(const Record& attacker, const Record& defender, const std::string& list, int64_t hoursAgo,
           int64_t raise = 0);

bool isListed(GameServer& server, const std::string& list, const std::string& reportId);
// {`likes`: rid to true, `revenged`}
Ref<Record> getMarks(GameServer& server, const std::string& reportId);
ArenaReportMarks readMarks(const Record& reader, const std::string& reportId);
// An `ArenaFightRecord` with its id, time and marks.
Value describeReport(const Record& reader, const std::string& reportId);
Value describeList(const Record& reader, const std::string& list);

}  // namespace ArenaFights
