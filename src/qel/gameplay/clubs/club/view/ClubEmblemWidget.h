#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// The emblems in two rows, one of them chosen; tests find one by its id.
class ClubEmblemWidget : public BaseWidget {
 public:
  struct Options {
    // The first, unless said.
    std::string chosen;
  };
  ClubEmblemWidget(Node* node, const Options& options);

  const std::string& getChosen() const { return _chosen; }

 private:
  void choose(const std::string& icon);

  std::string _chosen;
  Ref<Node> _frame;
};
