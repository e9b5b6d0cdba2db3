#pragma once

#include "engine/nodes/Image.h"

enum class ScrollDirection { kVertical, kHorizontal, kBoth };

// A window onto an inner panel that the finger moves, with inertia and bounce. Children go into the inner
// panel. Once the finger moved a few points, it cancels the press of whatever lies inside.
//
// The inner position is the inner panel's lower-left corner: at the top of a long list it is the view's
// height less the inner height, at its end 0. What is smaller than the view rests at its top left.
class ScrollView : public Panel {
 public:
  ScrollView();
  explicit ScrollView(Size size);

  Node* getInnerContainer() const;
  // Keeps the distance from the top left.
  void setInnerContainerSize(Size size);
  Size getInnerContainerSize() const { return getInnerContainer()->getContentSize(); }
  void setInnerContainerPosition(Vec2 position);
  Vec2 getInnerContainerPosition() const { return getInnerContainer()->getPosition(); }
  void setDirection(ScrollDirection direction);
  ScrollDirection getDirection() const { return _direction; }
  void setBounceEnabled(bool enabled) { _bounce = enabled; }
  void setInertiaEnabled(bool enabled) { _inertia = enabled; }

  // 0: top or left, 100: bottom or right. A duration of 0 jumps.
  void scrollToPercentVertical(float percent, float seconds, bool easing = true);
  void scrollToPercentHorizontal(float percent, float seconds, bool easing = true);
  void scrollToPosition(Vec2 innerPosition, float seconds, bool easing = true);
  // Notches count rightwards and downwards; a row follows both. False when there is nothing to scroll.
  virtual bool turnWheel(Vec2 notches);
  void stopScrolling();
  bool isDragging() const { return _motion == Motion::kDrag; }

  // After every move of the inner panel, by finger or by code.
  void setScrollHandler(Callback<void()> handler) { _scrolled = std::move(handler); }

 protected:
  explicit ScrollView(const Ref<Node>& inner);

  bool followTouch(TouchEventType type, Vec2 worldPoint) override;
  void update(float seconds) override;
  void onResized() override;
  Node& getChildHolder() override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

  // Brings the inner panel up to date before anybody looks at it.
  virtual void refreshInner() {}
  // The finger let go at this speed, in points a second.
  virtual void letGo(Vec2 velocity);
  // A timed scroll came to its end.
  virtual void onArrived() {}
  // The nearest place where the inner panel may rest.
  Vec2 clampPosition(Vec2 position) const;
  // Where a timed scroll will end; else where the inner panel is.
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
  Vec2 _touchFrom;  // in this view's space
  Vec2 _innerFrom, _lastInner, _velocity, _target;
  float _time = 0, _duration = 0;
  bool _easing = true;
  Callback<void()> _scrolled;
};

// Items of any size in a row or column, each anew placed when one of them changes its size. Only those in
// sight cost anything. `addChild` and `removeFromParent` add and remove items too; an item is also found
// by its number: `child("list.0.btn_claim")`.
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
  // To the top or left of the view, as far as the list goes.
  void scrollToItem(size_t index, float seconds, bool easing = true);
  void jumpToItem(size_t index) { scrollToItem(index, 0); }
  Node* getChildByName(std::string_view name) const override;

 protected:
  class Row;
  Row& getRow() const;

  void onResized() override;
  void refreshInner() override;
  // 0: each item has its own.
  virtual float getPageLength() const { return 0; }
  std::span<const Ref<Node>> getShownChildren() const override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;
};

// Full pages, one at a time, side by side or one below the other. A page takes the view's whole length.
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
  // Without animation and without telling the handler.
  void jumpToPage(int index);
  // Another page came to rest, after a swipe or `scrollToPage`.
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
