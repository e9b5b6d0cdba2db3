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

// The full screens of a scene, one above the other. Only the top one is in sight; the screens below it stay as they are
// until they come back.
class ViewStack {
 public:
  explicit ViewStack(BaseSceneMediator& scene) : _scene(scene) {}
  ~ViewStack();

  void push(const Ref<Node>& view, const Value& data);
  // Shows the view in place of the top one, which stays in sight until the new one has loaded.
  void replaceTop(const Ref<Node>& view, const Value& data);
  // Puts a view at the bottom that is never dismissed. It is made only when it is first seen.
  void setBottom(std::string_view viewName);
  // Removes all views above the bottom one, which gets the data.
  void returnToBottom(const Value& data);
  // Removes the view. If it was on top, the view below it gets the data. Returns false if the view isn't in the stack
  // or is the last one, which stays.
  bool dismiss(Node* view, const Value& data);

  // Returns the top view, which may still be loading. Returns null if there is none, or if it hasn't been made yet.
  Node* getTop() const;
  bool isEmpty() const { return _entries.empty(); }
  // True if a screen is still loading its pictures.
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
