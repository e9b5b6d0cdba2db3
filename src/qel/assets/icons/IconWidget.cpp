/*
 * Draws one icon from an `IconLook`, which the `_describe` function makes out of a record.
 * `refresh` passes the look to `show`, which updates layers, stars, badge, clip and texts in
 * place, so the same widget can be filled many times. Child nodes are made when first needed and
 * hidden when not wanted. `show` resets the amount, its colour and its plate, so `setAmount` has
 * to come after `refresh`. It doesn't touch the mask, lock, reward frame, arrow or breathing edge,
 * which keep their state until their own methods change it.
 */
#include "qel/assets/icons/IconWidget.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/style/Fonts.h"
#include "qel/utils/ShortNumber.h"

namespace {

// Drawing order inside the icon.
enum Layer { kClipLayer = 20, kStarLayer = 21, kTextLayer = 22, kMaskLayer = 30, kMarkLayer = 31 };

constexpr float kSlantDegrees = 8;
constexpr float kEdge = 7, kTextY = 3, kLevelFontSize = 17;
constexpr float kStarY = 7, kStarRoom = 9;
constexpr Color kEnough{255, 255, 255}, kTooFew{255, 128, 116};

}  // namespace

IconWidget::IconWidget(Describe describe) : _describe(describe) {}

void IconWidget::refresh(const Value& info, const IconStyle& style) {
  BaseIconWidget::refresh(info, style);
  show(_describe(info, style));
  // A wanted width of 52 on an icon 104 wide gives a scale of 0.5. A width of 0 leaves the scale
  // as it was.
  if (style.width > 0) setScale(style.width / getWidth());
}

void IconWidget::show(const IconLook& look) {
  showLayers(look);
  showStars(look.stars, look.dyedStars);
  showBadge(look);
  // An earlier `setAmount` may have left the plate visible.
  showAmountPlate(false);
  bottomAnimVisible(look.isGlowing);
  showClip(look);
  // Stars take up the lower edge, so the corner texts move up to make room for them.
  float low = look.stars > 0 ? kStarRoom : 0;
  // An amount of 0 is still shown; a negative one becomes an empty text, which hides the label.
  showText(_amount, look.amount < 0 ? "" : FormatNumberToKMB(look.amount), ALL_ICON_AMOUNT_FONT_SIZE, {1, 0}, low);
  showText(_level, look.level, kLevelFontSize, {0, 0}, low);
  showText(_mark, look.mark, kLevelFontSize, {1, 0}, low);
  fitAmount();
  setGray(look.isGray);
}

void IconWidget::showLayers(const IconLook& look) {
  const std::vector<IconLook::Layer>& layers = look.layers;
  // Runs over the longer of both lists. With 3 layers wanted and 5 images held, images 0 to 2 are
  // filled and 3 and 4 are hidden.
  for (size_t i = 0; i < std::max(layers.size(), _layers.size()); ++i) {
    if (i >= layers.size()) {
      _layers[i]->setVisible(false);
      continue;
    }
    // The list grows by one image per pass, so `i` never gets past its end. The index is also the
    // drawing order, which puts later layers in front.
    if (i == _layers.size()) {
      _layers.push_back(make<Image>());
      addChild(_layers[i], static_cast<int>(i));
    }
    const IconLook::Layer& layer = layers[i];
    Image& image = *_layers[i];
    image.setVisible(!layer.picture.empty());
    if (layer.picture.empty()) continue;
    // The scaling below starts from the picture's own size, so a size set for an earlier picture
    // must not hold on.
    image.setSizeFixed(false);
    image.setPicture(layer.picture);
    Size size = image.getContentSize();
    float longer = std::max(size.width, size.height);
    // Keeps the proportions: a picture of 200 by 100 with a layer size of 104 becomes 104 by 52. A
    // picture without a size is left alone, which avoids dividing by 0.
    if (longer > 0) image.setContentSize({size.width * layer.size / longer, size.height * layer.size / longer});
    // Only layers in the centre are slanted. The 0 straightens an image that was slanted in an
    // earlier look.
    image.setSkew({look.isSlanted && layer.offset == Vec2{} ? kSlantDegrees : 0, 0});
    image.setPosition(centre() + layer.offset);
  }
}

// Up to five stars stand side by side. More are one star with their number.
void IconWidget::showStars(int count, int dyed) {
  constexpr int kMost = 5;
  constexpr float kSize = 20, kRoom = 92;
  // Seven stars become one star with "x7" beside it; four stay four.
  int shown = count > kMost ? 1 : count;
  showText(_starCount, count > kMost ? StringFormat("x{}", count) : "", 16, {0, 0}, 0);
  // `showText` has put the label in the corner, so it is moved to the right edge of the single
  // star in the middle.
  if (_starCount) _starCount->setPosition(getWidth() / 2 + kSize / 2, 0);
  while (static_cast<int>(_stars.size()) < shown) {
    auto star = make<Image>();
    star->setContentSize({kSize, kSize});
    addChild(star, kStarLayer);
    _stars.push_back(star);
  }
  // For 5 stars this is min(17, 72 / 4 = 18) = 17, so stars of size 20 overlap by 3. The room
  // would start to count with 6 stars side by side.
  float step = shown > 1 ? std::min(kSize - 3, (kRoom - kSize) / static_cast<float>(shown - 1)) : 0;
  for (int i = 0; i < static_cast<int>(_stars.size()); ++i) {
    Image& star = *_stars[static_cast<size_t>(i)];
    star.setVisible(i < shown);
    if (i < shown)
      star.setPicture(i < dyed ? "asset/ui/common/img_common_star_advance.png" : "asset/ui/common/img_common_star.png");
    // Spreads the stars evenly around the middle: three stand at -17, 0 and 17.
    star.setPosition(getWidth() / 2 + (static_cast<float>(i) - static_cast<float>(shown - 1) / 2) * step, kStarY);
  }
}

void IconWidget::showBadge(const IconLook& look) {
  constexpr Vec2 kPlace{42, 6};
  Image* ring = showPart("badge", look.badgePicture, !look.badge.empty(), {22, 22}, kPlace);
  showText(_badge, look.badge, 14, {0.5f, 0.5f}, 0);
  // A ring exists once a badge text has been shown, and `showText` made `_badge` at that time too.
  // So `_badge` can't be null after this check.
  if (!ring) return;
  ring->setZOrder(kStarLayer);
  _badge->setPosition(centre() + kPlace + Vec2{0, 1});
}

void IconWidget::showClip(const IconLook& look) {
  // The clip is replaced only when its name changes, so a refresh with the same name keeps the
  // node. Scale and offset are set each time, as they may differ between looks.
  if (_clipName != look.clip) {
    if (_clip) _clip->removeFromParent();
    _clipName = look.clip;
    _clip = _clipName.empty() ? nullptr : Clip::create(_clipName);
    if (_clip) addChild(_clip, kClipLayer);
  }
  if (!_clip) return;
  _clip->setScale(look.clipScale);
  _clip->setPosition(centre() + look.clipOffset);
}

// Font size and anchor count only when the label is made, so each label must be passed the same
// ones on every call. An empty text hides an existing label and makes no new one.
void IconWidget::showText(Ref<Text>& label, const std::string& text, float fontSize, Vec2 corner, float height) {
  if (text.empty() && !label) return;
  if (!label) {
    label = make<Text>("", fontSize);
    label->setLook({.color = kEnough, .outline = TextLook::Outline{{24, 28, 46}, 2}});
    label->setAnchorPoint(corner);
    addChild(label, kTextLayer);
  }
  label->setPosition(corner.x > 0 ? getWidth() - kEdge : kEdge, kTextY + height);
  label->setVisible(!text.empty());
  // Undoes the red that `setAmount` may have given the label.
  label->setTextColor(kEnough);
  label->setString(text);
}

// The scale is remembered, so that amounts set later are fitted to it too.
void IconWidget::setAmountScale(float groupScale) {
  _groupScale = groupScale;
  fitAmount();
}

// The number keeps its size in a small group, as long as it fits into the icon.
void IconWidget::fitAmount() {
  // An empty text has no width, and the room is divided by it.
  if (!_amount || _amount->getWidth() == 0) return;
  float room = (getWidth() - 2 * kEdge) / _amount->getWidth();
  // In a group scaled to 0.5 the number would be enlarged by 2. If it is 60 wide on an icon of
  // 104, the room allows only 90 / 60 = 1.5, so 1.5 is used.
  _amount->setScale(std::min(_groupScale > 0 ? 1 / _groupScale : 1, room));
}

Text* IconWidget::getAmountNode() const { return _amount && _amount->isVisible() ? _amount.get() : nullptr; }
Text* IconWidget::getLevelNode() const { return _level && _level->isVisible() ? _level.get() : nullptr; }

void IconWidget::setLevelVisible(bool visible) {
  if (_level) _level->setVisible(visible);
}

void IconWidget::setAmount(int64_t held, int64_t needed) {
  // Stars are hidden rather than removed, so a filled list doesn't yet mean that any are in sight.
  bool hasStars = !_stars.empty() && _stars[0]->isVisible();
  showText(_amount, StringFormat("{}/{}", FormatNumberToKMB(held), FormatNumberToKMB(needed)),
           ALL_ICON_AMOUNT_FONT_SIZE, {1, 0}, hasStars ? kStarRoom : 0);
  _amount->setTextColor(held < needed ? kTooFew : kEnough);
  fitAmount();
  // Comes last, because the plate takes its height from where the amount stands and how large
  // `fitAmount` made it.
  showAmountPlate(true);
}

// Shows a dark plate behind an amount such as "12/30", since small or red digits are hard to read on a picture.
void IconWidget::showAmountPlate(bool isShown) {
  Image* plate = showPart("amountPlate", "asset/ui/common/img_icon_mask.png", isShown, {getWidth() - kEdge, 24});
  if (!isShown) return;
  plate->setZOrder(kClipLayer);
  plate->setOpacity(220);
  // The amount is anchored at its lower edge, so half its height is added to reach its middle.
  plate->setPosition(getWidth() / 2, _amount->getPosition().y + _amount->getBoundingBox().height / 2);
}

// Finds the part by its name among the children, so names must be unique in the icon. Size and
// offset are used only when the part is made; the picture is set each time it is shown.
Image* IconWidget::showPart(std::string_view name, std::string_view picture, bool isShown, Size size, Vec2 offset) {
  auto* part = static_cast<Image*>(getChildByName(name));
  if (!part && !isShown) return nullptr;
  if (!part) {
    auto image = make<Image>();
    image->setName(name);
    image->setContentSize(size);
    image->setPosition(centre() + offset);
    addChild(image, kMarkLayer);
    part = image.get();
  }
  if (isShown) part->setPicture(picture);
  part->setVisible(isShown);
  return part;
}

void IconWidget::setMaskOpacity(float opacity) {
  if (Image* mask = showPart("mask", "asset/ui/common/img_icon_mask.png", opacity > 0, getContentSize())) {
    mask->setZOrder(kMaskLayer);
    mask->setOpacity(opacity);
  }
}

void IconWidget::showLight(std::string_view name, bool isShown, float margin, int zOrder) {
  Image* light =
      showPart(name, "asset/ui/common/img_icon_glow.png", isShown, {getWidth() + 2 * margin, getHeight() + 2 * margin});
  if (!light) return;
  light->setZOrder(zOrder);
  // Without this, each call would add another endless fade. The opacity is reset because the
  // stopped fade may have left the light half dark.
  light->stopAllActions();
  light->setOpacity(255);
  if (isShown) light->runAction(act::repeatForever(FadeAction(0.8f)));
}

void IconWidget::setBreatheAnimVisible(bool visible) { showLight("breathe", visible, 6, kMarkLayer); }
void IconWidget::bottomAnimVisible(bool visible) { showLight("bottomLight", visible, 48, -1); }

void IconWidget::addRewardFrame(std::string_view picture) { showPart("rewardFrame", picture, true, getContentSize()); }

void IconWidget::addLevelAnim(bool isShown) {
  Node* arrow = showPart("levelUp", "asset/ui/common/img_common_arrow_up.png", isShown, {30, 34}, {32, 28});
  // Calling this again must not stack a second movement on an arrow that already moves.
  if (!arrow || !isShown || arrow->getNumberOfRunningActions() > 0) return;
  arrow->runAction(act::repeatForever(UpDownActionWithNoFade(0.5f, 6)));
}

// Uses the same mask as `setMaskOpacity`, so unlocking also removes a mask that was set for
// another reason.
void IconWidget::setLock(bool isLocked) {
  setMaskVisible(isLocked);
  showPart("lock", "asset/ui/common/img_common_lock.png", isLocked, {40, 46});
}
