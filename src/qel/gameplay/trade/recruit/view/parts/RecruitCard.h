#pragma once

#include "engine/nodes/Node.h"
#include "qel/gameplay/trade/recruit/model/DrawnReward.h"

class ViewPart;

// A drawn reward as a card, 140 x 196 around its position. It lies on its face until it is turned.
class RecruitCard : public Node {
 public:
  RecruitCard(ViewPart& screen, const Value& reward);

  const DrawnReward& getReward() const { return _reward; }
  // In the colour of its quality.
  void colorName();
  // That of a rare hero trembles first. Calls back when its face is seen.
  void turn(Callback<void()> onShown = {});
  void showFace();

 private:
  void fillHero(Node* front);
  void fillThing(ViewPart& screen, Node* front);
  void sparkle();

  DrawnReward _reward;
  Ref<Node> _card;
};
