#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

// The bubbles of a row of "MiniProposeBattle", in the order in which they come.
class ProposalEnemyGroup {
 public:
  explicit ProposalEnemyGroup(const std::string& groupId);

  // Shuffles a random group, or picks the group that stands in for a `randomGroup`.
  void firstCreateEnemy() { rCreateEnemyQueue(); }
  void rCreateEnemyQueue(std::string_view type = {}, const Value& queue = {});

  std::string_view getEnemyType() const { return _config["BubbleType"].text(); }
  const std::vector<std::string>& getList() const { return _list; }
  size_t getEnemyCount() const { return _list.size(); }
  // From 1; beyond the list, the first.
  std::string getEnemyIdByIndex(size_t index) const;
  // Seconds until the next bubble, and after the last one.
  double getNextGroupSleepTime() const { return drawSeconds(_config["NextBubble"]); }
  double getCurGroupSleepTime() const { return drawSeconds(_config["NextWave"]); }

 private:
  static double drawSeconds(const Value& boundsMs);
  void append(const Value& ids);
  void shuffle(size_t count);

  Value _config;
  std::vector<std::string> _list;
};
