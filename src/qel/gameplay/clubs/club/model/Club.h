#pragma once

#include "qel/gameplay/clubs/club/model/ClubBasisInfo.h"
#include "qel/gameplay/clubs/club/model/ClubPractice.h"
#include "qel/gameplay/clubs/club/model/ClubTechPoint.h"

// All that the player has of clubs. It is there also while he is in none.
class Club : public Object {
 public:
  // The club as the server tells it; with an empty `clubId` he has none.
  void synchronize(const Value& data);
  // His `playerClub`, or what changed of it.
  void synchronizePlayer(const Value& playerClub);
  void leave();

  ClubBasisInfo& getInfo() { return _info; }
  ClubPractice& getClubPractice() { return _practice; }
  std::vector<ClubTechPoint> getTechPoints() const;

  // Donations left today.
  int getCurDonateCount() const { return _donationsLeft; }

 private:
  ClubBasisInfo _info;
  ClubPractice _practice;
  // By id: {level, exp}.
  Value _points;
  int _donationsLeft = 0;
};
