#pragma once

#include "engine/nodes/Node.h"
#include "qel/gameplay/trade/recruit/model/DrawnReward.h"

class ViewPart;

// A card with a drawn reward. Its node has the middle of the card at its position; the card is 140 x 196 points large.
// It shows its back until it is turned.
class RecruitCard : public Node {
 public:
  RecruitCard(ViewPart& screen, const Value& reward);

  const DrawnReward& getReward() const { return _reward; }
  // Gives the name the colour of the reward's quality.
  void colorName();
  // Turns the card with an animation. A card of a top rarity trembles first. `onShown` is called when its front is
  // seen.
  void turn(Callback<void()> onShown = {});
  // Shows the front at once.
  void showFace();

 private:
  void fillHero(Node* front);
  void fillThing(ViewPart& screen, Node* front);
  void sparkle();

  DrawnReward _reward;
  Ref<Node> _card;
};
