#pragma once

#include "qel/gameplay/clubs/club/model/ClubBasisInfo.h"
#include "qel/gameplay/clubs/club/model/ClubPractice.h"
#include "qel/gameplay/clubs/club/model/ClubTechPoint.h"

// What the player has in their club. It also exists while the player has no club.
class Club : public Object {
 public:
  // Reads the club's data as the server sends it. An empty `clubId` means that the player has no club. Data without a
  // `clubId` change nothing.
  void synchronize(const Value& data);
  // Reads the player's own part, `playerClub`, or what has changed in it.
  void synchronizePlayer(const Value& playerClub);
  void leave();

  ClubBasisInfo& getInfo() { return _info; }
  ClubPractice& getClubPractice() { return _practice; }
  std::vector<ClubTechPoint> getTechPoints() const;

  // Returns how many donations the player has left today.
  int getCurDonateCount() const { return _donationsLeft; }

 private:
  ClubBasisInfo _info;
  ClubPractice _practice;
  // How far donations have raised the club: {level, exp} by the id of a row of "ClubTechnologyPoint".
  Value _points;
  int _donationsLeft = 0;
};
