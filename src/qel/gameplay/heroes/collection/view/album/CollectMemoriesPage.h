#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class CollectionSystem;
class CollectMemory;
class LuaTableView;

// The album's page with the photographs of the main story, two in a row, with a heading for each map.
class CollectMemoriesPage : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  struct Row {
    // The number of the map, from 1.
    int map = 0;
    bool hasHeading = false;
    std::vector<const CollectMemory*> memories;
  };

  void listRows();
  Size measureRow(const Row& row);
  void fillRow(Node* cell, const Row& row);
  void showPhoto(Node* photo, const CollectMemory& memory);
  void onClickPhoto(const CollectMemory& memory);

  Inject<CollectionSystem> _collectionSystem{this};
  LuaTableView* _list = nullptr;
  std::vector<Row> _rows;
  // The photograph that the player has tapped to unveil it, until its veil begins to lift.
  const CollectMemory* _unveiling = nullptr;
};
