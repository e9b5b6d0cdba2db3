#pragma once

#include <string>
#include <string_view>

#include "qel/assets/icons/IconGroupWidget.h"
#include "qel/assets/widgets/BaseWidget.h"

class LuaTableView;

// A page full of icons, one of which may be chosen: bags, heads, frames. Only the icons in sight exist; they
// are named by their places, from "icon0" on.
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
    // For a second grid on the same screen: "choice" names its icons "choice0" and on.
    std::string iconName = "icon";
    // Makes the icons; by default they are those that fit the data.
    IconGroupWidget::Creater creater;
    // After an icon was filled, for marks and masks.
    IconGroupWidget::UpdateFunc update;
    // The player or `select` chose another icon; without it none can be chosen.
    Callback<void(int index)> onSelect;
  };
  IconGridWidget(Node* node, const Options& options);

  // A list of what `IconFactory::createIcon` takes. Nothing is chosen then.
  void refresh(const Value& list, bool keepsOffset = false);
  void select(int index);
  int getSelected() const { return _selected; }

  // A small picture on an icon, made when it is first shown.
  static void showMark(Node* icon, std::string_view name, std::string_view picture, Rect place, bool isShown);

 private:
  void fillRow(Node* row, int index);
  void fillIcon(BaseIconWidget* icon, int index, const Value& info);

  Options _options;
  LuaTableView* _table;
  Value _list;
  int _selected = -1;
};
