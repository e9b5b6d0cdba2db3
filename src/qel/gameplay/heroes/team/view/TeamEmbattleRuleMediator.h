#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// All school buffs; the one that these sects earn glows: {`teamNow`: the sect types of the heroes}.
class TeamEmbattleRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
