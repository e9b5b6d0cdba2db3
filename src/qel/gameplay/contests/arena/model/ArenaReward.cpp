#include "qel/gameplay/contests/arena/model/ArenaReward.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"

namespace {

std::vector<ArenaRewardRecord> readRewardRecords(const Value& entries, const char* threshold) {
  std::vector<ArenaRewardRecord> records;
  for (const Value& entry : entries.items())
    records.push_back(
        {entry["index"].asInt(), entry[threshold].asInt(), entry["reward"].asText(), entry["bg"].asText()});
  return records;
}

void setRewardStatus(ArenaRewardRecord& record, bool isReached, const Value& received) {
  record.status = isReached ? ArenaRewardStatus::kFinishNotGet : ArenaRewardStatus::kUnfinish;
  if (std::ranges::count(received.items(), Value(record.index)) > 0) record.status = ArenaRewardStatus::kGet;
}

}  // namespace

const Value& ArenaRewardRecord::getContent() const { return ConfigReader::getRecordById("Reward", reward)["Content"]; }

void ArenaReward::initRewards(const Value& seasonConfig) {
  _byScore = readRewardRecords(seasonConfig["ScoreReward"], "score");
  _byRank = readRewardRecords(seasonConfig["MaxRankReward"], "rank");
  _totalIncome = Value::list();
}

void ArenaReward::synchronize(const ArenaOwnRecord& told, int64_t score, int64_t highestRank) {
  if (told.takenForScore)
    for (ArenaRewardRecord& record : _byScore) setRewardStatus(record, score >= record.threshold, told.takenForScore);
  if (told.takenForRank) {
    for (ArenaRewardRecord& record : _byRank)
      setRewardStatus(record, highestRank > 0 && highestRank <= record.threshold, told.takenForRank);
    std::ranges::sort(_byRank, std::greater(), &ArenaRewardRecord::index);
  }
  if (told.rankIncome) _totalIncome = told.rankIncome;
}

bool ArenaReward::hasRedPointByType(ArenaRewardType type) const {
  return std::ranges::count(getList(type), ArenaRewardStatus::kFinishNotGet, &ArenaRewardRecord::status) > 0;
}

int ArenaReward::getFirstUnfinishIndex() const {
  const auto found = std::ranges::find(_byScore, ArenaRewardStatus::kUnfinish, &ArenaRewardRecord::status);
  return static_cast<int>(found - _byScore.begin()) - (found == _byScore.end());
}

int ArenaReward::findNext(ArenaRewardType type) const {
  const auto& list = getList(type);
  for (const ArenaRewardStatus status : {ArenaRewardStatus::kFinishNotGet, ArenaRewardStatus::kUnfinish})
    if (const auto found = std::ranges::find(list, status, &ArenaRewardRecord::status); found != list.end())
      return static_cast<int>(found - list.begin());
  return 0;
}
