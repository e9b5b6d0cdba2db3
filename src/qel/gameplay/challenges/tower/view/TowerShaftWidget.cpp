#include "qel/gameplay/challenges/tower/view/TowerShaftWidget.h"

#include <algorithm>
#include <cmath>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"

namespace {

constexpr int kFloorCount = 10;
constexpr float kFloorHeight = 240, kGroundHeight = 100, kBatchHeight = 2680, kFloorTopInView = 440;
constexpr float kShaftScrollSeconds = 0.5f;

int getBatchOf(int floorIndex) { return (floorIndex + kFloorCount - 1) / kFloorCount; }
// Returns the lower edge of a floor by its position in its batch, from 1.
float getBottomOf(int position) { return kGroundHeight + kFloorHeight * static_cast<float>(position - 1); }

const char* getWallPicture(int batch) {
  return batch == 1 ? "asset/scene/bgc_xiashuidaoimage.png" : "asset/scene/bgc_xiashuidaoimage_high.png";
}

}  // namespace

void TowerShaftWidget::userInject() {
  createBgAnim();
  const auto view = make<ScrollView>(getView()->getContentSize());
  view->setName("floors");
  view->setDirection(ScrollDirection::kVertical);
  view->setBounceEnabled(false);
  view->setInnerContainerSize({view->getWidth(), kBatchHeight});
  view->setScrollHandler(whileAlive([this] {
    moveBgAnim();
    showFloorsInSight();
  }));
  getView()->addChild(view);
  _tableView = view.get();
}

void TowerShaftWidget::createBgAnim() {
  const auto addLayer = [this](const char* name, float startY, float height) {
    const Ref<Clip> clip = Clip::create(name);
    _options.backdrop->addChild(clip);
    _layers.push_back({clip.get(), startY, height});
    return clip;
  };
  const auto wall = make<Image>(getWallPicture(getBatchOf(getCurFloorIndex())));
  _wall = wall.get();
  addLayer("donghuad_xiashuidao", 558, wall->getHeight())->putInSlot("bg", wall);
  if (GameConfigs::isOn("closeTowerAnim")) return;
  addLayer("donghuac_xiashuidao", 825, 1600);
  addLayer("donghuab_xiashuidao", 820, 1643);
}

// The layers stand on whole points, so that their pictures need only be copied.
void TowerShaftWidget::moveBgAnim() {
  const Size view = _tableView->getContentSize();
  const float share = std::abs(_tableView->getInnerContainerPosition().y) / (kBatchHeight - view.height);
  for (const BackLayer& layer : _layers)
    layer.node->setPosition(std::round(view.width / 2),
                            std::round(layer.startY - (layer.height - view.height) * share));
}

void TowerShaftWidget::showFloorsInSight() {
  const float bottom = -_tableView->getInnerContainerPosition().y, top = bottom + _tableView->getHeight();
  for (TowerFloorCellWidget* floor : _floors) {
    const float y = floor->getView()->getPosition().y;
    floor->setVisible(y - kGroundHeight < top && y + 2 * kFloorHeight > bottom);
  }
}

void TowerShaftWidget::createFloorView() {
  for (TowerFloorCellWidget* old : std::exchange(_floors, {})) {
    old->getView()->removeFromParent();
    releaseObject(old);
  }
  _isMoving = false;
  _batchIndex = getBatchOf(getCurFloorIndex());
  _wall->setPicture(getWallPicture(_batchIndex));
  for (int position = 1; position <= kFloorCount; ++position) {
    const int index = (_batchIndex - 1) * kFloorCount + position;
    if (index > _towerSystem->getCurStage()->getMaxFloor()) break;
    const Ref<Node> node = Layouts::load("asset/ui/tower/TowerFloorCell");
    node->setName("floor" + std::to_string(index));
    node->setTag(position);
    placeFloor(node.get());
    _tableView->addChild(node, 1 - position);
    _floors.push_back(bindWidget<TowerFloorCellWidget>(
        node.get(), {index, whenAtRest(_options.onTapFloor), whenAtRest(_options.onTapOwnFigure)}));
  }
  moveScrollView(0);
  moveBgAnim();
  showFloorsInSight();
}

void TowerShaftWidget::placeFloor(Node* floor) const {
  floor->setPosition(std::round((_tableView->getWidth() - floor->getWidth()) / 2), getBottomOf(floor->getTag()));
}

void TowerShaftWidget::fit() {
  _tableView->setContentSize(getView()->getContentSize());
  _tableView->setInnerContainerSize({_tableView->getWidth(), kBatchHeight});
  for (TowerFloorCellWidget* floor : _floors) placeFloor(floor->getView());
  moveScrollView(0);
  moveBgAnim();
  showFloorsInSight();
}

void TowerShaftWidget::moveScrollView(float seconds) {
  const int position = getCurFloorIndex() - (_batchIndex - 1) * kFloorCount;
  const float cellTop = position == kFloorCount ? kBatchHeight : getBottomOf(position + 1);
  const float offset = std::max(0.f, std::min(cellTop - kFloorTopInView, kBatchHeight - _tableView->getHeight()));
  _tableView->scrollToPosition({0, -offset}, seconds);
}

void TowerShaftWidget::refreshFloorView() {
  const int index = getCurFloorIndex();
  if (!findFloor(index) || !findFloor(index - 1)) return createFloorView();
  _isMoving = true;
  const auto arrive = whileAlive([this, index] {
    if (!findFloor(index) || !findFloor(index - 1)) return;
    moveScrollView(0);  // a click on the way stops the scrolling
    findFloor(index - 1)->setupView();
    findFloor(index)->updateView(whileAlive([this] { _isMoving = false; }));
  });
  findFloor(index - 1)->updateView(whileAlive([this, arrive] {
    moveScrollView(kShaftScrollSeconds);
    getView()->runAction(act::sequence({act::delay(kShaftScrollSeconds), act::call(arrive)}));
  }));
}

void TowerShaftWidget::updateCurrentFloor(Callback<void()> onEnd) {
  if (TowerFloorCellWidget* floor = getCurrentFloor()) floor->updateView(std::move(onEnd));
}

int TowerShaftWidget::getCurFloorIndex() const {
  const TowerFloor* floor = _towerSystem->getCurFloor();
  return floor ? floor->getIndex() : 1;
}

TowerFloorCellWidget* TowerShaftWidget::findFloor(int index) const {
  const int position = index - (_batchIndex - 1) * kFloorCount;
  return position >= 1 && position <= std::ssize(_floors) ? _floors[static_cast<size_t>(position - 1)] : nullptr;
}

Callback<void()> TowerShaftWidget::whenAtRest(Callback<void()> action) {
  return whileAlive([this, action] {
    if (!_isMoving) action();
  });
}
