#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/clubs/autoChess/model/CardEntry.h"

class AutoChessSystem;

// Offers the copies that may serve as one material and aren't taken by the other two: {`cardData`: {`id`, `quality`},
// `materialType`, `selectCache`}. Closes with the tapped card's {`id`, `quality`}.
class AutoChessComposePopupMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  CardEntries listOffers(const Value& data) const;

  Inject<AutoChessSystem> _autoChessSystem{this};
  CardEntries _offers;
};
