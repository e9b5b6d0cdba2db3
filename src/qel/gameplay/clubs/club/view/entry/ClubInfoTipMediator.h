#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/clubs/club/model/ClubCard.h"

class ButtonWidget;
class ClubSystem;

// Shows a club's card. Opens with {`info`: the club's row as the server sends it, `style`: {`hideButton`, `hideRank`,
// `showCombat`}}, or with a link that only has a `clubId`. The card is requested anew, unless the row has a
// `serverName`, as the rows of the duel do.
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
