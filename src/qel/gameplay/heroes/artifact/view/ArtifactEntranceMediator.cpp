#include "qel/gameplay/heroes/artifact/view/ArtifactEntranceMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidNursery.h"
#include "qel/gameplay/heroes/artifact/model/log/ArtifactLog.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

void ArtifactEntranceMediator::enterWithData(const Value&) {
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Artifact_EntranceTitle"),
                                             .currencyInfo = {"IR_ArtiUp", "IR_Gold", "IR_Diamond"},
                                             .onBack = whileAlive([this] { dismiss(); })});
  // The list of artifacts replaces this screen and doesn't cover it, since the list's back button always opens a new
  // entrance.
  addCard("main.artifacts", EVT_SWITCH_VIEW, "ArtifactListView",
          [this] { return _artifactSystem->hasArtifactRedPoint(); });
  addCard("main.tours", EVT_PUSH_VIEW, "ArtifactTourView", [this] { return _artifactSystem->hasTourRedPoint(); });
  addCard("main.nursery", EVT_PUSH_VIEW, "ArtifactKidView", [this] { return _artifactSystem->hasKidRedPoint(); });
  addCard("main.albums", EVT_PUSH_VIEW, "ArtifactLogView", [this] { return _artifactSystem->hasLogRedPoint(); });
  addCard("main.btn_hall", EVT_PUSH_VIEW, "ArtifactHaremView", {});
}

void ArtifactEntranceMediator::addCard(std::string_view path, EventType opening, const char* viewName,
                                       Callback<bool()> hasRedPoint) {
  ui::onTap(*this, child(path), [=, this] {
    qelAudio::play("Se_Click_Open_1");
    dispatch(ViewEvent(opening, viewName));
  });
  if (hasRedPoint) RedPoint::addTo(child(path), whileAlive([hasRedPoint] { return hasRedPoint(); }));
}

void ArtifactEntranceMediator::setupUIViewHierarchy(const Value&) {
  showHeroine();
  showStatus();
  dealCards();
}

// The card of the artifacts is there at once, and the others fade in one by one.
void ArtifactEntranceMediator::dealCards() {
  float delay = 0;
  for (const char* path : {"main.tours", "main.nursery", "main.albums"}) {
    child(path)->setOpacity(0);
    child(path)->runAction(act::sequence({act::delay(delay += 0.05f), act::fadeIn(0.12f)}));
  }
}

void ArtifactEntranceMediator::didFinishLaunching(ViewTransitionType) {
  setClickEnv(*this, "artifact.entrance", child("main.artifacts"));
  notifyWaiting(*this, "enter_artifac_entrance_view");
}

void ArtifactEntranceMediator::resumeWithData(const Value&) { showStatus(); }

// Shows the heroine whose artifact has the highest level, in her garden.
void ArtifactEntranceMediator::showHeroine() {
  const BasisArtifact* first = nullptr;
  for (const auto& artifact : _artifactSystem->getArtifacts())
    if (!first || artifact->getLevel() > first->getLevel()) first = artifact.get();
  if (!first) return;
  ArtifactParts::showGarden(child<Image>("bg"), first->getStage());
  if (Node* portrait = ArtifactParts::showPortrait(child("main.artifacts.window.heroine"), *first)) {
    portrait->setPosition(first->getEntrancePortraitParam().offset);
    portrait->setScale(first->getEntrancePortraitParam().scale);
  }
}

void ArtifactEntranceMediator::showStatus() {
  const auto share = [](int64_t count, int64_t most) { return Value::map({{"num", count}, {"max", most}}); };
  int awake = 0, photos = 0, pages = 0, kids = 0;
  for (const auto& artifact : _artifactSystem->getArtifacts()) awake += artifact->isUnLock();
  for (const auto& log : _artifactSystem->getArtifactLogs()) {
    photos += log->getUnlockedLogCount();
    pages += log->getResearchLogCount();
  }
  for (ArtifactKidCategory category : KidRules::kCategories)
    kids += _artifactSystem->getNursery().getKidCount(category);
  const RecoveringPoints power = _artifactSystem->getTourPower();
  setText("main.artifacts.txt_status",
          Strings::get("Artifact_StatusAwake", share(awake, std::ssize(_artifactSystem->getArtifacts()))));
  setText("main.tours.txt_status", Strings::get("Tour_StatusEnergy", share(power.count, power.limit)));
  setText("main.nursery.txt_status", Strings::get("Kid_StatusCount", {{"num", kids}}));
  setText("main.albums.txt_status", Strings::get("Album_StatusPhotos", share(photos, pages)));
}
