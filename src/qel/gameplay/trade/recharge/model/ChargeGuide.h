#pragma once

#include <optional>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/PaymentRules.h"

// Explains the offers one by one, as the server unlocks them; each until the player has looked at it.
class ChargeGuide {
 public:
  struct Entry {
    // Its record of "ChargeGuide".
    Value config;
    int order;
    ChargeGuideStatus status;
  };

  // Nothing for an id that the table lacks.
  static std::optional<Entry> createOneGuide(std::string_view id,
                                             ChargeGuideStatus status = ChargeGuideStatus::kUnLock);
  // Id to {`guideStatus`}.
  void synchronize(const Value& data);

  // In the order in which the server first named them.
  const std::vector<Entry>& getGuideList() const { return _guideList; }
  std::vector<Entry> getShowList() const;
  bool canShowEntrance() const { return !getShowList().empty(); }
  // Entries that are still locked don't hold it back.
  bool isAllGuideDone() const { return !_guideList.empty() && !canShowEntrance(); }

 private:
  std::vector<Entry> _guideList;
};
