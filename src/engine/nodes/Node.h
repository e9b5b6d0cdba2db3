#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "foundation/Callback.h"
#include "foundation/Value.h"

class Action;
class Painter;

enum class TouchEventType { kBegan, kMoved, kEnded, kCancelled };

// Every visible thing on the stage, and the plain groups between them.
//
// The position is where the anchor point lies in the parent's space. Opacity, colour, colour
// transform, brightness and grey are separate: setting one leaves the others. Nodes are shared: one
// may be held while it is off the stage and be added again.
class Node : public Object {
 public:
  using TouchHandler = Callback<void(Node*, TouchEventType)>;

  Node();
  ~Node() override;

  // Tree. Adding to a running parent calls the enter handlers before it returns, removing the exit
  // handlers likewise: outer nodes hear of it first on the way in and last on the way out. A removed node
  // lives to the end of the frame, since its own handler may be running.
  void addChild(const Ref<Node>& child);
  void addChild(const Ref<Node>& child, int zOrder);
  void removeChild(Node* child);
  void removeFromParent();
  void removeAllChildren();
  // To another parent without leaving the stage; keeps running actions, and the place on the screen if asked.
  // `addChild` does the same with a child that has a parent.
  void changeParent(Node* parent, bool keepPlace = false);
  Node* getParent() const { return _parent; }
  // In drawing order: by z-order, then as added. Those below 0 are drawn behind the node's own picture.
  const std::vector<Ref<Node>>& getChildren() const;
  void setZOrder(int zOrder);
  int getZOrder() const { return _zOrder; }

  // Nothing when there is no such child.
  virtual Node* getChildByName(std::string_view name) const;
  Node* getChildByTag(int tag) const;
  // By names along the way: "main.server.enter_btn".
  Node* child(std::string_view path) const;
  template <class T>
  T* child(std::string_view path) const {
    return dynamic_cast<T*>(child(path));
  }
  // Of the Text at that path; a missing one is reported.
  void setText(std::string_view path, std::string_view text);
  // Anywhere below, the nearest first.
  Node* findDescendant(std::string_view name) const;
  const std::string& getName() const { return _name; }
  void setName(std::string_view name) { _name = name; }
  int getTag() const { return _tag; }
  void setTag(int tag) { _tag = tag; }
  // "home.main.btn_shop", for messages.
  std::string describePath() const;

  // Place and shape.
  void setPosition(Vec2 position);
  void setPosition(float x, float y) { setPosition(Vec2{x, y}); }
  Vec2 getPosition() const { return _position; }
  void setAnchorPoint(Vec2 fractions);
  Vec2 getAnchorPoint() const { return _anchor; }
  // The position then places the lower-left corner; the anchor still centres scale and rotation.
  void setIgnoreAnchorForPosition(bool ignore);
  // From the unscaled lower-left corner to the position.
  Vec2 getAnchorOffset() const;
  virtual void setContentSize(Size size);
  Size getContentSize() const { return _size; }
  float getWidth() const { return _size.width; }
  float getHeight() const { return _size.height; }
  void setScale(float factor) { setScale(factor, factor); }
  void setScale(float x, float y);
  float getScaleX() const { return _scale.x; }
  float getScaleY() const { return _scale.y; }
  // Degrees, clockwise.
  void setRotation(float degrees);
  float getRotation() const { return _rotation; }
  void setSkew(Vec2 degrees);
  const Affine& getTransform() const;
  Affine getWorldTransform() const;
  Rect getBoundingBox() const;
  Rect getWorldBox() const;
  Vec2 convertToWorldSpace(Vec2 point) const;
  Vec2 convertToNodeSpace(Vec2 worldPoint) const;

  // Look.
  void setVisible(bool visible);
  bool isVisible() const { return _visible; }
  // Visible, and so are all above it.
  bool isShown() const;
  void setOpacity(float opacity);
  float getOpacity() const { return _opacity; }
  // Whether children multiply by this node's opacity and colour; off by default, on in layouts and clips.
  void setCascade(bool cascade);
  void setColor(Color tint);
  Color getColor() const { return _color; }
  // Multipliers from 0 to 1, always for the node and all below it.
  void setColorTransform(Color factors);
  Color getColorTransform() const { return _colorTransform; }
  // 1 is normal; for the node and all below it.
  void setBrightness(float factor);
  float getBrightness() const { return _brightness; }
  // Without colour, with all below it; still touchable.
  virtual void setGray(bool gray);
  bool isGray() const { return _gray; }

  // Stage.
  bool isRunning() const { return _running; }
  enum class StageEvent { kEnter, kExit };
  int addStageHandler(StageEvent event, Callback<void()> handler);
  void removeStageHandler(int id);

  // Touch. One handler a node; it is called for every touch event, with this node.
  void setTouchEnabled(bool enabled);
  bool isTouchEnabled() const;
  // Off: the touch also reaches what lies beneath. On by default.
  void setSwallowTouches(bool swallow);
  bool isSwallowingTouches() const;
  void addTouchEventListener(TouchHandler handler);
  // A disabled node takes no touches and shows its disabled look.
  virtual void setEnabled(bool enabled);
  bool isEnabled() const { return _enabled; }
  // A polygon in the node's own space instead of its box.
  void setTouchArea(std::vector<Vec2> polygon);
  virtual bool hitTest(Vec2 worldPoint) const;
  // World points of the touch that this node holds or held last.
  Vec2 getTouchBeganPosition() const;
  Vec2 getTouchMovePosition() const;
  Vec2 getTouchEndPosition() const;

  // Actions run while the node is on the stage and end when it leaves; before it enters they wait. An
  // action that already runs elsewhere is copied. See Actions.h.
  Action* runAction(const Ref<Action>& action);
  void stopAction(Action* action);
  void stopActionByTag(int tag);
  void stopAllActions();
  Action* getActionByTag(int tag) const;
  size_t getNumberOfRunningActions() const;
  // Calls back every `seconds` (0: every frame) for as long as the node is on the stage.
  int schedule(Callback<void(float)> callback, float seconds = 0);
  void unschedule(int id);
  // Holds actions, timers and updates, of the node or of everything below it too.
  void pause(bool withChildren = false);
  void resume(bool withChildren = false);

  // Whatever the screen wants to keep on the node.
  void setUserValue(std::string_view key, Value value) { _userValues.set(key, std::move(value)); }
  const Value& getUserValue(std::string_view key) const { return _userValues[key]; }

  // A copy with everything below it, without handlers and running actions.
  Ref<Node> clone() const;

  void visit(Painter& painter);

 protected:
  // What the node itself looks like, in its own space, before its children.
  virtual void draw(Painter&) {}
  // What lies over its children.
  virtual void drawAfter(Painter&) {}
  // Whether children are cut at the content box.
  virtual bool isClipping() const { return false; }
  // The children worth drawing and touching; a long list leaves out those that can't be seen.
  virtual std::span<const Ref<Node>> getShownChildren() const { return getOwnChildren(); }
  // The content size changed: time to place the parts of a widget.
  virtual void onResized() {}
  virtual void onEnter() {}
  virtual void onExit() {}
  // Every frame while on the stage, after all actions, once `setUpdating(true)` asked for it.
  virtual void update(float /*seconds*/) {}
  void setUpdating(bool updating);
  // The touches of the node, before its handler. The answer to `kBegan` says whether the node takes the touch.
  virtual bool onTouch(TouchEventType) { return true; }
  // The node then gets "ended" wherever the finger goes up, and no scroll view takes the touch away.
  void setHoldingTouches(bool holding);
  // Told of touches that begin on the node or below it, whoever takes them, once `setFollowingTouches(true)`
  // asked for it. Answering true to `kMoved` takes the touch over: who held it below gets "cancelled".
  virtual bool followTouch(TouchEventType, Vec2 /*worldPoint*/) { return false; }
  void setFollowingTouches(bool following);

  // An empty node of the same class, and everything that the class adds to it.
  virtual Ref<Node> createClone() const;
  virtual void copyTo(Node& copy) const;

  // A child that the widget makes itself (a caption, a knob): each copy has its own, and `removeAllChildren`
  // leaves it.
  void addPart(const Ref<Node>& part, int zOrder = 0);
  // Where `addChild` puts children: the node itself, or the inner panel of a scroll view.
  virtual Node& getChildHolder() { return *this; }
  enum class ChildChange { kAdded, kRemoved, kResized, kReordered };
  virtual void onChildChanged(ChildChange, Node&) {}
  // As if they had been added in this order.
  void arrangeChildren(const std::vector<Ref<Node>>& order);
  const std::vector<Ref<Node>>& getOwnChildren() const;
  static Ref<Node> takeOut(std::vector<Ref<Node>>& nodes, const Node& node);

  // Something changed that shows: the next frame is drawn anew.
  void redraw() const;

 private:
  friend class StageLoop;
  friend class TouchDispatcher;
  struct TouchPart;
  struct MotionPart;
  struct StageHandler {
    int id;
    StageEvent event;
    Callback<void()> handler;
  };

  void insertChild(const Ref<Node>& child, int zOrder);
  void detachChild(Node& child);
  void copyChildrenTo(Node& copy) const;
  void enterStage();
  void setRunning();
  void tellEntered();
  void leaveStage();
  void callStageHandlers(StageEvent event);
  void changePlace();
  template <class T>
  void changeLook(T& field, T value);
  TouchPart& touchPart();
  void cancelTouches();
  MotionPart& motionPart();
  void endMotion();

  Node* _parent = nullptr;
  mutable std::vector<Ref<Node>> _children;
  mutable bool _childrenUnsorted = false;
  bool _isPart = false;
  int _zOrder = 0;
  uint32_t _arrival = 0;
  int _tag = -1;
  std::string _name;

  Vec2 _position, _anchor, _scale{1, 1}, _skew;
  Size _size;
  float _rotation = 0;
  mutable Affine _transform;
  mutable bool _transformStale = true;
  bool _ignoreAnchorForPosition = false;

  bool _visible = true, _cascade = false, _gray = false, _enabled = true, _running = false, _entered = false;
  float _opacity = 255, _brightness = 1;
  Color _color, _colorTransform{1, 1, 1, 1};

  std::vector<StageHandler> _stageHandlers;
  TouchPart* _touch = nullptr;
  MotionPart* _motion = nullptr;
  Value _userValues;
};
