#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class CollectionSystem;
class CollectMemory;
class LuaTableView;

// The photographs of the main story, two by two under the heading of their map.
class CollectMemoriesPage : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  struct Row {
    // From 1.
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
  // The one whose veil is about to lift.
  const CollectMemory* _unveiling = nullptr;
};
