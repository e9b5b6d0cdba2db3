#pragma once

#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class StageBoxes;

// The shown map's stars as a bar, with a box at each threshold: the last of gold, the one before of silver.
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
