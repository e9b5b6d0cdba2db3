#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class Node;
class PlayerFacts;

// Where a thing is got: {`id`, `needNum` (-1: no number), `hasWipeTip`}. Each row leads there, as far as it is
// unlocked.
class SourceMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showItem(const Value& data);
  void fillRow(Node* row, const Value& source);
  void onClickGo(const std::string& url);

  Inject<PlayerFacts> _player{this};
  bool _hasGuideButton = false;
};
