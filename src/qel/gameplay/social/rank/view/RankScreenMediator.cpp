/*
 * Runs a leaderboard page whose lists stay in `RankSystem`'s model; the screen keeps the current
 * leaderboard's type, the row objects and the paging state. A subclass calls `setUpList` once,
 * then `showBoard`, which fills the own row, the header, the podium and the table in turn.
 * `changeBoard` fetches a first page before it ends in `showBoard`, while a pull goes through
 * `onPulled` and ends in `reloadTable`. Records are looked up by place whenever a row is filled or
 * touched, so a row holds no record of its own.
 */
#include "qel/gameplay/social/rank/view/RankScreenMediator.h"

#include "engine/anim/Clip.h"
#include "engine/anim/Skeleton.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoConfig.h"
#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/gameplay/social/rank/model/ClubRankRecord.h"
#include "qel/gameplay/social/rank/view/RankCell.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Injector.h"

namespace {

constexpr int kLeastRankRows = 5, kRowsAskedAgain = 10;
constexpr float kRankRowHeight = 96;

}  // namespace

// Defined here because the header only forward-declares `NewBaseRankCell`, which `_cells` holds by
// `Ref`.
RankScreenMediator::RankScreenMediator() = default;
RankScreenMediator::~RankScreenMediator() = default;

RankList& RankScreenMediator::getList() const { return *_rankSystem->getRankModel()->getRankListByType(_rankType); }
const RankConfig& RankScreenMediator::getConfig() const { return *_rankSystem->getRankModel()->findConfig(_rankType); }
int RankScreenMediator::getMostRows() const { return RankList::kMostRows; }

// Must run before `showBoard`, which reloads `_table` and writes into the own row. The table's
// template is cloned from that row while it is still the plain layout.
void RankScreenMediator::setUpList() {
  auto countRows = [this] {
    // `_table` is null until `placeOn` returns, so a count asked for during that call gives 0 and
    // doesn't look up a list before a leaderboard is set. Later there are at least five rows: with
    // 2 records, places 3 to 5 are filled with a null record.
    return _table ? static_cast<size_t>(std::max(getList().getRecordCount(), kLeastRankRows)) : 0;
  };
  _table = LuaTableView::placeOn(child("page.list"), {.cellNumFunc = whileAlive(countRows),
                                                      .cellTemplate = child("page.own")->clone(),
                                                      .fillCell = bind(&RankScreenMediator::fillRow),
                                                      .nextPageFunc = bind(&RankScreenMediator::onPulled),
                                                      .viewStyle = TableViewShowStyle::kOffHeightCell});
  child("page.own")->setTouchEnabled(true);
  child("page.own")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) openInfo(getList().getSelfRecord());
  }));
  ui::onTap(*this, child("page.first.figure"), [this] { openInfo(getList().getRecordByRank(1)); });
}

void RankScreenMediator::showBoard(int rankType) {
  // Set first, because `getList`, `getConfig` and `getCell` all go by `_rankType`.
  _rankType = rankType;
  showOwnRow();
  showHeader();
  showFirst();
  reloadTable();
}

void RankScreenMediator::showOwnRow() {
  Node* own = child("page.own");
  getCell(own).refreshView(getList().getSelfRecord(), {}, true, true);
  decorateRow(own);
}

// `_rankType` keeps its old value until the page has come, so after a failure the screen still
// works on the leaderboard it shows. The paging state is cleared right after the request is sent,
// which also lets a list that had stopped paging be pulled again.
void RankScreenMediator::changeBoard(int rankType, Callback<void()> onFailure) {
  _rankSystem->requestPage(rankType, {}, 1, getList().getRequestRankCountPerTime(),
                           whileAlive([=, this](const Value&) { showBoard(rankType); }), std::move(onFailure));
  _isPaging = false;
  _heldCount.reset();
}

// ---- Rows

NewBaseRankCell& RankScreenMediator::getCell(Node* row) {
  // Table rows are used again for other places, so the cell object is kept by row node. The class
  // of the object comes from the leaderboard's config; when the type has changed, the object is
  // replaced, injected and given its view anew.
  Cell& cell = _cells[row];
  if (!cell.object || cell.rankType != _rankType) {
    cell = {_rankType, getConfig().RankCellClass(getConfig().resFile, row)};
    getInjector()->injectInto(cell.object.get());
    cell.object->createView();
  }
  return *cell.object;
}

void RankScreenMediator::shiftColumn(Node* node, float distance) {
  // The x of the layout is stored on the first call, so shifts don't add up: a node laid out at
  // 100 goes to 150 for a distance of 50, and back to 100 for 0.
  if (!node->getUserValue("laidOutX")) node->setUserValue("laidOutX", node->getPosition().x);
  node->setPosition(static_cast<float>(node->getUserValue("laidOutX").asNumber()) + distance, node->getPosition().y);
}

void RankScreenMediator::fillRow(Node* row, int index) {
  const int place = index + 1;
  const BaseRankRecord* record = getList().getRecordByRank(place);
  row->setColorTransform({1, 1, 1, 1});
  getCell(row).refreshView(record, {}, record && record->getRid() == _developSystem->getPlayer()->getRid(), false,
                           place);
  decorateRow(row);
  row->setTouchEnabled(true);
  // Lets the touch reach the table too, so that a drag which starts on a row can scroll.
  row->setSwallowTouches(false);
  row->addTouchEventListener(
      whileAlive([this, place](Node* sender, TouchEventType type) { onTouchRow(sender, type, place); }));
}

void RankScreenMediator::onTouchRow(Node* row, TouchEventType type, int place) {
  // Tells a tap from a scroll: the touch counts only if the list has moved by no more than 1 since
  // it began. The row looks pressed only until the next touch event of another type. Filler rows
  // have no record and open nothing.
  const float offset = _table->getContentOffset().y;
  getCell(row).setPressed(type == TouchEventType::kBegan);
  if (type == TouchEventType::kBegan) _touchedAtOffset = offset;
  const BaseRankRecord* record = getList().getRecordByRank(place);
  if (type != TouchEventType::kEnded || std::abs(offset - _touchedAtOffset) > 1 || !record) return;
  qelAudio::play("Se_Click_Open_2");
  openInfo(record);
}

void RankScreenMediator::openInfo(const BaseRankRecord* record) {
  // The cast of a null record gives null as well, so a missing record falls through both branches.
  if (const auto* club = dynamic_cast<const ClubRankRecord*>(record))
    dispatch(PopupEvent("ClubInfoTipView", Value::map({{"info", Value::map({{"clubId", club->getClubId()}})}})));
  else if (record)
    _playerInfoSystem->tryEnterInfoView(PlayerInfoShowEvn::kCommon, record->getRid());
}

void RankScreenMediator::showFirst() {
  const BaseRankRecord* first = getList().getRecordByRank(1);
  Node* place = child("page.first.figure.feet");
  place->removeAllChildren();
  child("page.first")->setVisible(first != nullptr);
  child("page.nobody")->setVisible(first == nullptr);
  if (first) {
    Node* light = child("page.first.light");
    // The light is created once and kept, while the figure and the emblem are built anew for each
    // leaderboard.
    if (light->getChildren().empty()) light->addChild(Clip::create("donghuaDiceng_paihangbang"));
    const auto* club = dynamic_cast<const ClubRankRecord*>(first);
    Node* emblem = child("page.first.figure.emblem");
    emblem->removeAllChildren();
    if (club) GameStyle::addToCenterWithAutoScale(emblem, IconFactory::createClubIcon(club->getClubIcon()));
    // Stays null for a club, which shows its emblem instead, and when no figure could be created.
    if (Ref<RoleFigure> figure = club ? nullptr
                                      : RoleFactory::createRoleBehavioralAnim(
                                            first->getAvatarId().empty() ? "Model_H001" : first->getAvatarId())) {
      figure->setScale(0.6f);
      place->addChild(figure);
    }
    GameStyle::textRunHorizontalScrollAction(child<Text>("page.first.name.txt_name"),
                                             club ? club->getClubName() : first->getNickName(), true);
  }
  onFirstShown();
}

// ---- Paging

void RankScreenMediator::reloadTable() {
  _table->reloadData();
  // Set only after a pull. The offset grows with the rows that were added, leaving 1.2 rows'
  // height: from 20 to 40 records it is -20 * 96 + 115.2 = -1804.8. If nothing was added it is 0.
  if (_heldCount) {
    const auto added = static_cast<float>(getList().getRecordCount() - *_heldCount);
    _table->setContentOffset({0, added == 0 ? 0 : -added * kRankRowHeight + kRankRowHeight * 1.2f});
  }
  _table->runShowAction(TableViewShowStyle::kOffHeightCell);
  _heldCount.reset();
  _isPaging = false;
}

// Called when the list is pulled. If a page doesn't come, no further one is asked for until the tab changes.
void RankScreenMediator::onPulled() {
  const int held = getList().getRecordCount();
  if (_isPaging || _table->getInnerContainerSize().height <= _table->getHeight() || held >= getMostRows()) return;
  _isPaging = true;
  _heldCount = held;
  if (!_rankSystem->isServerDataEnough(_rankType)) return;
  // Asks again for the last rows already held, along with the new ones. With 20 held and 20 per
  // request, the range is 10 to 40; with 5 held it starts at 1. The end never passes
  // `getMostRows`.
  const int first = std::max(held - kRowsAskedAgain, 1);
  const int last = std::min(first + kRowsAskedAgain + getList().getRequestRankCountPerTime(), getMostRows());
  _rankSystem->requestRankData(_rankType, first, last, whileAlive([this] {
                                 showOwnRow();
                                 reloadTable();
                               }));
}
