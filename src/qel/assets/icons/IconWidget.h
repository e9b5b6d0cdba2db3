#pragma once

#include <string>
#include <vector>

#include "qel/assets/icons/BaseIconWidget.h"

class Clip;
class Image;
class Text;

// The look of an icon, with its layers from back to front. The functions of IconFactory turn a record into this.
struct IconLook {
  struct Layer {
    std::string picture;
    float size = 104;  // the length of its longer side
    Vec2 offset;       // from the icon's centre
  };
  std::vector<Layer> layers;
  int64_t amount = -1;  // hidden if below 0
  std::string level;    // in the lower left corner: "Lv.12"
  std::string mark;     // in the lower right corner: "+3"
  std::string badge;    // in a small ring at the right edge
  std::string badgePicture;
  int stars = 0;
  int dyedStars = 0;  // how many stars have another colour, from the left
  std::string clip;   // a clip that plays over the frame
  Vec2 clipOffset;
  float clipScale = 1;
  bool isGray = false;
  bool isSlanted = false;
  bool isGlowing = false;  // has a light behind it
};

// The icon of items, heroes, skills, equipment and more. They differ only in their look.
class IconWidget : public BaseIconWidget {
 public:
  using Describe = IconLook (*)(const Value& info, const IconStyle& style);
  explicit IconWidget(Describe describe);

  void refresh(const Value& info, const IconStyle& style = {}) override;
  void refreshReward(const Value& reward, const IconStyle& style = {}) { refresh(reward, style); }
  void refreshSkillIconFront(const Value& skill) { refresh(skill); }
  void setAmountScale(float groupScale) override;

  // Returns null if the icon shows no amount, or no level.
  Text* getAmountNode() const;
  Text* getLevelNode() const;
  void setLevelVisible(bool visible);
  // Shows "12/30", in red if the player holds too few.
  void setAmount(int64_t held, int64_t needed);
  // Darkens the icon, for things that are missing, taken or locked.
  void setMaskVisible(bool visible) { setMaskOpacity(visible ? 150 : 0); }
  void setMaskOpacity(float opacity);
  // Shows a glowing edge, which asks the player to tap the icon.
  void setBreatheAnimVisible(bool visible);
  // Shows a light behind the icon, as for a potential that was broken through.
  void bottomAnimVisible(bool visible);
  // Puts another frame around the icon.
  void addRewardFrame(std::string_view picture);
  // Shows a small arrow, which says that the thing can be levelled up.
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
  // Shows or hides a picture on the icon. Returns null if it has never been shown.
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
