/*
 * Shows a list of finished tours by handing the table callbacks that count the tours and let
 * `showTour` fill a row.
 */
#pragma once

#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/heroes/artifact/view/tour/TourTelling.h"

// A popup that tells of several tours, a row for each. Opened with {`tours`}.
class ArtifactTourResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override {
    QelPopupViewMediator::enterWithData(data);
    bindFrame(Strings::get("Tour_AllTitle"));
    // The table's callbacks read `_tours` through `this` rather than a copy, so it has to be
    // filled before the table is placed.
    _tours = data["tours"];
    LuaTableView::placeOn(
        child("main.list"),
        {.cellNumFunc = [this] { return _tours.size(); },
         .cellTemplate = Ref<Node>(child("clone_row")),
         .fillCell = [this](Node* row, int index) { showTour(*this, row, *_artifactSystem, _tours[index]); },
         .gap = 4});
  }

 private:
  Inject<ArtifactSystem> _artifactSystem{this};
  Value _tours;
};
