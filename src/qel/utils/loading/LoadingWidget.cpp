/*
 * Fills the loading screen from a "Loading" record and moves its bar. The constructor only loads
 * the layout; `setupView` then finds the nodes and must run before `onProgress`, which uses them
 * unchecked. Fields that the record lacks leave the layout as it is, except for the hero, who has
 * a default model.
 */
#include "qel/utils/loading/LoadingWidget.h"

#include "engine/anim/Skeleton.h"
#include "engine/drawing/PictureLoader.h"
#include "engine/drawing/PixelPicture.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Floor.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "vosk/BaseViewMediator.h"

namespace {

constexpr const char* kDefaultModel = "Model_H001";

}  // namespace

LoadingWidget::LoadingWidget(Value record, std::string_view layout)
    : _record(std::move(record)), _view(Layouts::load(layout)) {}
LoadingWidget::~LoadingWidget() = default;

void LoadingWidget::setupView() {
  _bar = _view->child<Bar>("bar");
  _percent = _view->child<Text>("txt_percent");
  auto* background = _view->child<Image>("bg");
  if (_record.has("Picture")) background->setPicture(_record["Picture"].text());
  keepCovering(*background);
  // Draws the picture now. In the background it would wait behind everything that is being loaded, and the player would
  // see only its coarse copy.
  const auto* picture = dynamic_cast<const PixelPicture*>(background->getPicture().get());
  if (picture && PictureLoader::drawsAhead()) picture->getPixels();
  if (_record.has("Tip")) _view->setText("txt_tip", Strings::get(_record["Tip"].text()));
  const std::string model = _record.has("Model") ? _record["Model"].asText() : kDefaultModel;
  // The figure hangs on the node "bar.runner", so `onProgress` moves it by moving that node. If no
  // figure can be made, the bar works without one.
  if (Ref<RoleFigure> runner = RoleFactory::createRoleBehavioralAnim(model, "run"))
    _view->child("bar.runner")->addChild(runner);
}

void LoadingWidget::onProgress(dunmar::Task*, double progress) {
  const double percent = progress * 100;
  _bar->setPercent(static_cast<float>(percent));
  // In doubles, 0.29 * 100 is 28.999999999999996, which a plain cast would show as 28%.
  _percent->setString(std::to_string(static_cast<int>(tolerantFloor(percent))) + "%");
  _bar->child("runner")->setPosition(_bar->getWidth() * static_cast<float>(progress), _bar->getHeight());
}
