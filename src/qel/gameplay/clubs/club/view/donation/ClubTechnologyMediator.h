#pragma once

#include "qel/gameplay/clubs/club/view/ClubRoomMediator.h"

struct ClubTechPoint;

// Shows the club's points as cards. Each card opens the donations for its point. Tests find one as
// "points.Club_Train_1".
class ClubTechnologyMediator : public ClubRoomMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

  // Fills the parts "icon", "txt_name" and "progress" of a node. "progress" is a copy of "asset/ui/club/point_bar".
  static void showPoint(Node* node, const ClubTechPoint& point);

 private:
  void refresh();
  void fillCard(Node* card, const ClubTechPoint& point);
};
