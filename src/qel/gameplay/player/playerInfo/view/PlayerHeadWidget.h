#pragma once

#include "qel/assets/icons/IconWidget.h"
#include "vosk/ViewPart.h"

// A player's head picture. A tap on it opens the player's card. For lists and all other places that show players:
//
//   auto head = make<PlayerHeadWidget>(this);
//   head->refresh(Value::map({{"id", headId}, {"level", 12}, {"serverParams", Value::map({{"rid", rid}})}}));
class PlayerHeadWidget : public BaseIconWidget {
 public:
  explicit PlayerHeadWidget(ViewPart* screen) : _screen(screen) {}

  // `info` is what `IconFactory::createPlayerIcon` takes, and further optional fields. Without `serverParams` {`rid`,
  // `showType`, `extraData`} the widget takes no touches. `hideMessBtn` and `btnBlackShow` are passed on to the card.
  // With `closeClickEvent` a tap does nothing.
  void refresh(const Value& info, const IconStyle& style = {}) override;
  IconWidget* getHeadIcon() const { return _icon.get(); }

  // Opens the player's card, as a tap does.
  void openCard();

 private:
  WeakRef<ViewPart> _screen;
  Ref<IconWidget> _icon;
};
