#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Lets the player choose one of the emblems, which stand in two rows. Tests find an emblem by its id.
class ClubEmblemWidget : public BaseWidget {
 public:
  struct Options {
    // The emblem that is chosen at first. If empty, it is the first one.
    std::string chosen;
  };
  ClubEmblemWidget(Node* node, const Options& options);

  const std::string& getChosen() const { return _chosen; }

 private:
  void choose(const std::string& icon);

  std::string _chosen;
  Ref<Node> _frame;
};
