#pragma once

#include "engine/Image.h"

enum class ScrollDirection { kVertical, kHorizontal, kBoth };

// A window onto a larger inner panel that the finger moves, with inertia and bounce. Once the finger
// moved a few points, it cancels the press of whatever lies inside.
class ScrollView : public Panel {
 public:
  ScrollView();
  explicit ScrollView(Size size);

  // Where children go; its position is the scroll position.
  Node* getInnerContainer() const { return _inner.get(); }
  void setInnerContainerSize(Size size);
  Size getInnerContainerSize() const { return _inner->getContentSize(); }
  void setInnerContainerPosition(Vec2 position);
  Vec2 getInnerContainerPosition() const { return _inner->getPosition(); }
  void setDirection(ScrollDirection direction) { _direction = direction; }
  ScrollDirection getDirection() const { return _direction; }
  void setBounceEnabled(bool enabled) { _bounce = enabled; }
  void setInertiaEnabled(bool enabled) { _inertia = enabled; }
  // 0: top or left, 100: bottom or right. A duration of 0 jumps.
  void scrollToPercentVertical(float percent, float seconds, bool easing = true);
  void scrollToPercentHorizontal(float percent, float seconds, bool easing = true);
  void scrollToPosition(Vec2 innerPosition, float seconds, bool easing = true);
  void stopScrolling();
  bool isDragging() const { return _dragging; }
  // After every move of the inner panel, by finger or by code.
  void setScrollHandler(Callback<void()> handler) { _scrolled = std::move(handler); }
  // The finger let go; for "pull further for the next page".
  void setReleaseHandler(Callback<void()> handler) { _released = std::move(handler); }
  void setContentSize(Size size) override;

 protected:
  bool followTouch(TouchEventType type, Vec2 worldPoint) override;
  void update(float seconds) override;
  // Inner positions between which it comes to rest.
  Vec2 clampPosition(Vec2 position) const;
  virtual Vec2 chooseRestingPlace(Vec2 position, Vec2 velocity);
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  Ref<Node> _inner;
  ScrollDirection _direction = ScrollDirection::kVertical;
  bool _bounce = true, _inertia = true, _dragging = false;
  Vec2 _dragFrom, _innerFrom, _velocity, _lastPoint;
  Vec2 _glideFrom, _glideTo;
  float _glideTime = 0, _glideDuration = 0;
  bool _glideEasing = true;
  Callback<void()> _scrolled, _released;
};

// Items of any size in a row or column.
class ListView : public ScrollView {
 public:
  ListView();
  void pushItem(const Ref<Node>& item);
  void insertItem(const Ref<Node>& item, size_t index);
  void removeItem(size_t index);
  void removeAllItems();
  const std::vector<Ref<Node>>& getItems() const { return _items; }
  Node* getItem(size_t index) const { return index < _items.size() ? _items[index].get() : nullptr; }
  void setItemSpacing(float points);
  void scrollToItem(size_t index, float seconds);
  void jumpToItem(size_t index) { scrollToItem(index, 0); }
  // Places the items now; otherwise this happens before the next frame.
  void layoutItems();

 protected:
  void update(float seconds) override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  std::vector<Ref<Node>> _items;
  float _spacing = 0;
  bool _stale = false;
};

// Full pages, one at a time.
class PageView : public ScrollView {
 public:
  PageView();
  void addPage(const Ref<Node>& page);
  void insertPage(const Ref<Node>& page, size_t index);
  void removePage(size_t index);
  void removeAllPages();
  const std::vector<Ref<Node>>& getPages() const { return _pages; }
  int getCurrentPage() const { return _current; }
  void scrollToPage(int index);
  // Without animation and without telling the handler.
  void jumpToPage(int index);
  void setTurnHandler(Callback<void(int page)> handler) { _turned = std::move(handler); }

 protected:
  Vec2 chooseRestingPlace(Vec2 position, Vec2 velocity) override;
  void update(float seconds) override;
  Ref<Node> createClone() const override;

 private:
  void layoutPages();
  std::vector<Ref<Node>> _pages;
  int _current = 0;
  Callback<void(int)> _turned;
};
