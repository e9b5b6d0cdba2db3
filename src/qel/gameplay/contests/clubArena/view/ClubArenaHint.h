#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class CustomDataSystem;

// Tells each player once that better ranks fill their chest faster: a hand points at a rival's button, and a bubble
// speaks above the chest.
class ClubArenaHint : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void showOnce(Node* button, Node* chest);

 private:
  void pointAt(Node* button);
  void speakAbove(Node* chest);
  Vec2 locate(const Node& node, Vec2 share) const;

  Inject<CustomDataSystem> _customData{this};
};
