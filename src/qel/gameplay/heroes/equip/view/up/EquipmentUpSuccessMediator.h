#pragma once

#include "qel/gameplay/shared/popups/BeforeAfterMediator.h"

// A piece has risen: {`viewType`, `oldData`, `newData`}, both {`id`, `star`, `level`, `rarity`, `maxLevel`,
// `attrList`}.
class EquipmentUpSuccessMediator : public BeforeAfterMediator {
 protected:
  BeforeAfter makeContent(const Value& data) override;
  void showContent() override;

 private:
  int _quality = 1;
};
