#pragma once

#include "engine/nodes/Image.h"

enum class ScrollDirection { kVertical, kHorizontal, kBoth };

// A window onto an inner panel that the player's finger moves, with inertia and bounce. Children are added to the inner
// panel. Once the finger has moved a few points, the press of whatever lies inside is cancelled.
//
// The inner position is that of the inner panel's lower-left corner. At the top of a long list it is the view's height
// less the inner height, at the end it is 0. A panel that is smaller than the view rests at the top left.
class ScrollView : public Panel {
 public:
  ScrollView();
  explicit ScrollView(Size size);

  Node* getInnerContainer() const;
  // Keeps the inner panel's distance from the top left.
  void setInnerContainerSize(Size size);
  Size getInnerContainerSize() const { return getInnerContainer()->getContentSize(); }
  void setInnerContainerPosition(Vec2 position);
  Vec2 getInnerContainerPosition() const { return getInnerContainer()->getPosition(); }
  void setDirection(ScrollDirection direction);
  ScrollDirection getDirection() const { return _direction; }
  void setBounceEnabled(bool enabled) { _bounce = enabled; }
  void setInertiaEnabled(bool enabled) { _inertia = enabled; }

  // 0 percent is the top or left, 100 the bottom or right. With 0 seconds, the view jumps there.
  void scrollToPercentVertical(float percent, float seconds, bool easing = true);
  void scrollToPercentHorizontal(float percent, float seconds, bool easing = true);
  void scrollToPosition(Vec2 innerPosition, float seconds, bool easing = true);
  // Scrolls as a mouse wheel does. Notches count rightwards and downwards; a horizontal view follows both. Returns
  // false if there is nothing to scroll.
  virtual bool turnWheel(Vec2 notches);
  void stopScrolling();
  bool isDragging() const { return _motion == Motion::kDrag; }

  // The handler is called after each scroll, by the finger or by code, but not when a new size moves the inner panel.
  void setScrollHandler(Callback<void()> handler) { _scrolled = std::move(handler); }

 protected:
  explicit ScrollView(const Ref<Node>& inner);

  bool followTouch(TouchEventType type, Vec2 worldPoint) override;
  void update(float seconds) override;
  void onResized() override;
  Node& getChildHolder() override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

  // Brings the inner panel up to date. Called before its size or place is read.
  virtual void refreshInner() {}
  // Called when the finger has let go. The velocity is in points a second.
  virtual void letGo(Vec2 velocity);
  // Called when a timed scroll has come to its end.
  virtual void onArrived() {}
  // Returns the nearest position at which the inner panel may rest.
  Vec2 clampPosition(Vec2 position) const;
  // Returns where a timed scroll will end. Without one, returns where the inner panel is.
  Vec2 getDestination() const { return _motion == Motion::kTimed ? _target : _inner->getPosition(); }

 private:
  enum class Motion { kRest, kDrag, kFree, kTimed };
  void setMotion(Motion motion);
  bool wantsDrag(Vec2 way) const;
  void drag(Vec2 point);
  void endDrag(bool isCancelled);
  void moveInner(Vec2 position);
  void moveFreely(float seconds);
  void moveTimed(float seconds);

  Ref<Node> _inner;
  ScrollDirection _direction = ScrollDirection::kVertical;
  bool _bounce = true, _inertia = true;

  Motion _motion = Motion::kRest;
  Size _viewSize;
  Vec2 _touchFrom;  // in this view's coordinates
  Vec2 _innerFrom, _lastInner, _velocity, _target;
  float _time = 0, _duration = 0;
  bool _easing = true;
  Callback<void()> _scrolled;
};

// A list of items of any size, in a row or a column. If an item changes its size, all are placed anew. Items out of
// sight aren't drawn. `addChild` and `removeFromParent` add and remove items, too. An item can also be found by its
// number, which counts from 0: `child("list.0.btn_claim")`.
class ListView : public ScrollView {
 public:
  ListView();
  void pushItem(const Ref<Node>& item);
  void insertItem(const Ref<Node>& item, size_t index);
  void removeItem(size_t index);
  void removeAllItems();
  const std::vector<Ref<Node>>& getItems() const;
  Node* getItem(size_t index) const;
  void setItemSpacing(float points);
  // Scrolls the item to the top or left of the view, as far as the list allows it.
  void scrollToItem(size_t index, float seconds, bool easing = true);
  void jumpToItem(size_t index) { scrollToItem(index, 0); }
  Node* getChildByName(std::string_view name) const override;

 protected:
  class Row;
  Row& getRow() const;

  void onResized() override;
  void refreshInner() override;
  // Returns the length that every item takes, or 0 if each has its own.
  virtual float getPageLength() const { return 0; }
  std::span<const Ref<Node>> getShownChildren() const override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;
};

// A view that shows one page at a time. The pages lie side by side or one below the other, and each takes the view's
// whole length.
class PageView : public ListView {
 public:
  PageView();
  void addPage(const Ref<Node>& page) { pushItem(page); }
  void removePage(size_t index) { removeItem(index); }
  void removeAllPages() { removeAllItems(); }
  const std::vector<Ref<Node>>& getPages() const { return getItems(); }
  int getCurrentPage() const { return _current; }
  void scrollToPage(int index);
  bool turnWheel(Vec2 notches) override;
  // Shows the page at once, without calling the turn handler.
  void jumpToPage(int index);
  // The handler is called when another page has come to rest, after a swipe or `scrollToPage`.
  void setTurnHandler(Callback<void(int page)> handler) { _turned = std::move(handler); }

 protected:
  void letGo(Vec2 velocity) override;
  void onArrived() override;
  void onResized() override;
  float getPageLength() const override;
  Ref<Node> createClone() const override;

 private:
  int clampPage(int index) const;
  Vec2 getPlaceOfPage(int index) const;
  float getTravel() const;
  int _current = 0;
  Callback<void(int)> _turned;
};
