#pragma once

#include <string>
#include <string_view>

#include "qel/assets/icons/IconGroupWidget.h"
#include "qel/assets/widgets/BaseWidget.h"

class LuaTableView;

// A page full of icons, for bags, heads and frames. One icon may be chosen. Only the icons in sight exist; they are
// named by their places: "icon0", "icon1" and so on.
//
//   _grid = bindWidget<IconGridWidget>("grid", {.columns = 6, .onSelect = bind(&BagMediator::showItem)});
//   _grid->refresh(items);
//   _grid->select(0);
class IconGridWidget : public BaseWidget {
 public:
  struct Options {
    int columns = 5;
    float gap = 12;
    IconStyle icon;
    // The beginning of the icons' names. A second grid on the same screen needs another one.
    std::string iconName = "icon";
    // Makes an icon. Without it, `IconFactory::createIcon` does.
    IconGroupWidget::Creater creater;
    // Called after an icon was filled, for marks and masks.
    IconGroupWidget::UpdateFunc update;
    // Called when the player or `select` has chosen another icon. Without it, the player can choose none.
    Callback<void(int index)> onSelect;
  };
  IconGridWidget(Node* node, const Options& options);

  // Shows a list of records, as `creater` takes them, or `IconFactory::createIcon` without it. No icon is chosen
  // afterwards.
  void refresh(const Value& list, bool keepsOffset = false);
  void select(int index);
  int getSelected() const { return _selected; }

  // Shows or hides a small picture on an icon. It is made when it is first shown.
  static void showMark(Node* icon, std::string_view name, std::string_view picture, Rect place, bool isShown);

 private:
  void fillRow(Node* row, int index);
  void fillIcon(BaseIconWidget* icon, int index, const Value& info);

  Options _options;
  LuaTableView* _table;
  Value _list;
  int _selected = -1;
};
