#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Shows the result of a match, and how the four players stood when it ended for the player. Opens with {`place`,
// `score`, `scoreChange`, `rewards`, `infos`, `players`, `isPast`: true if the player looks up an earlier match}.
class BattleChessPvpResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showPlayer(Node* row, const Value& player, const Value& info, bool isOwn);
};
