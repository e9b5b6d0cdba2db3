#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/clubs/autoChess/model/CardEntry.h"

class AutoChessSystem;

// Lets the player choose a card as a material for composing. Copies that already serve as another material aren't
// offered. Opens with {`cardData`: {`id`, `quality`}, `materialType`, `selectCache`: the materials chosen so far}, and
// closes with {`id`, `quality`} of the chosen card.
class AutoChessComposePopupMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  CardEntries listOffers(const Value& data) const;

  Inject<AutoChessSystem> _autoChessSystem{this};
  CardEntries _offers;
};
