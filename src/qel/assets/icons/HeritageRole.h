#pragma once

#include "qel/assets/icons/BaseIconWidget.h"

class Image;
class RoleFigure;
class Text;

// A hero standing in a slot of a heritage hall, with the name below; a grey shape while the slot is empty.
class HeritageRole : public BaseIconWidget {
 public:
  // The "HeroBase" record of the hero that a slot belongs to; nothing while it has none.
  static const Value& findHeroOfSlot(std::string_view slotId);

  HeritageRole();
  void refresh(const Value& slot, const IconStyle& style = {}) override;
  // The plate under the feet, gold when somebody stands there.
  void refreshBottomPic(const Value& slot);
  void runEnterAnim(const Value& slot);
  // A beating plus over an empty slot.
  void runAddAnim(bool isShown);
  Text* getNameNode() const { return _name; }

 private:
  Ref<RoleFigure> _figure;
  Image *_plate, *_plus;
  Text* _name;
};
