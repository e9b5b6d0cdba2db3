#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// How a match ended for the player, and how the four stood then: {`place`, `score`, `scoreChange`, `rewards`, `infos`,
// `players`}; with `isPast` it is looked up later.
class BattleChessPvpResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showPlayer(Node* row, const Value& player, const Value& info, bool isOwn);
};
