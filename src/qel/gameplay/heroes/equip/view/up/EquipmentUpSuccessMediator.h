#pragma once

#include "qel/gameplay/shared/popups/BeforeAfterMediator.h"

// A popup that celebrates a raised piece. Opened with {`viewType`, `oldData`, `newData`}; the data are {`id`, `star`,
// `level`, `rarity`, `maxLevel`, `attrList`}.
class EquipmentUpSuccessMediator : public BeforeAfterMediator {
 protected:
  BeforeAfter makeContent(const Value& data) override;
  void showContent() override;

 private:
  int _quality = 1;
};
