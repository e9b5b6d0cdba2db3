#pragma once

#include "qel/gameplay/clubs/club/view/ClubRoomMediator.h"

struct ClubTechPoint;

// The club's points as cards, each of which opens its donations; tests find one as "points.Club_Train_1".
class ClubTechnologyMediator : public ClubRoomMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

  // Fills "icon", "txt_name" and "progress", a copy of "asset/ui/club/point_bar".
  static void showPoint(Node* node, const ClubTechPoint& point);

 private:
  void refresh();
  void fillCard(Node* card, const ClubTechPoint& point);
};
