#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "qel/rules/arena/ArenaRecords.h"

enum class ArenaReportType { kMyReport = 1, kBrilliant = 2 };

// The report of a match in the arena.
struct ArenaReportRecord : ArenaFightRecord {
  explicit ArenaReportRecord(const Value& report)
      : ArenaFightRecord(fromValue(report)),
        reportId(report["reportId"].asText()),
        recordTime(report["recordTime"].asInt()),
        marks(ArenaReportMarks::fromValue(report)) {}

  std::string reportId;
  int64_t recordTime;
  ArenaReportMarks marks;
};

// The reports of the player's own matches, and of the brilliant ones, in which any player has won a top rank. The
// newest come first.
class ArenaReport {
 public:
  void synchronize(const Value& data) {
    if (data.has("player")) _own = readList(data["player"]);
    if (data.has("global")) _brilliant = readList(data["global"]);
  }
  void updateHearts(const Value& data) {
    for (ArenaReportRecord& record : _brilliant)
      if (record.reportId == data["reportId"].asText()) record.marks = ArenaReportMarks::fromValue(data);
  }
  const std::vector<ArenaReportRecord>& getList(ArenaReportType type) const {
    return type == ArenaReportType::kMyReport ? _own : _brilliant;
  }

 private:
  static std::vector<ArenaReportRecord> readList(const Value& items) {
    std::vector<ArenaReportRecord> records(items.items().rbegin(), items.items().rend());
    std::ranges::stable_sort(records, std::greater(), &ArenaReportRecord::recordTime);
    return records;
  }

  std::vector<ArenaReportRecord> _own, _brilliant;
};
