#include "qel/assets/widgets/RedPoint.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"

namespace {

constexpr int kInFront = 99900;
constexpr Vec2 kFromCorner{-8, -8};
constexpr std::string_view kNumberName = "txt_number";

RedPointManager* runningManager = nullptr;
std::vector<RedPoint*> pointsOnStage;

}  // namespace

RedPointManager::RedPointManager() { runningManager = this; }
RedPointManager* RedPointManager::getInstance() { return runningManager; }
void RedPointManager::userInject() { mapEventListener(EVT_REDPOINT_REFRESH, &RedPointManager::onRefresh); }

void RedPointManager::onDispose() {
  if (runningManager == this) runningManager = nullptr;
  Injectable::onDispose();
}

void RedPointManager::onRefresh() {
  for (RedPoint* point : pointsOnStage) point->refreshSoon();
  std::erase_if(_objects, [](const Entry& entry) { return entry.object.empty(); });
  std::vector<Entry> objects = _objects;
  for (const Entry& entry : objects) entry.refresh();
}

Ref<Node> RedPoint::createDefaultNode() { return make<Image>("asset/ui/common/img_common_red_point.png"); }

RedPoint::RedPoint(const Ref<Node>& dot, Node* parent, Callback<bool()> check) : _dot(dot), _check(std::move(check)) {
  setName("red_point");
  setCascade(true);
  dot->setName("dot");
  dot->setVisible(false);
  addChild(dot);
  setPosition(Vec2{parent->getWidth(), parent->getHeight()} + kFromCorner);
  parent->addChild(Ref<Node>(this), kInFront);
}

RedPoint* RedPoint::addTo(Node* parent, Callback<bool()> check) {
  return make<RedPoint>(createDefaultNode(), parent, std::move(check)).get();
}

void RedPoint::onEnter() {
  pointsOnStage.push_back(this);
  refreshSoon();
}

void RedPoint::onExit() { std::erase(pointsOnStage, this); }

// Points that can't be seen, such as those of a screen under another one, wait until they can be seen.
void RedPoint::update(float) {
  if (!getParent()->isShown()) return;
  setUpdating(false);
  refresh();
}

void RedPoint::refresh() { show(_check()); }
void RedPoint::show(bool isShown) { _dot->setVisible(isShown); }
void RedPoint::offset(float dx, float dy) { setPosition(getPosition() + Vec2{dx, dy}); }
void RedPoint::posite(float x, float y) { setPosition(x, y); }

Ref<Node> NumberRedPoint::createDefaultNode() {
  auto badge = make<Image>("asset/ui/common/img_common_red_number.png");
  auto number = make<Text>("", 17);
  number->setFont("primary");
  number->setName(kNumberName);
  number->setPosition(badge->getWidth() / 2, badge->getHeight() / 2 + 1);
  badge->addChild(number);
  return badge;
}

NumberRedPoint::NumberRedPoint(const Ref<Node>& badge, Node* parent, Callback<int()> count)
    : RedPoint(badge, parent, {}), _count(std::move(count)) {}

NumberRedPoint* NumberRedPoint::addTo(Node* parent, Callback<int()> count) {
  return make<NumberRedPoint>(createDefaultNode(), parent, std::move(count)).get();
}

void NumberRedPoint::refresh() {
  int count = _count();
  show(count > 0);
  if (auto* number = getView()->child<Text>(kNumberName))
    number->setString(count > 99 ? "99+" : StringFormat("{}", count));
}
