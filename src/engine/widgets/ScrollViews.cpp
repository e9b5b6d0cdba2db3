#include "engine/widgets/ScrollViews.h"

#include <charconv>
#include <cmath>

namespace {

constexpr float kDragBegins = 5;            // points that the finger has to move
constexpr float kPullingPastTheEnd = 0.5f;  // the share of the finger's way that the panel follows
constexpr float kGlideSeconds = 0.325f;     // a free glide slows down to a third in this time
constexpr float kSpring = 14;
constexpr float kStandstill = 8;  // points a second
constexpr float kPageSeconds = 0.3f;
constexpr float kNotchPoints = 90, kNotchSeconds = 0.2f;

// Moves the panel along one axis after the finger has let go. Inside its bounds it slows down; outside it is drawn back
// without swinging.
void glide(float& place, float& speed, float edge, float seconds) {
  float outside = place - edge;
  if (outside == 0) {
    float slower = std::exp(-seconds / kGlideSeconds);
    place += speed * kGlideSeconds * (1 - slower);
    speed *= slower;
    return;
  }
  float pull = speed + kSpring * outside, fading = std::exp(-kSpring * seconds);
  place = edge + (outside + pull * seconds) * fading;
  speed = (speed - kSpring * pull * seconds) * fading;
}

}  // namespace

// ---- ScrollView

ScrollView::ScrollView() : ScrollView(make<Node>()) {}

ScrollView::ScrollView(Size size) : ScrollView() { setContentSize(size); }

ScrollView::ScrollView(const Ref<Node>& inner) {
  inner->setCascade(true);
  addPart(inner);
  _inner = inner;
  setClipping(true);
  setCascade(true);
  setTouchEnabled(true);
  setFollowingTouches(true);
}

Node& ScrollView::getChildHolder() { return _inner ? *_inner : *this; }

Node* ScrollView::getInnerContainer() const {
  const_cast<ScrollView*>(this)->refreshInner();
  return _inner.get();
}

void ScrollView::setDirection(ScrollDirection direction) {
  _direction = direction;
  onResized();
}

void ScrollView::setInnerContainerSize(Size size) {
  Vec2 place = _inner->getPosition() + Vec2{0, _inner->getHeight() - size.height};
  _inner->setContentSize(size);
  _inner->setPosition(_motion == Motion::kRest ? clampPosition(place) : place);
}

void ScrollView::onResized() {
  if (!_inner) return;
  // The upper edge stays in sight, also if the inner panel gets another height here.
  const Vec2 place = _inner->getPosition();
  const float above = place.y + _inner->getHeight() - _viewSize.height;
  _viewSize = getContentSize();
  refreshInner();
  _inner->setPosition(clampPosition({place.x, getHeight() + above - _inner->getHeight()}));
}

Vec2 ScrollView::clampPosition(Vec2 position) const {
  float free = getWidth() - _inner->getWidth(), freeAbove = getHeight() - _inner->getHeight();
  return {free >= 0 ? 0 : std::clamp(position.x, free, 0.f),
          freeAbove >= 0 ? freeAbove : std::clamp(position.y, freeAbove, 0.f)};
}

void ScrollView::setInnerContainerPosition(Vec2 position) {
  refreshInner();
  if (_motion == Motion::kDrag) {
    _innerFrom = _innerFrom + position - _inner->getPosition();
  } else {
    setMotion(Motion::kRest);
  }
  moveInner(position);
}

void ScrollView::moveInner(Vec2 position) {
  if (position == _inner->getPosition()) return;
  _inner->setPosition(position);
  _scrolled();
}

void ScrollView::setMotion(Motion motion) {
  _motion = motion;
  setUpdating(motion != Motion::kRest);
}

void ScrollView::stopScrolling() { setMotion(Motion::kRest); }

void ScrollView::scrollToPercentVertical(float percent, float seconds, bool easing) {
  float free = getHeight() - getInnerContainerSize().height;
  scrollToPosition({_inner->getPosition().x, free * (1 - percent / 100)}, seconds, easing);
}

void ScrollView::scrollToPercentHorizontal(float percent, float seconds, bool easing) {
  float free = getWidth() - getInnerContainerSize().width;
  scrollToPosition({free * percent / 100, _inner->getPosition().y}, seconds, easing);
}

void ScrollView::scrollToPosition(Vec2 innerPosition, float seconds, bool easing) {
  refreshInner();
  _target = clampPosition(innerPosition);
  _innerFrom = _inner->getPosition();
  _time = 0;
  _duration = seconds;
  _easing = easing;
  setMotion(Motion::kTimed);
  if (seconds <= 0) moveTimed(0);
}

bool ScrollView::turnWheel(Vec2 notches) {
  if (_direction == ScrollDirection::kVertical) notches.x = 0;
  if (_direction == ScrollDirection::kHorizontal) notches = {notches.x + notches.y, 0};
  const Size inner = getInnerContainerSize();
  if ((notches.x == 0 || inner.width <= getWidth()) && (notches.y == 0 || inner.height <= getHeight())) return false;
  scrollToPosition(getDestination() + Vec2{-notches.x, notches.y} * kNotchPoints, kNotchSeconds);
  return true;
}

bool ScrollView::followTouch(TouchEventType type, Vec2 worldPoint) {
  Vec2 point = convertToNodeSpace(worldPoint);
  switch (type) {
    case TouchEventType::kBegan:
      setMotion(Motion::kRest);
      _touchFrom = point;
      return false;
    case TouchEventType::kMoved:
      if (_motion == Motion::kDrag) {
        drag(point);
      } else if (wantsDrag(point - _touchFrom)) {
        _touchFrom = point;
        _lastInner = _inner->getPosition();
        // A panel that is caught while it comes back from past its end doesn't jump.
        Vec2 resting = clampPosition(_lastInner);
        _innerFrom = resting + (_lastInner - resting) * (1 / kPullingPastTheEnd);
        _velocity = {};
        setMotion(Motion::kDrag);
      }
      return _motion == Motion::kDrag;
    case TouchEventType::kEnded: endDrag(false); break;
    case TouchEventType::kCancelled: endDrag(true); break;
  }
  return false;
}

bool ScrollView::wantsDrag(Vec2 way) const {
  float x = std::abs(way.x), y = std::abs(way.y);
  bool movesX = _direction != ScrollDirection::kVertical && (_bounce || _inner->getWidth() > getWidth());
  bool movesY = _direction != ScrollDirection::kHorizontal && (_bounce || _inner->getHeight() > getHeight());
  if (movesX && movesY) return std::max(x, y) > kDragBegins;
  return (movesX && x > kDragBegins && x >= y) || (movesY && y > kDragBegins && y >= x);
}

void ScrollView::drag(Vec2 point) {
  Vec2 way = point - _touchFrom;
  if (_direction == ScrollDirection::kVertical) way.x = 0;
  if (_direction == ScrollDirection::kHorizontal) way.y = 0;
  Vec2 wanted = _innerFrom + way, resting = clampPosition(wanted);
  moveInner(_bounce ? resting + (wanted - resting) * kPullingPastTheEnd : resting);
}

void ScrollView::endDrag(bool isCancelled) {
  // This is also needed after a mere touch, which may have stopped a glide half-way.
  letGo(isDragging() && !isCancelled && _inertia ? _velocity : Vec2{});
}

void ScrollView::letGo(Vec2 velocity) {
  _velocity = velocity;
  setMotion(Motion::kFree);
}

void ScrollView::update(float seconds) {
  switch (_motion) {
    case Motion::kRest: break;
    case Motion::kFree: moveFreely(seconds); break;
    case Motion::kTimed: moveTimed(seconds); break;
    case Motion::kDrag: {
      if (seconds <= 0) break;
      Vec2 place = _inner->getPosition();
      _velocity = _velocity * 0.3f + (place - _lastInner) * (0.7f / seconds);
      _lastInner = place;
    }
  }
}

void ScrollView::moveFreely(float seconds) {
  Vec2 place = _inner->getPosition(), edge = clampPosition(place);
  glide(place.x, _velocity.x, edge.x, seconds);
  glide(place.y, _velocity.y, edge.y, seconds);
  Vec2 resting = clampPosition(place), outside = place - resting;
  bool stands = std::max(std::abs(_velocity.x), std::abs(_velocity.y)) < kStandstill &&
                std::max(std::abs(outside.x), std::abs(outside.y)) < 0.5f;
  if (stands) setMotion(Motion::kRest);
  moveInner(stands || !_bounce ? resting : place);
}

void ScrollView::moveTimed(float seconds) {
  _time += seconds;
  float progress = _time < _duration ? _time / _duration : 1;
  if (progress == 1) setMotion(Motion::kRest);
  float way = _easing ? 1 - std::pow(1 - progress, 3.f) : progress;
  moveInner(progress == 1 ? _target : _innerFrom + (_target - _innerFrom) * way);
  if (progress == 1) onArrived();
}

Ref<Node> ScrollView::createClone() const { return make<ScrollView>(); }

void ScrollView::copyTo(Node& copy) const {
  ScrollView& view = static_cast<ScrollView&>(copy);
  view._direction = _direction;
  view._bounce = _bounce;
  view._inertia = _inertia;
  Panel::copyTo(copy);
  view._inner->setContentSize(_inner->getContentSize());
  view._inner->setPosition(_inner->getPosition());
}

// ---- ListView

// The inner panel of a list. It knows how far each item lies from the top or the left.
class ListView::Row : public Node {
 public:
  void insert(const Ref<Node>& item, size_t index) {
    _insertAt = index;
    addChild(item);
    if (items.back() == item) return;
    arrangeChildren(items);
  }

  // Places the items and returns the length of all of them together.
  float place(bool isVertical, float breadth, float pageLength) {
    isStale = false;
    _isVertical = isVertical;
    _starts.clear();
    _isInOrder = true;
    float length = 0;
    for (const Ref<Node>& item : items) {
      if (!_starts.empty()) length += gap;
      _starts.push_back(length);
      length += pageLength > 0 ? pageLength : isVertical ? item->getHeight() : item->getWidth();
      _isInOrder &= item->getZOrder() == 0;
    }
    for (size_t i = 0; i < items.size(); ++i) {
      Size size = items[i]->getContentSize();
      Vec2 corner =
          isVertical ? Vec2{0, length - _starts[i] - size.height} : Vec2{_starts[i], (breadth - size.height) / 2};
      items[i]->setPosition(corner + items[i]->getAnchorOffset());
    }
    return length;
  }

  void setWindow(float first, float last) {
    _first = first;
    _last = last;
  }

  std::vector<Ref<Node>> items;
  float gap = 0;
  bool isStale = false;

 protected:
  void onChildChanged(ChildChange change, Node& child) override {
    if (change == ChildChange::kAdded) {
      items.insert(items.begin() + static_cast<ptrdiff_t>(std::min(_insertAt, items.size())), Ref<Node>(&child));
      _insertAt = kEnd;
    }
    if (change == ChildChange::kRemoved) takeOut(items, child);
    isStale = true;
    redraw();
  }

  std::span<const Ref<Node>> getShownChildren() const override {
    if (!_isInOrder || _last < _first) return getOwnChildren();
    // One more item on each side is shown, since what an item shows may hang over its edge.
    auto from = std::upper_bound(_starts.begin(), _starts.end(), _first) - _starts.begin();
    auto to = std::lower_bound(_starts.begin(), _starts.end(), _last) - _starts.begin();
    auto begin = std::max<ptrdiff_t>(0, from - 2), end = std::min<ptrdiff_t>(std::ssize(items), to + 1);
    return std::span(items).subspan(static_cast<size_t>(begin),
                                    static_cast<size_t>(std::max<ptrdiff_t>(0, end - begin)));
  }

 private:
  static constexpr size_t kEnd = SIZE_MAX;
  size_t _insertAt = kEnd;
  std::vector<float> _starts;
  float _first = 0, _last = -1;
  bool _isInOrder = true, _isVertical = true;
};

ListView::ListView() : ScrollView(make<Row>()) {}

// The inner panel of a list is always a Row.
ListView::Row& ListView::getRow() const { return static_cast<Row&>(const_cast<ListView*>(this)->getChildHolder()); }

void ListView::pushItem(const Ref<Node>& item) { addChild(item); }
void ListView::insertItem(const Ref<Node>& item, size_t index) { getRow().insert(item, index); }

void ListView::removeItem(size_t index) {
  if (Node* item = getItem(index)) item->removeFromParent();
}

void ListView::removeAllItems() { removeAllChildren(); }

const std::vector<Ref<Node>>& ListView::getItems() const {
  getInnerContainer();
  return getRow().items;
}

Node* ListView::getItem(size_t index) const {
  const std::vector<Ref<Node>>& items = getItems();
  return index < items.size() ? items[index].get() : nullptr;
}

Node* ListView::getChildByName(std::string_view name) const {
  if (Node* child = ScrollView::getChildByName(name)) return child;
  size_t index = 0;
  auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), index);
  return error == std::errc() && end == name.data() + name.size() ? getItem(index) : nullptr;
}

void ListView::setItemSpacing(float points) {
  getRow().gap = points;
  getRow().isStale = true;
}

void ListView::scrollToItem(size_t index, float seconds, bool easing) {
  Node* item = getItem(index);
  if (!item) return;
  Vec2 corner = item->getPosition() - item->getAnchorOffset();
  scrollToPosition({-corner.x, getHeight() - corner.y - item->getHeight()}, seconds, easing);
}

void ListView::onResized() {
  getRow().isStale = true;
  ScrollView::onResized();
}

void ListView::refreshInner() {
  Row& row = getRow();
  if (!row.isStale) return;
  bool isVertical = getDirection() != ScrollDirection::kHorizontal;
  float length = row.place(isVertical, getHeight(), getPageLength());
  setInnerContainerSize(isVertical ? Size{getWidth(), length} : Size{length, getHeight()});
}

std::span<const Ref<Node>> ListView::getShownChildren() const {
  Vec2 place = getInnerContainerPosition();
  Size inner = getInnerContainerSize();
  bool isVertical = getDirection() != ScrollDirection::kHorizontal;
  float first = isVertical ? place.y + inner.height - getHeight() : -place.x;
  // A list that doesn't clip shows all its items.
  getRow().setWindow(first, isClipping() ? first + (isVertical ? getHeight() : getWidth()) : first - 1);
  return ScrollView::getShownChildren();
}

Ref<Node> ListView::createClone() const { return make<ListView>(); }

void ListView::copyTo(Node& copy) const {
  ScrollView::copyTo(copy);
  static_cast<ListView&>(copy).setItemSpacing(getRow().gap);
}

// ---- PageView

PageView::PageView() { setDirection(ScrollDirection::kHorizontal); }

float PageView::getPageLength() const {
  return getDirection() == ScrollDirection::kHorizontal ? getWidth() : getHeight();
}

int PageView::clampPage(int index) const {
  return std::clamp(index, 0, std::max(0, static_cast<int>(getPages().size()) - 1));
}

Vec2 PageView::getPlaceOfPage(int index) const {
  float way = getPageLength() * static_cast<float>(clampPage(index));
  if (getDirection() == ScrollDirection::kHorizontal) return {-way, 0};
  return {0, getHeight() - getInnerContainerSize().height + way};
}

// Returns how far the view has moved from the first page, in pages and fractions of a page.
float PageView::getTravel() const {
  Vec2 way = getInnerContainerPosition() - getPlaceOfPage(0);
  return getPageLength() > 0 ? (way.y - way.x) / getPageLength() : 0;
}

void PageView::scrollToPage(int index) { scrollToPosition(getPlaceOfPage(index), kPageSeconds); }

// Turns one page, however far the wheel spins meanwhile.
bool PageView::turnWheel(Vec2 notches) {
  const float ahead = notches.x + notches.y;
  if (ahead == 0 || getPages().size() < 2) return false;
  if (getDestination() == getInnerContainerPosition()) scrollToPage(_current + (ahead > 0 ? 1 : -1));
  return true;
}

void PageView::jumpToPage(int index) {
  _current = clampPage(index);
  setInnerContainerPosition(getPlaceOfPage(_current));
}

// A swipe turns one page at most.
void PageView::letGo(Vec2 velocity) {
  float ahead = getPageLength() > 0 ? (velocity.y - velocity.x) * kPageSeconds / getPageLength() : 0;
  int wanted = static_cast<int>(std::lround(getTravel() + ahead));
  scrollToPage(std::clamp(wanted, _current - 1, _current + 1));
}

void PageView::onArrived() {
  int page = clampPage(static_cast<int>(std::lround(getTravel())));
  if (page == _current) return;
  _current = page;
  _turned(page);
}

void PageView::onResized() {
  ListView::onResized();
  jumpToPage(_current);
}

Ref<Node> PageView::createClone() const { return make<PageView>(); }
