#pragma once

#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"

class Node;
class PlayerFacts;

// Lets the player choose how many times to exchange something at once: {`title`, `tips` (rich text), `itemId` (the item
// of which each time costs one; may be left out), `times` (a list of counts, with a button for each)}. Closes with the
// `response` `kOK` and `times`; whoever opened it sends the request.
class RedeemTimesMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;

 private:
  void addButton(int64_t times, int index);
  void refreshView();
  void onClickClose();
  void onClickRedeem(int64_t times);
  int64_t getHeld() const;

  Inject<PlayerFacts> _player{this};
  std::string _itemId;
  std::vector<int64_t> _times;
};
