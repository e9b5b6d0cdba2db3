#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "qel/assets/widgets/BaseWidget.h"

class RankSystem;

// The heads of a heroine's three best fans.
class BeautyPageantFansWidget : public BaseWidget {
 public:
  static constexpr int kFansRankCapacity = 3;
  struct Options {
    Callback<void()> onClickFansRank;
  };
  BeautyPageantFansWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Shows the fans from the rank list that the last request has filled.
  void refreshHero(int rankType, const std::string& subId);

 protected:
  void userInject() override;

 private:
  Inject<RankSystem> _rankSystem{this};
  Options _options;
};
