/*
 * Builds a list with one item for each school and fills it with figures, counts and a red point.
 * The items and their tap handlers are made once, in setupUIViewHierarchy; refresh only rewrites
 * what they show, and runs again when the view is resumed. It finds an item by its index alone, so
 * getSchools must keep returning the same schools in the same order.
 */
#include "qel/gameplay/heroes/garageKit/view/GarageKitMainMediator.h"

#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/garageKit/controller/GarageKitSystem.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitParts.h"
#include "qel/utils/qelAudio.h"

void GarageKitMainMediator::setupUIViewHierarchy(const Value&) {
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("GarageKit_Title"),
                                             .currencyInfo = {"IR_Gold", "IR_Diamond"},
                                             .onBack = [this] { dismiss(); }});
  auto* list = child<ListView>("main.list");
  for (const GarageKitSchool& school : _garageKitSystem->getSchools()) {
    const Ref<Node> item = ui::copyOf(child("clone_school"));
    // The schools appear one after the other, so that no frame has to draw all figures.
    item->runAction(FadeInAfterAction(item.get(), 0.07f * static_cast<float>(list->getItems().size())));
    // Pushed only after the list's size has set the delay: 0 for the first item, 0.14 for the
    // third.
    list->pushItem(item);
    // The handler takes its own copy of this map and so doesn't hold on to the school.
    const Value data = Value::map({{"schoolId", school.getId()}});
    ui::onTap(*this, item->child("case"), [this, data] {
      qelAudio::play("Se_Click_Open_1");
      dispatch(ViewEvent(EVT_PUSH_VIEW, "GarageKitShowListView", {}, data));
    });
  }
  refresh();
}

void GarageKitMainMediator::refresh() {
  size_t index = 0;
  for (const GarageKitSchool& school : _garageKitSystem->getSchools())
    showSchool(child<ListView>("main.list")->getItem(index++)->child("case"), school);
}

void GarageKitMainMediator::showSchool(Node* glassCase, const GarageKitSchool& school) {
  GameStyle::loadHeroSchoolPic(glassCase->child<Image>("crest"), school.getId(), {64, 64});
  glassCase->setText("txt_name", school.getSchoolName());
  int figures = 0, active = 0;
  for (const GarageKitLayer& layer : school.getLayers())
    for (const GarageKitHero& figure : layer.getGarageKitGroupList()) {
      active += figure.getIsActive();
      // Numbers run on across layers: after a first layer of three, the next figure goes to
      // figure_4. A figure without a node in the case isn't drawn but still counts in the totals.
      if (Node* area = glassCase->child(StringFormat("figure_{}", ++figures))) GarageKitParts::showFigure(area, figure);
    }
  // The second number is the most stars the school could have: 12 figures with at most 5 stars
  // each would give 60.
  glassCase->setText("txt_stars", StringFormat("{}/{}", school.getTotalStar(), figures * GarageKitHero::getMaxStar()));
  glassCase->setText("txt_figures", Strings::get("GarageKit_Figures", {{"active", active}, {"all", figures}}));
  glassCase->child("red_point")->setVisible(_garageKitSystem->hasSchoolRedPoint(school));
}
