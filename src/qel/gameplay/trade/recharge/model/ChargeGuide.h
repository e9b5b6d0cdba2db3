#pragma once

#include <optional>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/PaymentRules.h"

// The recharge guide. Its entries explain the offers. The server unlocks each of them when its condition is met, and it
// is shown until the player has opened it.
class ChargeGuide {
 public:
  struct Entry {
    // The entry's record of "ChargeGuide".
    Value config;
    int order;
    ChargeGuideStatus status;
  };

  // Returns `std::nullopt` if the table "ChargeGuide" has no such id.
  static std::optional<Entry> createOneGuide(std::string_view id,
                                             ChargeGuideStatus status = ChargeGuideStatus::kUnLock);
  // Takes the server's changes: ids of entries to {`guideStatus`}.
  void synchronize(const Value& data);

  // Returns all entries that the server has named, in the order in which they came.
  const std::vector<Entry>& getGuideList() const { return _guideList; }
  // Returns the entries that the player should see, sorted by `order`.
  std::vector<Entry> getShowList() const;
  bool canShowEntrance() const { return !getShowList().empty(); }
  // True if the player has opened all unlocked entries. Locked ones don't count. False if the server has named no
  // entry.
  bool isAllGuideDone() const { return !_guideList.empty() && !canShowEntrance(); }

 private:
  std::vector<Entry> _guideList;
};
