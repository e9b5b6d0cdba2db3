#include "qel/assets/widgets/LuaTableView.h"

#include <algorithm>
#include <charconv>

#include "qel/assets/actions/ActionLibrary.h"
#include "qel/base/view/FitView.h"

namespace {

constexpr int kEntranceTag = 20801;
constexpr float kNextPagePull = 35;

struct Entrance {
  Vec2 from;
  float overshoot = 0;
};

Entrance entranceOf(TableViewShowStyle style, Size cell) {
  switch (style) {
    case TableViewShowStyle::kOffHeightCell: return {{0, -cell.height}};
    case TableViewShowStyle::kOffWidthCell: return {{cell.width, 0}};
    case TableViewShowStyle::kReboundXCell: return {{cell.width, 0}, 12};
    default: return {};
  }
}

}  // namespace

LuaTableView::LuaTableView(Size size, TableSource source) : ScrollView(size), _source(std::move(source)) {
  setDirection(_source.direction);
  setScrollHandler([this] {
    if (_isLoading) return;
    showCellsInSight();
    watchPull();
    _source.didScroll();
  });
}

LuaTableView* LuaTableView::placeOn(Node* place, TableSource source) {
  if (source.cellTemplate) source.cellTemplate->setVisible(false);
  auto table = make<LuaTableView>(place->getContentSize(), std::move(source));
  place->addChild(table);
  growWithParent(*table);
  table->reloadData();
  return table.get();
}

void LuaTableView::reloadData(bool keepsOffset) {
  _isLoading = true;
  endEntrance();
  // The cells are hidden from last to first, since the one hidden last is used again first: each row gets its own cell
  // back.
  for (size_t i = _shown.size(); i-- > 0;) hideCell(_shown[i]);
  _shown.clear();
  measure();

  setInnerContainerSize(isVertical() ? Size{getWidth(), _contentLength} : Size{_contentLength, getHeight()});
  Vec2 beginning = isVertical() ? Vec2{0, getHeight() - _contentLength} : Vec2{};
  // The first cells stay where they are when others come behind them.
  setInnerContainerPosition(keepsOffset ? clampPosition(getInnerContainerPosition()) : beginning);
  _isLoading = false;
  _isPulled = false;
  showCellsInSight();
  if (std::exchange(_isFirstEnter, false)) runShowAction(_source.viewStyle);
}

void LuaTableView::reloadDataWithAnim() {
  _isFirstEnter = true;
  reloadData();
}

void LuaTableView::measure() {
  _count = _source.cellNumFunc();
  _starts.clear();
  if (_source.cellSizeFunc) {
    _starts.reserve(_count + 1);
    float start = 0;
    for (size_t i = 0; i < _count; ++i) {
      _starts.push_back(start);
      start += along(_source.cellSizeFunc(static_cast<int>(i))) + _source.gap;
    }
    _starts.push_back(start);
  } else if (_source.cellTemplate) {
    _cellLength = along(_source.cellTemplate->getContentSize()) + _source.gap;
  }
  _contentLength = _count == 0 ? 0 : endOf(_count - 1);
}

float LuaTableView::startOf(size_t index) const {
  return _starts.empty() ? _cellLength * static_cast<float>(index) : _starts[index];
}

void LuaTableView::showCellsInSight() {
  Vec2 inner = getInnerContainerPosition();
  float from = isVertical() ? inner.y + getInnerContainerSize().height - getHeight() : -inner.x;
  float to = from + along(getViewSize());

  // The first cell that ends after `from`, and the first one that starts after `to`.
  auto findCell = [this](auto isBefore) {
    size_t low = 0, high = _count;
    while (low < high) {
      size_t middle = (low + high) / 2;
      if (isBefore(middle))
        low = middle + 1;
      else
        high = middle;
    }
    return static_cast<int>(low);
  };
  int first = findCell([=, this](size_t i) { return endOf(i) <= from; });
  int last = findCell([=, this](size_t i) { return startOf(i) < to; });

  while (!_shown.empty() && _first < first) {
    hideCell(_shown.front());
    _shown.pop_front();
    ++_first;
  }
  while (!_shown.empty() && _first + static_cast<int>(_shown.size()) > last) {
    hideCell(_shown.back());
    _shown.pop_back();
  }
  if (_shown.empty()) _first = first;
  while (_first > first) showCell(--_first, true);
  while (_first + static_cast<int>(_shown.size()) < last) showCell(_first + static_cast<int>(_shown.size()), false);
}

void LuaTableView::showCell(int index, bool isAtFront) {
  Ref<Node> used;
  if (!_free.empty()) {
    used = std::move(_free.back());
    _free.pop_back();
  }
  Ref<Node> cell = createCell(used, index);
  if (used && cell != used) used->removeFromParent();
  if (!cell) cell = make<Node>();
  if (!cell->getParent()) getInnerContainer()->addChild(cell);
  cell->setVisible(true);
  placeCell(*cell, index);
  if (isAtFront)
    _shown.push_front(cell);
  else
    _shown.push_back(cell);
}

Ref<Node> LuaTableView::createCell(const Ref<Node>& used, int index) {
  if (_source.cellAtIndexFunc) return _source.cellAtIndexFunc(used, index);
  Ref<Node> cell = used ? used : _source.cellTemplate ? _source.cellTemplate->clone() : make<Node>();
  // The cell is put on the stage before it is filled, since what the callback adds may need that.
  cell->setVisible(true);
  if (!used) getInnerContainer()->addChild(cell);
  _source.fillCell(cell.get(), index);
  return cell;
}

// Hides the cell and keeps it for the next row that comes into view.
void LuaTableView::hideCell(const Ref<Node>& cell) {
  if (_isEntering) cell->setColorTransform({1, 1, 1, 1});
  cell->stopActionByTag(kEntranceTag);
  cell->setVisible(false);
  _free.push_back(cell);
}

void LuaTableView::placeCell(Node& cell, int index) const {
  float start = startOf(static_cast<size_t>(index));
  Size size = cell.getContentSize();
  Vec2 corner = isVertical() ? Vec2{0, getInnerContainerSize().height - start - size.height} : Vec2{start, 0};
  Vec2 anchor = cell.getAnchorPoint();
  cell.setPosition(corner + Vec2{size.width * anchor.x, size.height * anchor.y});
}

Node* LuaTableView::cellAtIndex(int index) const {
  int place = index - _first;
  return place >= 0 && place < static_cast<int>(_shown.size()) ? _shown[static_cast<size_t>(place)].get() : nullptr;
}

void LuaTableView::scrollToCell(int index, float seconds) {
  float start = startOf(static_cast<size_t>(std::clamp<int>(index, 0, static_cast<int>(_count))));
  Vec2 place = isVertical() ? Vec2{0, getHeight() - getInnerContainerSize().height + start} : Vec2{-start, 0};
  scrollToPosition(clampPosition(place), seconds);
}

Node* LuaTableView::getChildByName(std::string_view name) const {
  int index = -1;
  auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), index);
  bool isNumber = error == std::errc() && end == name.data() + name.size();
  return isNumber ? cellAtIndex(index) : ScrollView::getChildByName(name);
}

void LuaTableView::onResized() {
  ScrollView::onResized();
  if (_count > 0) reloadData(true);
}

void LuaTableView::runShowAction(TableViewShowStyle style) {
  endEntrance();
  if (style == TableViewShowStyle::kNormal) return;
  constexpr float kTime = 0.2f, kStep = 0.04f, kReboundTime = 0.08f;
  _isEntering = true;
  for (size_t i = 0; i < _shown.size(); ++i) {
    Node& cell = *_shown[i];
    Entrance entrance = entranceOf(style, cell.getContentSize());
    size_t turn = _source.seqStyle == TableViewSeqStyle::kDownUp ? _shown.size() - 1 - i : i;
    cell.setColorTransform({1, 1, 1, 0});
    cell.setPosition(cell.getPosition() + entrance.from);
    Ref<Action> move = act::easeSineOut(act::moveBy(kTime, entrance.from * -1 - Vec2{entrance.overshoot, 0}));
    cell.runAction(
        act::sequence({act::delay(kStep * static_cast<float>(turn)), act::spawn({CascadeFadeTo(kTime, 1), move}),
                       act::moveBy(kReboundTime, {entrance.overshoot, 0})})
            ->tagWith(kEntranceTag));
  }
}

void LuaTableView::endEntrance() {
  if (!std::exchange(_isEntering, false)) return;
  for (size_t i = 0; i < _shown.size(); ++i) {
    _shown[i]->stopActionByTag(kEntranceTag);
    _shown[i]->setColorTransform({1, 1, 1, 1});
    placeCell(*_shown[i], _first + static_cast<int>(i));
  }
}

bool LuaTableView::followTouch(TouchEventType type, Vec2 worldPoint) {
  if (type == TouchEventType::kBegan) {
    endEntrance();
    _isPulled = false;
  }
  return ScrollView::followTouch(type, worldPoint);
}

// A mouse wheel can't pull the list past its end, so reaching the end asks for the next page.
bool LuaTableView::turnWheel(Vec2 notches) {
  endEntrance();
  if (!ScrollView::turnWheel(notches)) return false;
  const bool isAtEnd = isVertical() ? getDestination().y >= 0 : getDestination().x <= getWidth() - _contentLength;
  if (!isAtEnd) _isPulled = false;
  if (isAtEnd && _source.nextPageFunc && !std::exchange(_isPulled, true)) _source.nextPageFunc();
  return true;
}

void LuaTableView::watchPull() {
  if (!_source.nextPageFunc || _isPulled || !isDragging() || _contentLength <= along(getViewSize())) return;
  Vec2 offset = getContentOffset();
  float pull = isVertical() ? offset.y : getWidth() - _contentLength - offset.x;
  if (pull <= kNextPagePull) return;
  _isPulled = true;
  _source.nextPageFunc();
}
