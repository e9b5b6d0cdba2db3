#pragma once

#include "engine/nodes/Node.h"

class BaseSceneMediator;
class Injectable;

namespace story {

// What stories and guides need to know about the game's screens.
class Screens {
 public:
  explicit Screens(const Injectable& owner) : _owner(owner) {}

  // Returns null between two scenes.
  BaseSceneMediator* getScene() const;
  std::string_view getTopViewName() const;
  bool isHomeOnTop() const { return getTopViewName() == "homeView"; }
  bool isInBattle() const;
  bool hasPopup() const;
  // True while a screen loads or moves in, or while the game waits for the server.
  bool isBusy() const;

  // Returns the full screen or the popup that the node is part of, or null.
  Node* findScreenOf(const Node& node) const;
  // True if the screen is on top, or is an open popup.
  bool isOpen(const Node* screen) const;
  // True if the screen is open and no popup lies over it.
  bool isInFront(const Node* screen) const;

  // Closes the popups and goes back to the home screen. Does nothing if the home screen is the top one, even below
  // popups.
  void goHome() const;

 private:
  const Injectable& _owner;
};

}  // namespace story
