#pragma once

#include <optional>

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/clubs/club/model/ClubTechPoint.h"

class BagSystem;
class ClubSystem;
class DevelopSystem;

// Lets the player donate to something that the club raises, such as its training, once or as often as is left today.
// Opens with {`techId`, `pointId`}. Tests find a card as "main.cards.0".
class ClubDonationMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  // Returns false if there is no such point, or no way to donate to it.
  bool readPoint();
  void refresh();
  void fillCard(Node* card, const ClubDonationKind& kind);
  void showCost(Node* place, const ClubDonationKind& kind, int times);
  void donate(const ClubDonationKind& kind, bool givesAll);
  void onDonated(const Event& event);

  Inject<BagSystem> _bagSystem{this};
  Inject<ClubSystem> _clubSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  std::string _techId, _pointId;
  std::optional<ClubTechPoint> _point;
};
