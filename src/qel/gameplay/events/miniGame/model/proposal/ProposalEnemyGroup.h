#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

// The bubbles of a row of "MiniProposeBattle", in the order in which they come.
class ProposalEnemyGroup {
 public:
  explicit ProposalEnemyGroup(const std::string& groupId);

  // Call it once before the bubbles come. Shuffles the bubbles of a `random` group. A `randomGroup` has none of its
  // own, and gets those of a group that is picked at random.
  void firstCreateEnemy() { rCreateEnemyQueue(); }
  void rCreateEnemyQueue(std::string_view type = {}, const Value& queue = {});

  std::string_view getEnemyType() const { return _config["BubbleType"].text(); }
  const std::vector<std::string>& getList() const { return _list; }
  size_t getEnemyCount() const { return _list.size(); }
  // Returns the bubble at that place, counted from 1. If there is none, returns the first one.
  std::string getEnemyIdByIndex(size_t index) const;
  // Return the random seconds until the group's next bubble, and after its last bubble until the next group.
  double getNextGroupSleepTime() const { return drawSeconds(_config["NextBubble"]); }
  double getCurGroupSleepTime() const { return drawSeconds(_config["NextWave"]); }

 private:
  static double drawSeconds(const Value& boundsMs);
  void append(const Value& ids);
  void shuffle(size_t count);

  Value _config;
  std::vector<std::string> _list;
};
