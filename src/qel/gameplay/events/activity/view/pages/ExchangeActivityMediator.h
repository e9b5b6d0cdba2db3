#pragma once

#include "qel/gameplay/events/activity/model/ExchangeActivity.h"
#include "qel/gameplay/events/activity/view/pages/ListActivityMediator.h"

// The page of an `ExchangeActivity`. The rows keep their order while the page is open.
class ExchangeActivityMediator : public ListActivityMediator {
 protected:
  float getRowHeight() const override { return 138; }
  size_t getRowCount() const override { return _entries.size(); }
  void fillRow(Node* cell, size_t index) override;
  void readRows() override;
  float getHeadHeight(float, float descHeight) const override { return 156 + descHeight - 45; }

 private:
  std::vector<ActivityExchange> _entries;
};
