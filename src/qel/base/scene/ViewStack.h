#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "foundation/dunmar/Task.h"
#include "vosk/ViewTransitionType.h"

class BaseSceneMediator;
class Mediator;
class Node;
class QelAreaViewMediator;

// The full screens of a scene, one above the other. Only the top one is in sight; those below stay as
// they are until they come back.
class ViewStack {
 public:
  explicit ViewStack(BaseSceneMediator& scene) : _scene(scene) {}
  ~ViewStack();

  void push(const Ref<Node>& view, const Value& data);
  // The present top view goes as soon as the new one is ready.
  void replaceTop(const Ref<Node>& view, const Value& data);
  // A view at the bottom that is only made when it is first seen, and never dismissed.
  void setBottom(std::string_view viewName);
  // Drops all above the bottom view.
  void returnToBottom(const Value& data);
  // Gives whether the view was there. The last one stays.
  bool dismiss(Node* view, const Value& data);

  // The view in sight, or that is about to be.
  Node* getTop() const;
  bool isEmpty() const { return _entries.empty(); }
  // A screen is still loading its pictures.
  bool isPreloading() const;

 private:
  struct Entry {
    Ref<Node> view;
    std::string lazyName;
    Value data;
    Ref<dunmar::Task> preload;
    Ref<Node> replaced;
    bool isReady = false;
  };

  Entry* find(const Node* view);
  QelAreaViewMediator* getMediator(const Node* view) const;
  void enter(const Ref<Node>& view, const Value& data);
  void finishEntering(const Ref<Node>& view);
  void remove(Node* view);
  void showTop();
  void resumeTop(const Value& data);

  BaseSceneMediator& _scene;
  std::vector<Entry> _entries;
  Ref<Node> _shown;
};
