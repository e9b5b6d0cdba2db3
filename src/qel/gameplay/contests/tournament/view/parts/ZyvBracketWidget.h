#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/contests/tournament/controller/ZyvFightSystem.h"

// The seven matches of the best eight, on the layout "bracket". Lines light up as they are won.
class ZyvBracketWidget : public BaseWidget {
 public:
  struct Options {
    // The part of a replay record that leads the player back here.
    Value wayBack;
  };

  ZyvBracketWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void show(const ZyvFight& heat);
  void markFighting(int round);

 private:
  void showMatch(const std::string& number, const Value& match, const ZyvFight& heat);
  void showChampion(const ZyvFightPlayer& player);
  void showFinalist(const std::string& slotName, const ZyvFightPlayer& player, int result);
  void lightLine(const std::string& name, int step);

  Inject<ZyvFightSystem> _system{this};
  Options _options;
};
