/*
 * Lays out icons for a list of records in a row or a grid and keeps them between fills. `refresh`
 * hides what is there, sizes the group, then sends each record to `refreshSingleIcon`, either at
 * once or through delayed actions. That method keeps, replaces or makes the icon of its slot.
 * `_slots` grows but never shrinks, so icons left over from a longer list stay in it, hidden. The
 * group's height must be set before icons are placed, since rows are measured down from the top.
 */
#include "qel/assets/icons/IconGroupWidget.h"

#include <algorithm>

#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/systems/RewardSystem.h"

namespace {

constexpr float kGroupIconSize = 104;

// The first key present wins, in the order `configId`, `code`, `id`. Records with none of them
// share the kind "null" and so may take over each other's icons.
std::string kindOf(const Value& info) {
  for (const char* key : {"configId", "code", "id"})
    if (info.has(key)) return std::string(RewardSystem::getConfigNameById(info[key].asText()));
  return "null";
}

}  // namespace

IconGroupWidget::IconGroupWidget(Creater creater) : BaseIconWidget(Size{}), _creater(std::move(creater)) {}

void IconGroupWidget::refresh(const Value& list, const Style& style, const UpdateFunc& update) {
  BaseIconWidget::refresh(list, {});
  // Stops an earlier refresh whose icons haven't all appeared yet.
  stopAllActions();
  int count = static_cast<int>(list.size());
  for (const Slot& slot : _slots)
    if (slot.icon) slot.icon->setVisible(false);
  placeIcons(count, style);
  for (int i = 0; i < count; ++i) {
    if (style.seqTime <= 0) {
      refreshSingleIcon(list[i], i, style, update);
      continue;
    }
    // This runs after `refresh` has returned, so it holds its own record, style and callback, and
    // a weak reference in case the group is gone by then.
    auto appear = [weak = WeakRef<IconGroupWidget>(this), info = list[i], i, style, update] {
      Ref<IconGroupWidget> self = weak.lock();
      if (!self) return;
      BaseIconWidget* icon = self->refreshSingleIcon(info, i, style, update);
      icon->setColorTransform({1, 1, 1, 0.3f});
      icon->runAction(CascadeFadeTo(0.2f, 1));
      self->refreshIconScale();
    };
    // With a `seqTime` of 0.4 and 5 icons the delays are 0, 0.08, 0.16, 0.24 and 0.32 seconds, so
    // the last icon starts before the time is up.
    runAction(DelayAction(appear, style.seqTime / static_cast<float>(count) * static_cast<float>(i)));
  }
  refreshIconScale();
}

BaseIconWidget* IconGroupWidget::refreshSingleIcon(const Value& info, int index, const Style& style,
                                                   const UpdateFunc& update) {
  if (index >= static_cast<int>(_slots.size())) _slots.resize(static_cast<size_t>(index) + 1);
  Slot& slot = _slots[static_cast<size_t>(index)];
  std::string kind = kindOf(info);
  // An icon of another kind can't be refilled with this record, so it is dropped and the slot is
  // filled anew below.
  if (slot.icon && slot.kind != kind) {
    slot.icon->removeFromParent();
    slot.icon = nullptr;
  }
  bool isNew = !slot.icon;
  if (isNew) {
    slot.icon = _creater ? _creater(info) : Ref<BaseIconWidget>(IconFactory::createIcon(info, style.icon));
    if (!slot.icon) slot.icon = make<BaseIconWidget>();
    slot.kind = kind;
    addChild(slot.icon);
  }
  Ref<BaseIconWidget> icon = slot.icon;
  icon->setVisible(true);
  icon->setPosition(getPlace(index, style));
  // A new icon from `IconFactory` was already given the record and the style. A kept one, or one
  // from `_creater`, which gets no style, still needs them.
  if (!isNew || _creater) icon->refresh(info, style.icon);
  update(icon.get(), index, info);
  return icon.get();
}

// Twelve icons in 5 columns with a gap of 14 need (12 + 4) / 5 = 3 rows, so 5 * 118 - 14 = 576 by
// 340. An empty list gives 0 by 0, not a negative size.
void IconGroupWidget::placeIcons(int count, const Style& style) {
  int columns = style.columns > 0 ? std::min(style.columns, count) : count;
  int rows = columns > 0 ? (count + columns - 1) / columns : 0;
  auto room = [&](int icons) {
    return std::max(0.f, static_cast<float>(icons) * (kGroupIconSize + style.gap) - style.gap);
  };
  setContentSize({room(columns), room(rows)});
}

// Returns the middle of the place. In that 576 by 340 grid, index 6 is column 1, row 1, and stands
// at 52 + 118 = 170 from the left and 340 - 52 - 118 = 170 from the bottom.
Vec2 IconGroupWidget::getPlace(int index, const Style& style) const {
  int column = style.columns > 0 ? index % style.columns : index, row = style.columns > 0 ? index / style.columns : 0;
  float step = kGroupIconSize + style.gap;
  return {kGroupIconSize / 2 + step * static_cast<float>(column),
          getHeight() - kGroupIconSize / 2 - step * static_cast<float>(row)};
}

// The result may be a hidden icon from an earlier, longer list. It is null for an index out of
// range or a slot not yet filled.
BaseIconWidget* IconGroupWidget::getIconWidgetByIndex(int index) const {
  return index >= 0 && index < static_cast<int>(_slots.size()) ? _slots[static_cast<size_t>(index)].icon.get()
                                                               : nullptr;
}

void IconGroupWidget::setScale(float scale) {
  BaseIconWidget::setScale(scale);
  for (const Slot& slot : _slots)
    if (slot.icon) slot.icon->setAmountScale(scale);
}
