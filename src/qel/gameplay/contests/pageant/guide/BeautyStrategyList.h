#pragma once

#include <vector>

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyEntry.h"

// The pages of the beauty guide, in their order.
class BeautyStrategyList {
 public:
  // How many rewards are taken, and how many tasks there are.
  struct Progress {
    int64_t reached = 0, total = 0;
  };

  BeautyStrategyList();
  // `infos` maps hero ids to the data of their pages.
  void sync(const Value& infos);

  std::vector<BeautyStrategyEntry>& getBeautyStrategyList() { return _entries; }
  BeautyStrategyEntry* getStrategyById(std::string_view id);
  Progress getStrategyCount() const;
  bool hasRedPoint() const;
  bool hasNewBeautyUnlock() const;

 private:
  std::vector<BeautyStrategyEntry> _entries;
};
