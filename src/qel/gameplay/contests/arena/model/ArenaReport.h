#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "foundation/Value.h"

enum class ArenaReportType { kMyReport = 1, kBrilliant = 2 };

// One fight on the ladder.
struct ArenaReportRecord {
  struct Side {
    // {`rid`, `nickname`, `level`, `headImg`} and {`hp`, `hpMax`, `combat`}
    Value player, figures;
    int64_t coursesWon, rank, rankRaise;
    bool hasWon;
  };

  explicit ArenaReportRecord(const Value& item)
      : reportId(item["reportId"].asText()),
        recordTime(item["recordTime"].asInt()),
        attacker(readSide(item, "attacker", "atkWinCount", item["attackerResult"] == 1)),
        defender(readSide(item, "defender", "defWinCount", !attacker.hasWon)),
        isRevenged(item["revenged"].isOn()),
        isLiked(item["isLiked"].isOn()),
        likes(item["likes"].asInt()) {}

  std::string reportId;
  int64_t recordTime;
  Side attacker, defender;
  bool isRevenged, isLiked;
  int64_t likes;

 private:
  static Side readSide(const Value& item, const std::string& side, const char* wins, bool hasWon) {
    return {item[side + "RankInfo"],           item[side + "CustomInfo"],        item[wins].asInt(),
            item[side + "RankResult"].asInt(), item[side + "RankRaise"].asInt(), hasWon};
  }
};

// The player's own fights and the brilliant ones, each the newest first.
class ArenaReport {
 public:
  void synchronize(const Value& data) {
    if (data.has("player")) _own = readList(data["player"]);
    if (data.has("global")) _brilliant = readList(data["global"]);
  }
  void updateHearts(const Value& data) {
    for (ArenaReportRecord& record : _brilliant) {
      if (record.reportId != data["reportId"].asText()) continue;
      record.likes = data["likes"].asInt();
      record.isLiked = data["isLiked"].isOn();
    }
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
