#pragma once

#include "foundation/Value.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

// The rules of the contest: {`titleId`, `ruleId`}.
class BeautyPageantRuleMediator : public SpStageRuleMediator {
 public:
  static void open(const Injectable& opener, bool isSingle);
  void enterWithData(const Value& data) override;
};
