#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubDuelSystem;
class ClubSystem;

// Shows the members of both clubs by their score in the present match. `requestGetClubRank` must have been called
// before.
class ClubDuelRankMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void leave() { close(); }

  Inject<ClubDuelSystem> _system{this};
  Inject<ClubSystem> _clubSystem{this};
};
