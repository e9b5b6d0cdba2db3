#pragma once

#include <string>

#include "foundation/Event.h"
#include "vosk/PopupDelegate.h"
#include "vosk/ViewTransitionType.h"

class Node;

// The events that open screens. They are dispatched on the shared dispatcher, with the data that the screen's
// `enterWithData` gets:
//
//   dispatch(PopupEvent("shopBuyView", Value::map({{"good", good}}), bind(&ShopMediator::onBuyClosed)));
//   dispatch(ViewEvent(EVT_PUSH_VIEW, "shopView"));
//   dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, Value::map({{"viewName", "ArenaView"}})));
DEFINE_EVENT(EVT_SHOW_POPUP);     // over the current screen
DEFINE_EVENT(EVT_PUSH_VIEW);      // a full screen on top of the current one, which stays below
DEFINE_EVENT(EVT_SWITCH_VIEW);    // in place of the current screen
DEFINE_EVENT(QEL_EVT_PUSH_VIEW);  // the same as EVT_PUSH_VIEW
DEFINE_EVENT(EVT_SWITCH_SCENE);   // another scene, at the end of the frame; the last one asked for wins
DEFINE_EVENT(EVT_SCENE_ENTERED);  // the new scene is on the stage; the window may have another shape than before

struct ViewOptions {
  ViewTransitionType transition = ViewTransitionType::kNone;
  // The opacity of the dark mask below a popup, from 0 to 255.
  float maskOpacity = 178;
  // True if a popup takes all of the safe area, also when its layout is smaller.
  bool fullScreen = false;
  // A picture that covers the window below a popup, in place of the mask.
  std::string background = {};
};

class ViewEvent : public Event {
 public:
  // The view is given by its registered name, or as a node that the caller has made.
  ViewEvent(EventType type, std::string_view viewName, ViewOptions options = {}, Value data = {},
            PopupDelegate delegate = {});
  ViewEvent(EventType type, const Ref<Node>& view, ViewOptions options = {}, Value data = {},
            PopupDelegate delegate = {});
  ~ViewEvent() override;

  const std::string& getViewName() const { return _viewName; }
  const Ref<Node>& getView() const { return _view; }
  const ViewOptions& getOptions() const { return _options; }
  const PopupDelegate& getDelegate() const { return _delegate; }

 private:
  std::string _viewName;
  Ref<Node> _view;
  ViewOptions _options;
  PopupDelegate _delegate;
};

// Opens a popup in the usual way: it springs up, over a dark mask.
class PopupEvent : public ViewEvent {
 public:
  explicit PopupEvent(std::string_view viewName, Value data = {}, PopupDelegate delegate = {}, float maskOpacity = 178)
      : ViewEvent(EVT_SHOW_POPUP, viewName, {ViewTransitionType::kPopupEnter, maskOpacity}, std::move(data),
                  std::move(delegate)) {}
};

class QelViewEvent : public ViewEvent {
 public:
  QelViewEvent(EventType type, std::string_view viewName, ViewTransitionType transition = ViewTransitionType::kNone,
               Value data = {})
      : ViewEvent(type, viewName, {transition}, std::move(data)) {}
};

class SceneEvent : public Event {
 public:
  SceneEvent(EventType type, std::string_view sceneName, Value options = {}, Value data = {})
      : Event(type, std::move(data)), _sceneName(sceneName), _options(std::move(options)) {}

  const std::string& getSceneName() const { return _sceneName; }
  const Value& getOptions() const { return _options; }

 private:
  std::string _sceneName;
  Value _options;
};
