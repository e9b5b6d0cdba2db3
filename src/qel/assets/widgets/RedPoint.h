#pragma once

#include <vector>

#include "engine/nodes/Node.h"
#include "vosk/Injectable.h"

// Something has changed that may show or hide red points. The event has no data, or after a reset those of
// `EVT_RESET_DONE`.
DEFINE_EVENT(EVT_REDPOINT_REFRESH);

// After `EVT_REDPOINT_REFRESH`, refreshes all red points, and objects of features that keep marks of their own.
class RedPointManager : public Injectable {
 public:
  RedPointManager();
  // Returns the game's only manager, or null while no game runs.
  static RedPointManager* getInstance();

  // Calls the object's `refresh()` after each `EVT_REDPOINT_REFRESH`, for as long as the object lives.
  template <class T>
  void registerObject(T* object) {
    _objects.push_back({WeakRef<Object>(object), [weak = WeakRef<T>(object)] {
                          if (weak) weak->refresh();
                        }});
  }

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  struct Entry {
    WeakRef<Object> object;
    Callback<void()> refresh;
  };
  void onRefresh();
  std::vector<Entry> _objects;
};

// The dot at a control's upper right corner that says "here is something to do". It shows while its check
// is true, and goes with the control: `RedPoint::addTo(button, [this] { return _mails->hasUnread(); });`
class RedPoint : public Node {
 public:
  // Returns only the dot, for screens that place, show and hide it themselves.
  static Ref<Node> createDefaultNode();

  RedPoint(const Ref<Node>& dot, Node* parent, Callback<bool()> check);
  static RedPoint* addTo(Node* parent, Callback<bool()> check);

  // Asks the check at once. After `EVT_REDPOINT_REFRESH`, the point asks by itself, as soon as it can be seen.
  virtual void refresh();
  Node* getView() const { return _dot.get(); }
  void offset(float dx, float dy);
  void posite(float x, float y);

 protected:
  void onEnter() override;
  void onExit() override;
  void update(float seconds) override;
  void show(bool isShown);

 private:
  friend class RedPointManager;
  void refreshSoon() { setUpdating(true); }
  Ref<Node> _dot;
  Callback<bool()> _check;
};

// A red point with a number, hidden at 0.
class NumberRedPoint : public RedPoint {
 public:
  static Ref<Node> createDefaultNode();

  NumberRedPoint(const Ref<Node>& badge, Node* parent, Callback<int()> count);
  static NumberRedPoint* addTo(Node* parent, Callback<int()> count);
  void refresh() override;

 private:
  Callback<int()> _count;
};
