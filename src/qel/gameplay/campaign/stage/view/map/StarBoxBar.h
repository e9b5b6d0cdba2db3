#pragma once

#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class StageBoxes;

// A bar with the stars of the shown map, and a star box at each threshold. The last box is golden, the one before it
// silver.
class StarBoxBar : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  void setupMapBoxView();
  void updateMapBoxView();

 private:
  void addBox(size_t index);
  void addBubble(Node& box, const std::string& rewardId);
  void showBox(size_t index);
  void onClickBox(size_t index);

  Inject<StageBoxes> _boxes{this};
  std::vector<Ref<Node>> _mapBoxes;
};
