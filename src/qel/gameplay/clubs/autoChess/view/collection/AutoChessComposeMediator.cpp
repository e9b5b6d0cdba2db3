#include "qel/gameplay/clubs/autoChess/view/collection/AutoChessComposeMediator.h"

#include "engine/nodes/Actions.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/clubs/autoChess/AutoChessEvents.h"
#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"
#include "qel/gameplay/clubs/autoChess/view/collection/CardFigures.h"
#include "qel/gameplay/clubs/autoChess/view/collection/ComposePanelWidget.h"
#include "qel/gameplay/clubs/autoChess/view/table/CardGridWidget.h"

namespace {

constexpr int kComposeColumns = 4, kSortTabCount = 4;
constexpr float kComposeRowHeight = 148, kRowsBelowComposed = 2.5f, kRowStaggerSeconds = 0.05f;

}  // namespace

void AutoChessComposeMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  mapEventListener(EVT_AUTO_COMPOSE_CARD_SUC, &AutoChessComposeMediator::onComposed);
  _panel = bindWidget<ComposePanelWidget>("left");
  bindGrid();
  bindTabs();
  ui::onTap(*this, child("top.btn_filter"), [this] { onClickFilter(); });
  refreshView();
}

void AutoChessComposeMediator::bindGrid() {
  for (const char* path : {"right.grid_bg", "right.grid", "right.blocker"})
    growWithWindow(*child(path),
                   [part = child(path)](Size more) { GameStyle::resizeWidgetByDeltaHeight(part, more.height); });
  const auto makeCard = [this](int index) {
    const CardEntry& entry = _list[static_cast<size_t>(index)];
    return Ref<Node>(CardFigures::createCard(entry.getId(), entry.quality, entry.count));
  };
  _grid = bindWidget<CardGridWidget>("right.grid", {.columns = kComposeColumns,
                                                    .rowHeight = kComposeRowHeight,
                                                    .cardScale = 0.56f,
                                                    .count = [this] { return _list.size(); },
                                                    .makeCard = makeCard,
                                                    .isChosen = [this](int index) { return isSelected(index); },
                                                    .onTap = [this](int index) { onClickCard(index); }});
}

void AutoChessComposeMediator::bindTabs() {
  std::vector<Node*> tabs;
  for (int tab = 1; tab <= kSortTabCount; ++tab)
    setTabText(tabs.emplace_back(child(StringFormat("top.tabs.tab{}", tab))),
               Strings::get(StringFormat("AutoChessFilterUI_{}", tab)));
  _tabs = autoManageObject(make<TabController>(tabs, onTab(bind(&AutoChessComposeMediator::onClickTab))));
  _tabs->refreshSelectBtn(tabs.front());
}

void AutoChessComposeMediator::refreshView() {
  _checkCondition = {};
  _panel->select({});
  showListFromFirst();
  playEntrance();
}

void AutoChessComposeMediator::rebuildList() {
  _list = filterCardEntries(_autoChessSystem->getAutoChess().listFreeCopies(), _checkCondition);
  sortCardEntries(_list, _tab);
  showEmptyNote(child("right.grid_bg"), _list.empty() ? Strings::get("AutoChess_NoCards") : "", Ground::kDark);
}

void AutoChessComposeMediator::showListFromFirst() {
  rebuildList();
  if (!_list.empty()) _panel->select(_list.front());
  _grid->reload();
}

bool AutoChessComposeMediator::isSelected(int index) const {
  const std::optional<CardEntry>& selected = _panel->getSelected();
  return selected && _list[static_cast<size_t>(index)].is(selected->getId(), selected->quality);
}

void AutoChessComposeMediator::onClickCard(int index) {
  if (isSelected(index)) return;
  _panel->select(_list[static_cast<size_t>(index)]);
  _grid->showChosen();
}

void AutoChessComposeMediator::onClickTab(int tab) {
  if (std::exchange(_tab, static_cast<CardTabType>(tab)) != static_cast<CardTabType>(tab)) showListFromFirst();
}

void AutoChessComposeMediator::onClickFilter() {
  dispatch(PopupEvent("AutoChessComposeCheckView", {}, whileAlive([this](const Value& answer) {
                        if (!answer["checkCondition"]) return;
                        _checkCondition = answer["checkCondition"];
                        showListFromFirst();
                      })));
}

void AutoChessComposeMediator::onComposed(const Event& event) {
  _panel->playComposing([this, composed = event.getData()] { showComposed(composed); });
}

void AutoChessComposeMediator::showComposed(const Value& composed) {
  rebuildList();
  const int index = findCardEntry(_list, composed["cardId"].text(), composed["cardQuality"].asInt32());
  _panel->select(index < 0 ? std::nullopt : std::optional(_list[static_cast<size_t>(index)]));
  _grid->reload();
  if (index >= kComposeColumns) scrollTo(index);
  if (composed["cardData"])
    dispatch(ViewEvent(EVT_SHOW_POPUP, "getRewardView", {}, Value::map({{"rewards", composed["cardData"]}})));
}

void AutoChessComposeMediator::scrollTo(int index) {
  LuaTableView* table = _grid->getTable();
  const auto rows = static_cast<float>(table->getCellCount()), row = static_cast<float>(index / kComposeColumns + 1);
  const float hidden = rows * kComposeRowHeight - table->getViewSize().height;
  if (hidden > 0)
    table->setContentOffset({0, -std::clamp((rows - row - kRowsBelowComposed) * kComposeRowHeight, 0.f, hidden)});
}

void AutoChessComposeMediator::playEntrance() {
  for (const char* path : {"top.tabs", "right.grid_bg"}) {
    child(path)->stopAllActions();
    child(path)->setOpacity(0);
    child(path)->runAction(act::fadeIn(0.1f));
  }
  child("top.tabs")->setPosition(0, 60);
  child("top.tabs")->runAction(act::moveTo(0.15f, {}));
  playRowsEntrance();
  if (_panel->getSelected()) _panel->playEntrance();
}

// Lets the rows come in one after the other. Until the last one does, the grid takes no touches.
void AutoChessComposeMediator::playRowsEntrance() {
  float delay = 0;
  for (int index = 0; Node* row = _grid->getTable()->cellAtIndex(index); ++index) {
    delay += kRowStaggerSeconds;
    row->setOpacity(0);
    row->runAction(act::sequence({act::delay(delay), act::fadeIn(0.3f)}));
    row->runAction(act::sequence({act::moveBy(0, {20, 0}), act::delay(delay), act::moveBy(0.2f, {-20, 0})}));
  }
  Node* blocker = child("right.blocker");
  blocker->setVisible(true);
  blocker->runAction(act::sequence({act::delay(delay), act::hide()}));
}
