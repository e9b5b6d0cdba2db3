#pragma once

#include "qel/gameplay/clubs/club/view/popups/ClubPopupMediator.h"

class AmountWidget;

// Sets the audit rule: {`auditType`, and the highest `level` and `combat` that it may ask for}.
class ClubAuditLimitTipMediator : public ClubPopupMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickOk();

  AmountWidget *_level = nullptr, *_combat = nullptr;
};
