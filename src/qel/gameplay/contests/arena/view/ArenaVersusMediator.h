#pragma once

#include "qel/gameplay/contests/arena/view/ArenaScreen.h"

class ArenaEmbattle;

// Three teams against three. Two taps exchange two of the own: {`record`: the rival's card, `battleFunc`}.
class ArenaVersusMediator : public ArenaScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void showRows();
  // `describe` gives a hero's icon.
  void showTeam(Node* side, const Value& team, int64_t combat, const Callback<Value(const std::string&)>& describe);
  void onClickTeam(size_t index);

  Inject<ArenaEmbattle> _embattle{this};
  Value _data;
  std::optional<size_t> _chosen;
};
