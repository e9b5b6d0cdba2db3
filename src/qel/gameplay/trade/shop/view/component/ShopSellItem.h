#pragma once

#include "qel/gameplay/player/bag/model/Bag.h"

class Node;

// A row of the popup that sells items.
class ShopSellItem {
 public:
  void setInfo(BagEntry entry, Node* row);
  Node* getView() const { return _row; }

 private:
  void showCount();
  void showIcon();

  BagEntry _entry;
  Node* _row = nullptr;
};
