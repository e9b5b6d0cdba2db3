#pragma once

// A screen that shows the friend room inside itself.
class FriendRoomParent {
 public:
  // The player is out of the room: its page has to go.
  virtual void updateTab() = 0;

 protected:
  ~FriendRoomParent() = default;
};
