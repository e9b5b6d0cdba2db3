#pragma once

#include <string_view>

#include "qel/assets/icons/BaseIconWidget.h"

class Image;
class Text;

// A card of the auto-chess game: a hero with name, stars, role, sect and power in the frame of its quality.
class AutoChessCard : public BaseIconWidget {
 public:
  AutoChessCard();
  // Takes {`id`, `quality`, `amount`}.
  void refresh(const Value& card, const IconStyle& style = {}) override;

  void setBgImg(std::string_view picture);
  void setFrameImg(std::string_view picture);
  void setPowerBgImg(std::string_view picture);
  void setPowerNum(int64_t power);
  void setPowerFontSize(float size);
  void setPowerVisible(bool visible);
  // Darkens the hero's picture: 0 leaves it as it is, 255 makes it black.
  void setRolePicMaskOpacity(float opacity);

  Image* getRolePic() const { return _rolePic; }
  Text* getNameText() const { return _name; }
  Image* getTypeImg() const { return _type; }
  Image* getSectImg() const { return _sect; }
  Text* getCombatText() const { return _power; }

 private:
  Image *_bg, *_rolePic, *_frame, *_powerBg, *_type, *_sect;
  Text *_name, *_power, *_amount;
};

// Shows what a card can do, beside its picture: three lines for attributes and one for its effect.
class AutoChessCardAttribute : public BaseIconWidget {
 public:
  struct Options {
    std::string_view bg = "img_card_detail_yellow.png";
    std::string desc;
    Color fontColor, outlineColor{24, 28, 46};
  };
  // If the id is empty, no card stands beside the lines.
  AutoChessCardAttribute(std::string_view cardId, int quality, const Options& options);
  // Set a line's text and its number. Lines count from 1 to 4, and the last one has no number.
  void setString(int line, std::string_view text);
  void setNum(int line, std::string_view text);
};

namespace RoleFactory {

Ref<AutoChessCard> createAutoChessCard(std::string_view cardId, int quality = 1, int64_t amount = 0);
Ref<AutoChessCardAttribute> createAutoChessCardAttribute(std::string_view cardId, int quality,
                                                         const AutoChessCardAttribute::Options& options);

}  // namespace RoleFactory
