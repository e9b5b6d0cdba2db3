#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class RecruitPool;

// A small panel in which players choose how many draws to make at once. It has a row for each pool, named "pool10" and
// "pool50". A tap beside the panel hides it.
class RecruitHeroBatchWidget : public BaseWidget {
 public:
  struct Options {
    std::vector<RecruitPool*> pools;
    Callback<void(RecruitPool&)> onPick;
  };
  RecruitHeroBatchWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  // Makes the panel's node. It is placed above the button and in front of everything else on the screen.
  static Ref<Node> createWidgetNode(Node* screen, const Node* button);

  void show();

 private:
  Ref<Node> createRow(RecruitPool& pool);

  Options _options;
};
