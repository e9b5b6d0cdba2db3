#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ArtifactSystem;
class BasisArtifact;
class BasisArtifactPoint;

// A popup with the points that a special artifact offers for its next level, as cards that turn over. A tap on a card
// raises its point and closes the popup. Opened with the artifact's id.
class UpArtifactSorvaneTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  Node* addCard(const BasisArtifact& artifact, const BasisArtifactPoint& point, int number, int count);
  void turnOver(Node* card, float delay, bool isLast);
  void onCardsShown();
  void choose(const std::string& pointId);

  Inject<ArtifactSystem> _artifactSystem{this};
  std::string _artifactId;
  bool _areCardsShown = false;
};
