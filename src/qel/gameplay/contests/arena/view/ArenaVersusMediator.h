#pragma once

#include "qel/gameplay/contests/arena/view/ArenaScreen.h"

class ArenaEmbattle;

// Compares the player's three teams with the rival's: {`record`: the rival's player card, `battleFunc`}. The player
// taps two of their own teams to exchange them.
class ArenaVersusMediator : public ArenaScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void showRows();
  // `describe` returns the values for a hero's icon.
  void showTeam(Node* side, const Value& team, int64_t combat, const Callback<Value(const std::string&)>& describe);
  void onClickTeam(size_t index);

  Inject<ArenaEmbattle> _embattle{this};
  Value _data;
  std::optional<size_t> _chosen;
};
