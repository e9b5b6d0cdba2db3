#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/clubs/club/model/ClubCard.h"

class ButtonWidget;
class ClubSystem;

// A club's card: {`info`: its row as the server tells it, `style`: {`hideButton`, `hideRank`, `showCombat`}}. What has
// a `clubId`, as a link does, is read anew; a club of another server shows what `info` holds.
class ClubInfoTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void show(const ClubCard& card);
  void onClickApply();
  void leave() { close(); }

  Inject<ClubSystem> _clubSystem{this};
  ButtonWidget* _button = nullptr;
  ClubCard _card;
  bool _hidesButton = false, _hidesRank = false, _showsCombat = true;
};
