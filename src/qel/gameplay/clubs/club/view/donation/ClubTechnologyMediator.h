#pragma once

#include "qel/gameplay/clubs/club/view/ClubRoomMediator.h"

struct ClubTechPoint;

// Shows as cards what the club raises by donations, such as its training. A tap on a card opens the donations for it.
// Tests find one as "points.Club_Train_1".
class ClubTechnologyMediator : public ClubRoomMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

  // Fills the parts "icon", "txt_name" and "progress" of a node. "progress" is a copy of "asset/ui/club/point_bar".
  static void showPoint(Node* node, const ClubTechPoint& point);

 private:
  void refresh();
  void fillCard(Node* card, const ClubTechPoint& point);
};
