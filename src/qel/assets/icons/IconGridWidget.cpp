/*
 * Shows a list of records as rows of a table view, which asks for the number of rows and has rows
 * filled by `fillRow`. Each row holds one icon group, made once and then reused for other records.
 * `fillIcon` names an icon, marks the chosen one and hands it to `update`. These callbacks read
 * `_list` and `_selected`, so both must be set before the table is reloaded or a row refilled.
 */
#include "qel/assets/icons/IconGridWidget.h"

#include "engine/nodes/Image.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kIconSize = 104;

}  // namespace

IconGridWidget::IconGridWidget(Node* node, const Options& options) : BaseWidget(node), _options(options) {
  auto row = make<Node>();
  row->setContentSize({node->getWidth(), kIconSize});
  _table = LuaTableView::placeOn(node, {.cellNumFunc =
                                            [this] {
                                              // Rounds up, so that a partly filled row counts: 11
                                              // records in 5 columns give (11 + 4) / 5 = 3 rows.
                                              // `columns` must be at least 1.
                                              const auto columns = static_cast<size_t>(_options.columns);
                                              return (_list.size() + columns - 1) / columns;
                                            },
                                        .cellTemplate = row,
                                        .fillCell = [this](Node* cell, int index) { fillRow(cell, index); },
                                        .gap = _options.gap});
}

void IconGridWidget::refresh(const Value& list, bool keepsOffset) {
  _list = list;
  _selected = -1;
  _table->reloadData(keepsOffset);
}

void IconGridWidget::select(int index) {
  if (index < 0 || index >= static_cast<int>(_list.size()) || index == _selected) return;
  // `std::exchange` sets the new choice before any row is filled, so the old row loses its mark
  // and the new one gains it. Rows without a cell are skipped and get their marks when they are
  // filled.
  for (const int changed : {std::exchange(_selected, index), index})
    if (Node* row = changed < 0 ? nullptr : _table->cellAtIndex(changed / _options.columns))
      fillRow(row, changed / _options.columns);
  _options.onSelect(index);
}

void IconGridWidget::fillRow(Node* row, int index) {
  if (row->getChildren().empty()) {
    auto group = make<IconGroupWidget>(_options.creater);
    group->setAnchorPoint({0, 0});
    row->addChild(group);
  }
  // With 5 columns, row 2 starts at record 10 and ends at 14, or earlier with the list.
  const int first = index * _options.columns;
  Value infos = Value::list();
  for (int i = first; i < first + _options.columns && i < static_cast<int>(_list.size()); ++i) infos.add(_list[i]);
  auto* icons = static_cast<IconGroupWidget*>(row->getChildren()[0].get());
  // The last row may have been longer before. Its other icons stay there, hidden, and lose their names.
  for (int i = 0; i < _options.columns; ++i)
    if (Node* icon = icons->getIconWidgetByIndex(i)) icon->setName("");
  icons->refresh(
      infos, {.icon = _options.icon, .gap = _options.gap},
      [this, first](BaseIconWidget* icon, int column, const Value& info) { fillIcon(icon, first + column, info); });
}

void IconGridWidget::fillIcon(BaseIconWidget* icon, int index, const Value& info) {
  icon->setName(_options.iconName + std::to_string(index));
  if (_options.onSelect) {
    showMark(icon, "chosen", "asset/ui/common/img_icon_chosen.png", {0, 0, kIconSize, kIconSize}, index == _selected);
    GameStyle::setBtnClickEffect(icon, whileAlive([this, index](Node*, TouchEventType) {
                                   qelAudio::play("Se_Click_Common_1");
                                   select(index);
                                 }));
  }
  _options.update(icon, index, info);
}

void IconGridWidget::showMark(Node* icon, std::string_view name, std::string_view picture, Rect place, bool isShown) {
  Node* mark = icon->getChildByName(name);
  if (!mark && !isShown) return;
  if (!mark) {
    auto image = make<Image>(picture);
    image->setName(name);
    image->setContentSize({place.width, place.height});
    // The position is the centre of `place`: {0, 0, 104, 104} gives 52, 52.
    image->setPosition(place.x + place.width / 2, place.y + place.height / 2);
    icon->addChild(image, 10);
    mark = image.get();
  }
  mark->setVisible(isShown);
}
