#pragma once

#include "qel/gameplay/clubs/club/model/ClubMemberRecord.h"
#include "qel/gameplay/clubs/club/view/popups/ClubPopupMediator.h"

// Gives a member another position. Opens with the member's ClubMemberRecord. Whether the position is already full is
// checked by the server only.
class ClubPositionManageTipMediator : public ClubPopupMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showMember();
  void showPositions();
  void onClickOk();

  Ref<ClubMemberRecord> _member;
};
