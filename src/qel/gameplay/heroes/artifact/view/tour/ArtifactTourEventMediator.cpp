#include "qel/gameplay/heroes/artifact/view/tour/ArtifactTourEventMediator.h"

#include "engine/nodes/Image.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidNursery.h"
#include "qel/gameplay/heroes/artifact/view/tour/TourTelling.h"

void ArtifactTourEventMediator::enterWithData(const Value& tour) {
  QelPopupViewMediator::enterWithData(tour);
  const std::string place = ConfigReader::getDataByNameIdAndKey("TourEvent", tour["eventId"].text(), "Place").asText();
  bindFrame(Strings::get("Tour_Place_" + place));
  child<Image>("main.scene.picture")->setPicture("img_tour_scene_" + place + ".png");
  bindWidget<TwoLevelMainButton>("main.ended.btn_sure",
                                 {.text = Strings::get("Common_OK"), .onClick = whileAlive([this] { close(); })});
  bindWidget<TwoLevelViceButton>(
      "main.ended.btn_nursery",
      {.text = Strings::get("Tour_ToNursery"), .onClick = bind(&ArtifactTourEventMediator::onClickNursery)});
  show(tour);
}

void ArtifactTourEventMediator::show(const Value& tour) {
  showTour(*this, child("main"), *_artifactSystem, tour);
  const ArtifactTourRecord* record = tour.has("rewards") ? nullptr : _artifactSystem->getNursery().getTourRecord();
  child("main.choice")->setVisible(record);
  child("main.ended")->setVisible(!record);
  child("main.ended.btn_nursery")->setVisible(tour.has("kidUid"));
  child("main.new")->setVisible(record && record->isNewEvent);
  if (record) offerOptions(*record);
}

void ArtifactTourEventMediator::offerOptions(const ArtifactTourRecord& record) {
  int number = 0;
  for (const ArtifactTourOption& option : record.options) {
    const std::string path = "main.choice.option" + std::to_string(++number);
    const auto choose = whileAlive([this, number] {
      _artifactSystem->requestArtifactSelectTourOption(number,
                                                       whileAlive([this](const Value& tours) { show(tours[0]); }));
    });
    const Value& name = ConfigReader::getDataByNameIdAndKey("TourOption", option.id, "Name");
    bindWidget<TwoLevelViceButton>(path, {.text = Strings::get(name.text()), .onClick = choose});
    child(path + "_new")->setVisible(option.firstMark && !record.isNewEvent);
  }
}

void ArtifactTourEventMediator::onClickNursery() {
  dispatch(ViewEvent(EVT_PUSH_VIEW, "ArtifactKidView"));
  close();
}
