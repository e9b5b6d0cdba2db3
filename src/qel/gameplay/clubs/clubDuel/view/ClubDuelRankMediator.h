#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubDuelSystem;
class ClubSystem;

// Both clubs' members by their score in the current match, as `requestGetClubRank` has brought them.
class ClubDuelRankMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void leave() { close(); }

  Inject<ClubDuelSystem> _system{this};
  Inject<ClubSystem> _clubSystem{this};
};
