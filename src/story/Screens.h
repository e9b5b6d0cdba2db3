#pragma once

#include "engine/nodes/Node.h"

class BaseSceneMediator;
class Injectable;

namespace story {

// The game's screens as stories and guides see them.
class Screens {
 public:
  explicit Screens(const Injectable& owner) : _owner(owner) {}

  // Nothing between two scenes.
  BaseSceneMediator* getScene() const;
  std::string_view getTopViewName() const;
  bool isHomeOnTop() const { return getTopViewName() == "homeView"; }
  bool isInBattle() const;
  bool hasPopup() const;
  // Something loads, moves in or waits for the server.
  bool isBusy() const;

  // The full screen or the popup that the node is part of.
  Node* findScreenOf(const Node& node) const;
  // The top screen or an open popup.
  bool isOpen(const Node* screen) const;
  // And no popup lies over it.
  bool isInFront(const Node* screen) const;

  // Closes all popups and goes back to the home screen; nothing when it is on top.
  void goHome() const;

 private:
  const Injectable& _owner;
};

}  // namespace story
