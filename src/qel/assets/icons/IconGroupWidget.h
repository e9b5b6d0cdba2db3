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
    // How many icons stand in a row, from the upper left; 0 puts all of them into one row.
    int columns = 0;
    float gap = 14;
    // The seconds within which the icons appear one after the other; 0 shows all at once.
    float seqTime = 0;
  };
  // Called after an icon was filled, for instance to bind its tip or to place it elsewhere.
  using UpdateFunc = Callback<void(BaseIconWidget* icon, int index, const Value& info)>;
  // Makes an icon. Without it, `IconFactory::createIcon` does.
  using Creater = Callback<Ref<BaseIconWidget>(const Value& info)>;

  explicit IconGroupWidget(Creater creater = {});
  void setCreater(Creater creater) { _creater = std::move(creater); }

  void refresh(const Value& list, const Style& style, const UpdateFunc& update = {});
  void refresh(const Value& list, const IconStyle& style = {}) override { refresh(list, Style{.icon = style}); }
  // Fills and returns a single icon. `index` counts from 0.
  BaseIconWidget* refreshSingleIcon(const Value& info, int index, const Style& style, const UpdateFunc& update = {});
  BaseIconWidget* getIconWidgetByIndex(int index) const;

  // Scales the group, but not the amounts on its icons, as long as they fit.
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
