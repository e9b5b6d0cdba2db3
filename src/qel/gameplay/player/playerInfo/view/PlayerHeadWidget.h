#pragma once

#include "qel/assets/icons/IconWidget.h"
#include "vosk/ViewPart.h"

// A player's head; a tap opens his card. For rows of lists and all other places where players are shown:
//
//   auto head = make<PlayerHeadWidget>(this);
//   head->refresh(Value::map({{"id", headId}, {"level", 12}, {"serverParams", Value::map({{"rid", rid}})}}));
class PlayerHeadWidget : public BaseIconWidget {
 public:
  explicit PlayerHeadWidget(ViewPart* screen) : _screen(screen) {}

  // What `IconFactory::createPlayerIcon` takes, and `serverParams` {`rid`, `showType`, `extraData`}: without
  // them it takes no touches. `hideMessBtn` and `btnBlackShow` go to the card; with `closeClickEvent` a tap
  // does nothing.
  void refresh(const Value& info, const IconStyle& style = {}) override;
  IconWidget* getHeadIcon() const { return _icon.get(); }

  // What a tap does.
  void openCard();

 private:
  WeakRef<ViewPart> _screen;
  Ref<IconWidget> _icon;
};
