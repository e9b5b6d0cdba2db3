#pragma once

#include <vector>

#include "foundation/Ref.h"
#include "vosk/ViewTransitionType.h"

class BaseSceneMediator;
class Node;
class PopupDelegate;
class PopupViewMediator;
class Value;
struct ViewOptions;

// The popups of a scene, each over a dark mask. A tap beside the top popup calls its `onTouchMaskLayer`.
class PopupStack {
 public:
  explicit PopupStack(BaseSceneMediator& scene) : _scene(scene) {}

  void show(const Ref<Node>& view, const ViewOptions& options, const Value& data, const PopupDelegate& delegate);
  // Closes the popup with its transition. From now on it doesn't count as open and takes no touches.
  void remove(Node* view);

  // Returns an open popup: 0 is the one opened first, -1 the last one. Returns null if there is none.
  Node* getAt(int index) const;
  // True if a popup is opening or closing.
  bool isMoving() const;

 private:
  struct Popup {
    Ref<Node> view;
    Ref<Node> holder;  // holds the mask and the view
    ViewTransitionType transition;
    bool isMoving = false;
  };

  Popup* findOpen(const Node* view);
  PopupViewMediator* getMediator(const Node* view) const;
  Ref<Node> makeHolder(const Ref<Node>& view, const ViewOptions& options);
  void runEnterTransition(const Ref<Node>& view);
  void runExitTransition(const Popup& popup);
  void finishExit(const Popup& popup);

  BaseSceneMediator& _scene;
  std::vector<Popup> _open, _closing;
};
