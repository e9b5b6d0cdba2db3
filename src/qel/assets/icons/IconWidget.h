#pragma once

#include <string>
#include <vector>

#include "qel/assets/icons/BaseIconWidget.h"

class Clip;
class Image;
class Text;

// What an icon is made of, from back to front. The functions of IconFactory turn a record into this.
struct IconLook {
  struct Layer {
    std::string picture;
    float size = 104;  // of its longer side
    Vec2 offset;       // from the icon's centre
  };
  std::vector<Layer> layers;
  int64_t amount = -1;  // none below 0
  std::string level;    // lower left: "Lv.12"
  std::string mark;     // lower right: "+3"
  std::string badge;    // in a small ring at the right edge
  std::string badgePicture;
  int stars = 0;
  int dyedStars = 0;  // the first ones have another colour
  std::string clip;   // plays over the frame
  Vec2 clipOffset;
  float clipScale = 1;
  bool isGray = false;
  bool isSlanted = false;
  bool isGlowing = false;  // a light behind it
};

// The one icon of the game: items, heroes, skills, equipment and all others differ only in their look.
class IconWidget : public BaseIconWidget {
 public:
  using Describe = IconLook (*)(const Value& info, const IconStyle& style);
  explicit IconWidget(Describe describe);

  void refresh(const Value& info, const IconStyle& style = {}) override;
  void refreshReward(const Value& reward, const IconStyle& style = {}) { refresh(reward, style); }
  void refreshSkillIconFront(const Value& skill) { refresh(skill); }
  void setAmountScale(float groupScale) override;

  // Nothing when the icon shows none.
  Text* getAmountNode() const;
  Text* getLevelNode() const;
  void setLevelVisible(bool visible);
  // "12/30", red while there are too few.
  void setAmount(int64_t held, int64_t needed);
  // Darkened, for what is missing, taken or locked.
  void setMaskVisible(bool visible) { setMaskOpacity(visible ? 150 : 0); }
  void setMaskOpacity(float opacity);
  // A glowing edge, for "tap to get more".
  void setBreatheAnimVisible(bool visible);
  // The light behind a potential that was broken through.
  void bottomAnimVisible(bool visible);
  // A frame of another kind around it.
  void addRewardFrame(std::string_view picture);
  // Small arrow: can be levelled up.
  void addLevelAnim(bool isShown);
  void setConditionMatch(bool matches) { setMaskVisible(!matches); }
  void addMaterialMask() { setMaskVisible(true); }
  void setLock(bool isLocked);

 protected:
  Ref<Node> createClone() const override { return make<IconWidget>(_describe); }

 private:
  void show(const IconLook& look);
  void showLayers(const IconLook& look);
  void showStars(int count, int dyed);
  void showBadge(const IconLook& look);
  void showClip(const IconLook& look);
  void showText(Ref<Text>& label, const std::string& text, float fontSize, Vec2 corner, float height);
  // Nothing as long as it was never shown.
  Image* showPart(std::string_view name, std::string_view picture, bool isShown, Size size, Vec2 offset = {});
  void showLight(std::string_view name, bool isShown, float margin, int zOrder);
  void showAmountPlate(bool isShown);
  void fitAmount();
  Vec2 centre() const { return {getWidth() / 2, getHeight() / 2}; }

  Describe _describe;
  std::vector<Ref<Image>> _layers;
  std::vector<Ref<Image>> _stars;
  Ref<Text> _amount, _level, _mark, _starCount, _badge;
  Ref<Clip> _clip;
  std::string _clipName;
  float _groupScale = 1;
};
