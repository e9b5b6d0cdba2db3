/*
 * Writes one tour into a card or a row: the heroine's head, the line that tells what happened, the
 * rewards and, if there is one, the kid.
 */
#include "qel/gameplay/heroes/artifact/view/tour/TourTelling.h"

#include "engine/nodes/Node.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKid.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"

void showTour(ViewPart& screen, Node* place, const ArtifactSystem& artifacts, const Value& tour) {
  const BasisArtifact* artifact = artifacts.getArtifactById(tour["artifactId"].text());
  // With an unknown artifact the place stays exactly as it was.
  if (!artifact) return;
  // A tour in which an option was chosen is told by that option's line, any other by the line of
  // its event.
  const Value& told = tour["optionId"] ? ConfigReader::getRecordById("TourOption", tour["optionId"].text())
                                       : ConfigReader::getRecordById("TourEvent", tour["eventId"].text());
  ArtifactParts::showHead(place->child("head"), artifact->getHero(), place->child("head")->getWidth());
  place->setText("txt_line", Strings::get(told["Line"].text(), {{"name", ArtifactParts::getHeroineName(*artifact)}}));
  fillRewardRow(screen, place->child("rewards"), tour["rewards"]);
  // A row can be filled again for another tour, so the former kid's head goes first. A tour
  // without a known kid leaves the node empty.
  place->child("kid")->removeAllChildren();
  if (const ArtifactKid* kid = artifacts.getArtifactKidByUid(tour["kidUid"].text()))
    GameStyle::addToCenterWithAutoScale(place->child("kid"), ArtifactParts::createKidHead(kid->getAppearanceId()));
}
