#pragma once

#include "qel/gameplay/clubs/club/model/ClubMemberRecord.h"
#include "qel/gameplay/clubs/club/view/popups/ClubPopupMediator.h"

// Gives the member whose record is its data another position. A full one is the server's to refuse.
class ClubPositionManageTipMediator : public ClubPopupMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showMember();
  void showPositions();
  void onClickOk();

  Ref<ClubMemberRecord> _member;
};
