#pragma once

#include <vector>

#include "qel/assets/icons/BaseIconWidget.h"

// A group of icons that is filled again and again: reward lists, costs, loot. Icons are kept and used again
// as long as they show the same kind of thing.
//
//   auto rewards = make<IconGroupWidget>();
//   rewards->refresh(reward["Content"], {.columns = 5, .seqTime = 0.4f});
class IconGroupWidget : public BaseIconWidget {
 public:
  struct Style {
    IconStyle icon;
    // Where the icons stand: in rows of that many (0: one row), from the upper left.
    int columns = 0;
    float gap = 14;
    // The icons appear one after the other within this time.
    float seqTime = 0;
  };
  // After an icon was filled: to place it elsewhere, to bind its tip.
  using UpdateFunc = Callback<void(BaseIconWidget* icon, int index, const Value& info)>;
  // Makes the icons; by default they are those that fit the data.
  using Creater = Callback<Ref<BaseIconWidget>(const Value& info)>;

  explicit IconGroupWidget(Creater creater = {});
  void setCreater(Creater creater) { _creater = std::move(creater); }

  void refresh(const Value& list, const Style& style, const UpdateFunc& update = {});
  void refresh(const Value& list, const IconStyle& style = {}) override { refresh(list, Style{.icon = style}); }
  // One slot, counted from 0.
  BaseIconWidget* refreshSingleIcon(const Value& info, int index, const Style& style, const UpdateFunc& update = {});
  BaseIconWidget* getIconWidgetByIndex(int index) const;

  // The numbers on the icons keep their size.
  void setScale(float scale);
  void refreshIconScale() { setScale(getScaleX()); }

 private:
  struct Slot {
    Ref<BaseIconWidget> icon;
    std::string kind;
  };
  void placeIcons(int count, const Style& style);
  Vec2 getPlace(int index, const Style& style) const;

  Creater _creater;
  std::vector<Slot> _slots;
};
