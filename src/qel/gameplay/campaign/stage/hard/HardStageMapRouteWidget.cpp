#include "qel/gameplay/campaign/stage/hard/HardStageMapRouteWidget.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/campaign/stage/model/HardStagePoint.h"

void HardStageMapRouteWidget::setupView(BaseStageMap& map) {
  StageMapRouteWidget::setupView(map);
  for (StagePointWidget* point : _points) addChest(*point);
  updateView();
}

void HardStageMapRouteWidget::addChest(StagePointWidget& point) {
  constexpr int kAbovePoints = 2;
  const BaseStagePoint& model = point.getPoint();
  const Ref<Node> chest = Layouts::load("asset/ui/hardStage/chest");
  chest->setName(model.getId() + "_chest");
  chest->setPosition(getRunBoxPos(model.getIndex()));
  getView()->addChild(chest, kAbovePoints);
  GameStyle::setBtnClickEffect(chest.get(), point.bind(&StagePointWidget::onClickPoint));
  RedPoint::addTo(chest.get(), [&model] { return model.hasRewardToTake(); });
  _chests.push_back(chest.get());
}

void HardStageMapRouteWidget::updateView() {
  using enum kHardPointRewardStatus;
  StageMapRouteWidget::updateView();
  for (size_t i = 0; i < _chests.size(); ++i) {
    const auto status = static_cast<const HardStagePoint&>(_points[i]->getPoint()).getRewardStatus();
    for (const auto& [look, shownAt] : {std::pair("closed", kUnFinish), {"ready", kCanGet}, {"opened", kAllGet}})
      _chests[i]->child(look)->setVisible(status == shownAt);
  }
}
