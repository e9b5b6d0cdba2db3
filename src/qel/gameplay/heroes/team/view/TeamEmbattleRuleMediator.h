#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// A popup with all school buffs. The one that the team earns glows. Opened with {`teamNow`: the sect types of the
// heroes}.
class TeamEmbattleRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
