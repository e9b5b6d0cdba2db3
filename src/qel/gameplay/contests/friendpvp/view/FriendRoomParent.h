#pragma once

// A screen that shows the friend room inside itself.
class FriendRoomParent {
 public:
  // Called when the player is out of the room. Removes the room's page.
  virtual void updateTab() = 0;

 protected:
  ~FriendRoomParent() = default;
};
