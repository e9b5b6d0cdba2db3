#pragma once

#include "qel/gameplay/shared/popups/BeforeAfterMediator.h"
#include "qel/rules/teamGrowth/ImprintRules.h"

// A popup that celebrates a piece's new level. Opened with {`oldSlotInfo`, `newSlotInfo`}: the piece's record before
// and after.
class ImprintUpMediator : public BeforeAfterMediator {
 public:
  void close(const Value& data = {}) override;

 protected:
  BeforeAfter makeContent(const Value& data) override;
  void showContent() override;

 private:
  SignetRecord _old, _new;
  // The values that are shown for before and after, by attribute type.
  Value _oldData, _newData;
};
