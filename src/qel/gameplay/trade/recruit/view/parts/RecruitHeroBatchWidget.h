#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class RecruitPool;

// Lets the player choose among the draws of several: a row for each, "pool10" and "pool50". It stands on its node; a
// tap beside it puts it away.
class RecruitHeroBatchWidget : public BaseWidget {
 public:
  struct Options {
    std::vector<RecruitPool*> pools;
    Callback<void(RecruitPool&)> onPick;
  };
  RecruitHeroBatchWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  // Above that button, over everything else of the screen.
  static Ref<Node> createWidgetNode(Node* screen, const Node* button);

  void show();

 private:
  Ref<Node> createRow(RecruitPool& pool);

  Options _options;
};
