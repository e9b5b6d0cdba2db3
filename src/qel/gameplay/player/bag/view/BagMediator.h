#pragma once

#include <string>
#include <vector>

#include "qel/base/view/QelAreaViewMediator.h"

class BagSystem;
class BaseIconWidget;
class ButtonWidget;
class DevelopSystem;
class IconGridWidget;
class Item;
enum class BagUseType;

// The bag screen: the player's items without the currencies, in tabs by kind. The chosen item is shown at the right,
// with a button that uses it or opens the screen where it is used.
class BagMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;
  void onRemove() override;

 private:
  void showTab(int tab);
  void refresh();
  void markNew(BaseIconWidget* icon, int index, const Value& info);
  void showItem(int index);
  void onClickUse();
  void use(int64_t count, int choice);
  void onUsed(const Event& event);

  const Item* getChosen() const;
  int findNeighbour() const;

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  IconGridWidget* _grid = nullptr;
  ButtonWidget* _useButton = nullptr;
  int _tab = 1;
  std::vector<std::string> _ids;
  std::string _chosenId;
  // The chosen item's place in the list and its use. If the item is used up, `findNeighbour` chooses another by them.
  int _chosenIndex = 0;
  BagUseType _chosenUse{};
};
