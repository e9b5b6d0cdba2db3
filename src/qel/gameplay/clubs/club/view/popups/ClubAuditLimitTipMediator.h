#pragma once

#include "qel/gameplay/clubs/club/view/popups/ClubPopupMediator.h"

class AmountWidget;

// Sets the rule for joining the club. Opens with {`auditType`: the present kind of rule, `level`, `combat`: the highest
// limits that may be set}.
class ClubAuditLimitTipMediator : public ClubPopupMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickOk();

  AmountWidget *_level = nullptr, *_combat = nullptr;
};
