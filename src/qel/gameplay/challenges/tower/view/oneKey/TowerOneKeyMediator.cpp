#include "qel/gameplay/challenges/tower/view/oneKey/TowerOneKeyMediator.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "vosk/Injector.h"

void TowerOneKeyMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _data = data;
  _page = std::clamp<int>(data["showType"].asInt32(kRewards), kRewards, kBoxes);
  bindFrame(Strings::get("Tower_Text60"));
  showView();
}

void TowerOneKeyMediator::showNextView() {
  if (_page == kBoxes) return;
  ++_page;
  showView();
}

void TowerOneKeyMediator::showView() {
  static constexpr const char* kViews[] = {"TowerOneKeyRewardView", "TowerOneKeyBuffView", "TowerOneKeyBoxView"};
  if (_page == kBuffs && !_towerSystem->isContinueOneKeyFloorUp()) _page = kBoxes;
  showTitles();
  const Ref<Node> view = getInjector()->createView(kViews[_page - 1]);
  if (!view) return;
  child("main.page")->removeAllChildren();
  view->setName("view");
  view->setAnchorPoint({0, 0});
  view->setPosition(0, 0);
  if (auto* page = dynamic_cast<TowerOneKeyPage*>(addSubLayerTo(child("main.page"), view)))
    page->setupView(Value::map({{"mediator", Ref<TowerOneKeyMediator>(this)}, {"response", _data}}));
}

void TowerOneKeyMediator::showTitles() {
  for (const int page : {kRewards, kBuffs, kBoxes}) {
    Text* title = child<Text>("main.title" + std::to_string(page));
    title->setFontSize(page == _page ? 26 : 20);
    title->setTextColor(Color::hex(page == _page ? 0xd9640a : 0x7d88a3));
    if (page == _page) child("main.marker")->setPosition(title->getPosition() - Vec2{0, 19});
  }
}

// ---- Its pages

void TowerOneKeyPage::setupView(const Value& data) {
  _parentMediator = WeakRef<TowerOneKeyMediator>(data["mediator"].asObject<TowerOneKeyMediator>());
}

LuaTableView* TowerOneKeyPage::placeList(Callback<size_t()> count, Callback<void(Node*, size_t)> fill) {
  constexpr float kEndMargin = 50;
  const Size size = child("clone_floor")->getContentSize();
  const auto sizeOf = [=](int index) {
    return Size{size.width + (static_cast<size_t>(index) + 1 == count() ? kEndMargin : 0), size.height};
  };
  return LuaTableView::placeOn(child("main.list"),
                               {.cellNumFunc = count,
                                .cellTemplate = Ref<Node>(child("clone_floor")),
                                .fillCell = [fill](Node* cell, int index) { fill(cell, static_cast<size_t>(index)); },
                                .cellSizeFunc = sizeOf,
                                .didScroll = whileAlive([this] { hideItemTips(*this); }),
                                .direction = ScrollDirection::kHorizontal,
                                .gap = 10});
}

std::string TowerOneKeyPage::nameFloor(std::string_view floorId) const {
  return Strings::get("Tower_Text65", {{"floor", _towerSystem->getTowerModel()->getFloorIndex(floorId)}});
}
