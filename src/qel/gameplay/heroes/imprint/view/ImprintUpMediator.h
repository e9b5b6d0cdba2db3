#pragma once

#include "qel/gameplay/shared/popups/BeforeAfterMediator.h"
#include "qel/rules/teamGrowth/ImprintRules.h"

// A piece has gained levels: {`oldSlotInfo`, `newSlotInfo`}, its record from before and from after.
class ImprintUpMediator : public BeforeAfterMediator {
 public:
  void close(const Value& data = {}) override;

 protected:
  BeforeAfter makeContent(const Value& data) override;
  void showContent() override;

 private:
  SignetRecord _old, _new;
  // As they are shown, by attribute.
  Value _oldData, _newData;
};
