#pragma once

#include <algorithm>
#include <set>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantGuard.h"
#include "qel/rules/PageantRules.h"

// The throne: its seven guards, and which of them the player has worshipped today.
class BeautyPageantRecord {
 public:
  static constexpr int kRankLength = PageantRules::kGuards;

  explicit BeautyPageantRecord(const std::string& id = {});
  // `data` may lack any of its fields.
  void synchronize(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getHeroes() const { return _config["Hero"]; }
  const std::vector<BeautyPageantGuard>& getGuardList() const { return _guardList; }
  const BeautyPageantGuard& getGuardByRank(int rank) const { return _guardList.at(static_cast<size_t>(rank - 1)); }
  BeautyPageantGuard* getGuardByRid(std::string_view rid);
  bool isGuard(std::string_view rid) { return getGuardByRid(rid) != nullptr; }
  void setGuardWorship(std::string_view rid, const Value& count);
  void setGuardModelId(std::string_view rid, std::string_view modelId);

  int64_t getWorshipLimit() const;
  int64_t getWorshipsLeft() const { return std::max<int64_t>(0, getWorshipLimit() - std::ssize(_worshipped)); }
  bool hasWorshipTimes() const { return getWorshipsLeft() > 0; }
  bool canWorshipGuard(const std::string& rid) const { return hasWorshipTimes() && !_worshipped.contains(rid); }

  // True if a reward waits for the player, because others have worshipped them.
  bool hasLeftReward() const { return _hasLeftReward; }
  // Notes that the player has taken the reward for having been worshipped.
  void getLeftReward() { _hasLeftReward = false; }
  bool isPermanent() const { return _isPermanent; }

 private:
  void loadConfig(const std::string& id);

  std::string _id;
  Value _config;
  std::vector<BeautyPageantGuard> _guardList;
  std::set<std::string> _worshipped;
  bool _hasLeftReward = false, _isPermanent = true;
};
