#pragma once

#include "qel/assets/icons/BaseIconWidget.h"

class Image;
class RoleFigure;
class Text;

// A hero standing in a slot of a heritage hall, with the name below; a grey shape while the slot is empty.
class HeritageRole : public BaseIconWidget {
 public:
  // Returns the "HeroBase" record of the hero that a slot belongs to, or `Value()` if it belongs to none.
  static const Value& findHeroOfSlot(std::string_view slotId);

  HeritageRole();
  void refresh(const Value& slot, const IconStyle& style = {}) override;
  // Shows the plate under the hero's feet: in its colour if a hero stands there, else in grey.
  void refreshBottomPic(const Value& slot);
  // Like `refresh`, but the hero fades in.
  void runEnterAnim(const Value& slot);
  // Shows or hides a pulsing plus over an empty slot.
  void runAddAnim(bool isShown);
  Text* getNameNode() const { return _name; }

 private:
  Ref<RoleFigure> _figure;
  Image *_plate, *_plus;
  Text* _name;
};
