/*
 * Gives labels and the titles of buttons their looks. Each named look is a constant `Effect`, and
 * its public function hands that to `apply`, which finds the label, sets size and font, merges the
 * letters' look into the one the label has, and centres it if the effect and the options call for
 * it. `applyTextStyle` reaches the same functions by name through `kStyles`. The functions for
 * qualities, relations and difficulties bypass `apply` and change single parts, such as a colour,
 * a gradient or an outline. A node that holds no label is left alone, apart from the tint that two
 * of the quality functions give to any node.
 */
#include "qel/assets/style/TextEffects.h"

#include "engine/nodes/RichText.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"

namespace GameStyle {
namespace {

using Gradient = TextLook::Gradient;
using Outline = TextLook::Outline;
using Shadow = TextLook::Shadow;

enum class Font { kKept, kContent, kSecondary };
// `kWhenAsked` follows `autoSize` and `kUnlessRefused` follows `notAdjustPos`; `kNever` ignores
// both.
enum class Centring { kNever, kWhenAsked, kUnlessRefused };

// Font, letters and place of one kind of caption. A size of 0 keeps the label's own.
struct Effect {
  // If `fontSize` is 0, a size from the caller is ignored as well. `bigFontSize` counts only with
  // `isBig` and without a size from the caller.
  float fontSize = 0, bigFontSize = 0;
  Font font = Font::kKept;
  bool isFontFree = false;  // the caller may name another font
  std::optional<Gradient> gradient;
  std::optional<Outline> outline;
  std::optional<Shadow> shadow;
  Centring centring = Centring::kNever;
  // Distances from the middle of the label's parent, used only when the caption is centred.
  Vec2 offset, bigOffset;
};

constexpr Color kWhite{255, 255, 255}, kGold{255, 244, 120}, kCyan{120, 250, 255};
constexpr Color kBrownEdge{159, 52, 0, 127.5f}, kBlueEdge{0, 30, 159, 127.5f};
constexpr Gradient kYellowFill{kWhite, kGold}, kBlueFill{kWhite, kCyan};

// The values follow the order of the fields in `Effect`, so a field added in the middle would
// shift those after it. The {} holds the place of the shadow, which this look lacks.
constexpr Effect kYellowBtn{
    24, 36, Font::kSecondary, true, kYellowFill, Outline{kBrownEdge, 2}, {}, Centring::kWhenAsked, {-4, 2}, {-1, -1}};
constexpr Effect kBlueBtn{
    24, 36, Font::kSecondary, false, kBlueFill, Outline{kBlueEdge, 2}, {}, Centring::kWhenAsked, {0, 2}, {0, -2}};
constexpr Effect kBigYellowBtn{
    36, 36, Font::kSecondary, true, kYellowFill, Outline{kBrownEdge, 3}, {}, Centring::kWhenAsked, {-4, 2}, {-4, 2}};
constexpr Effect kBigBlueBtn{
    36, 36, Font::kSecondary, false, kBlueFill, Outline{kBlueEdge, 3}, {}, Centring::kWhenAsked, {0, 2}, {0, 2}};
constexpr Effect kSmallYellowBtn{
    26, 26, Font::kSecondary, true, kYellowFill, Outline{kBrownEdge, 2}, {}, Centring::kWhenAsked, {0, 2}, {0, 2}};
constexpr Effect kSmallBlueBtn{
    26, 26, Font::kSecondary, false, kBlueFill, Outline{kBlueEdge, 2}, {}, Centring::kWhenAsked, {0, 2}, {0, 2}};
constexpr Effect kYellowBigButton{30, 30, Font::kSecondary, true, kYellowFill, Outline{kBrownEdge, 2}};
constexpr Effect kBlueBigButton{
    30, 30, Font::kSecondary, false, Gradient{kWhite, kCyan, 0.3f, 0.8f}, Outline{kBlueEdge, 2}};
// Has no gradient, so the letters keep the label's own. It is the one look that centres by
// default.
constexpr Effect kNewButton{24,
                            24,
                            Font::kSecondary,
                            false,
                            {},
                            Outline{{53, 55, 59, 168.3f}, 2},
                            Shadow{{6, 28, 54, 76.5f}, {0, -2}, 1},
                            Centring::kUnlessRefused,
                            {-4, 2},
                            {-4, 2}};
// With size 0 and `kKept`, the tab looks change only how the letters are drawn, and `fontSize` and
// `fontName` in the options do nothing.
constexpr Effect kTabNormal{0,
                            0,
                            Font::kKept,
                            false,
                            Gradient{kWhite, {132, 167, 223}},
                            Outline{{53, 55, 59}, 2},
                            Shadow{{6, 28, 54, 117.3f}, {2, 0}, 2}};
constexpr Effect kTabPress{0, 0, Font::kKept, false, kYellowFill, Outline{kBrownEdge, 2}};
constexpr Effect kNewTabPress{
    0, 0, Font::kKept, false, Gradient{{234, 39, 117}, {234, 39, 117}}, Outline{{24, 24, 24}, 2}};
constexpr Effect kLeftTabBtnNormal{0,
                                   0,
                                   Font::kKept,
                                   false,
                                   Gradient{{255, 168, 65}, {255, 239, 200}},
                                   Outline{{57, 32, 4, 114.75f}, 2},
                                   Shadow{{78, 19, 5, 114.75f}, {1, -1}, 2}};
constexpr Effect kLeftTabBtnPress{0,
                                  0,
                                  Font::kKept,
                                  false,
                                  Gradient{{231, 249, 255}, {132, 167, 223}, 0.15f, 0.85f},
                                  Outline{{13, 25, 76, 114.75f}, 2},
                                  Shadow{{12, 19, 47, 114.75f}, {1, -1}, 2}};
constexpr Effect kTitle{0, 0, Font::kKept, false, Gradient{kWhite, {247, 230, 87}}, Outline{{133, 59, 0, 204}, 2}};
constexpr Effect kYellow{0, 0, Font::kKept, false, Gradient{{255, 247, 176}, {255, 186, 88}}, Outline{{83, 44, 38}, 2}};
constexpr Effect kCombat{18,
                         18,
                         Font::kContent,
                         true,
                         Gradient{{253, 255, 191}, {242, 183, 37}, 0.2f, 0.8f},
                         Outline{{94, 43, 2, 193.8f}, 2},
                         Shadow{{0, 0, 0, 51}, {1, -2}, 2}};
constexpr Effect kChampionRank{
    18, 18, Font::kContent, true, Gradient{{252, 243, 52}, kWhite, 0.2f, 0.8f}, Outline{{99, 16, 18}, 2}};

// Looks through a button to its title. A null node fails both casts and gives null, so callers
// need a single check.
Text* findLabel(Node* node) {
  if (auto* button = dynamic_cast<Button*>(node)) return button->getTitle();
  return dynamic_cast<Text*>(node);
}

void centre(Node& node, Vec2 offset) {
  const Node* parent = node.getParent();
  // Without a parent there is no middle to aim at, so a caption must be added to its parent before
  // it is styled.
  if (!parent) return;
  node.setPosition(Vec2{parent->getWidth() / 2, parent->getHeight() / 2} + offset);
}

void apply(const Effect& effect, Node* node, const TextEffectOptions& options) {
  Text* label = findLabel(node);
  if (!label) return;

  // The caller's size wins over both of the effect's. `kYellowBtn` gives 24, or 36 with `isBig`,
  // but 30 if the caller sets `fontSize` to 30, big or not.
  float size = options.fontSize > 0 ? options.fontSize : options.isBig ? effect.bigFontSize : effect.fontSize;
  if (effect.fontSize > 0) label->setFontSize(size);
  if (effect.font != Font::kKept) {
    bool isNamed = effect.isFontFree && !options.fontName.empty();
    label->setFont(isNamed ? options.fontName : effect.font == Font::kContent ? "content" : "secondary");
  }
  // Starts from the label's present look and replaces only the parts the effect has. So a label
  // that goes from `kNewButton` to `kYellowBtn` gets a new gradient and outline but keeps the old
  // shadow, and the order of effects matters.
  TextLook look = label->getLook();
  if (effect.gradient) look.gradient = effect.gradient;
  if (effect.outline) look.outline = effect.outline;
  if (effect.shadow) look.shadow = effect.shadow;
  label->setLook(look);

  bool isCentred = effect.centring == Centring::kUnlessRefused
                       ? !options.notAdjustPos
                       : effect.centring == Centring::kWhenAsked && options.autoSize;
  if (isCentred) centre(*label, options.isBig ? effect.bigOffset : effect.offset);
}

void setGradient(Node* node, const Gradient& gradient) {
  Text* label = findLabel(node);
  if (!label) return;
  TextLook look = label->getLook();
  look.gradient = gradient;
  label->setLook(look);
}

void setOutline(Node* node, const Outline& outline) {
  Text* label = findLabel(node);
  if (!label) return;
  TextLook look = label->getLook();
  look.outline = outline;
  label->setLook(look);
}

// Indexed by quality less one. This table and the next need `kQualityCount` entries, because
// `isQuality` is the only check before they are read.
constexpr Color kEffectColors[] = {{255, 255, 255}, {141, 255, 213}, {120, 195, 255}, {250, 124, 255},
                                   {255, 169, 77},  {255, 97, 127},  {240, 187, 255}};
constexpr Color kNameColors[] = {{233, 233, 233}, {71, 255, 101}, {0, 210, 255},  {194, 89, 255},
                                 {255, 160, 48},  {255, 42, 28},  {240, 187, 255}};
constexpr int kQualityCount = 7, kRed = 6;

bool isQuality(int quality) { return quality >= 1 && quality <= kQualityCount; }

// One pointer type fits all looks because their functions share a signature. Default arguments
// don't come with a pointer, so the options must be passed in every call.
struct NamedStyle {
  std::string_view name;
  void (*apply)(Node*, const TextEffectOptions&);
};

// A look can be reached by name only if it is listed here, and `getTextStyles` reports the names
// in this order.
constexpr NamedStyle kStyles[] = {
    {"bigBlueBtn", setBigBlueBtnTextEffect},
    {"bigYellowBtn", setBigYellowBtnTextEffect},
    {"blueBigButton", setBlueBigButtonTextEffect},
    {"blueBtn", setBlueBtnTextEffect},
    {"championRank", setChampionRankTextEffect},
    {"combat", setCombatTextEffect},
    {"leftTabBtnNormal", setLeftTabBtnNormalTextEffect},
    {"leftTabBtnPress", setLeftTabBtnPressTextEffect},
    {"newButton", setNewButtonTextEffect},
    {"newTabPress", setNewTabPressTextEffect},
    {"smallBlueBtn", setSmallBlueBtnTextEffect},
    {"smallYellowBtn", setSmallYellowBtnTextEffect},
    {"tabNormal", setTabNormalTextEffect},
    {"tabPress", setTabPressTextEffect},
    {"title", setTitleTextEffect},
    {"yellow", setYellowTextEffect},
    {"yellowBigButton", setYellowBigButtonTextEffect},
    {"yellowBtn", setYellowBtnTextEffect},
};

}  // namespace

void setYellowBtnTextEffect(Node* text, const TextEffectOptions& options) { apply(kYellowBtn, text, options); }
void setBlueBtnTextEffect(Node* text, const TextEffectOptions& options) { apply(kBlueBtn, text, options); }
void setBigYellowBtnTextEffect(Node* text, const TextEffectOptions& options) { apply(kBigYellowBtn, text, options); }
void setBigBlueBtnTextEffect(Node* text, const TextEffectOptions& options) { apply(kBigBlueBtn, text, options); }
void setSmallYellowBtnTextEffect(Node* text, const TextEffectOptions& options) {
  apply(kSmallYellowBtn, text, options);
}
void setSmallBlueBtnTextEffect(Node* text, const TextEffectOptions& options) { apply(kSmallBlueBtn, text, options); }
// Despite the similar name, this look is smaller than that of `setBigYellowBtnTextEffect`, 30
// instead of 36 by default, and it never moves the caption.
void setYellowBigButtonTextEffect(Node* text, const TextEffectOptions& options) {
  apply(kYellowBigButton, text, options);
}
void setBlueBigButtonTextEffect(Node* text, const TextEffectOptions& options) { apply(kBlueBigButton, text, options); }
void setNewButtonTextEffect(Node* text, const TextEffectOptions& options) { apply(kNewButton, text, options); }
void setTabNormalTextEffect(Node* text, const TextEffectOptions& options) { apply(kTabNormal, text, options); }
void setTabPressTextEffect(Node* text, const TextEffectOptions& options) { apply(kTabPress, text, options); }
void setNewTabPressTextEffect(Node* text, const TextEffectOptions& options) { apply(kNewTabPress, text, options); }
void setLeftTabBtnNormalTextEffect(Node* text, const TextEffectOptions& options) {
  apply(kLeftTabBtnNormal, text, options);
}
void setLeftTabBtnPressTextEffect(Node* text, const TextEffectOptions& options) {
  apply(kLeftTabBtnPress, text, options);
}
void setTitleTextEffect(Node* text, const TextEffectOptions& options) { apply(kTitle, text, options); }
void setYellowTextEffect(Node* text, const TextEffectOptions& options) { apply(kYellow, text, options); }
void setCombatTextEffect(Node* text, const TextEffectOptions& options) { apply(kCombat, text, options); }
void setChampionRankTextEffect(Node* text, const TextEffectOptions& options) { apply(kChampionRank, text, options); }

void setQualityTextEffect(Node* text, int quality) {
  // A number outside 1 to 7 takes the first colour: quality 9 reads index 0, while quality 3 reads
  // index 2.
  if (Text* label = findLabel(text)) label->setTextColor(kEffectColors[isQuality(quality) ? quality - 1 : 0]);
  setOutline(text, {{0, 0, 0}, 2});
}

void setQualityText(Node* text, int quality) {
  if (!text) return;
  // An unknown quality counts as 6, so 0 reads index 5. The colour goes to the node that was
  // passed, so a button is tinted itself, while the outline goes to its title.
  text->setColor(kNameColors[(isQuality(quality) ? quality : kRed) - 1]);
  setOutline(text, {{22, 21, 21}, 2});
}

void setNewQualityText(Node* text, int quality) {
  if (!text) return;
  // Unlike in `setQualityText`, an unknown quality keeps the node's colour, but the outline is set
  // all the same.
  if (isQuality(quality)) text->setColor(getColor(quality));
  setOutline(text, {{0, 0, 0, 209.1f}, 2});
}

void setRelationNameEffect(Node* text, int level) {
  constexpr Color kLevels[] = {{184, 184, 184}, {0, 174, 255}, {194, 89, 254}, {255, 140, 4}};
  // Levels outside 0 to 3 go to the nearest end: -2 reads entry 0 and 7 reads entry 3.
  Color color = kLevels[std::clamp(level, 0, 3)];
  setGradient(text, {color, color});
}

void setEquipStageLabelEffect(Node* label, int difficulty) {
  constexpr Gradient kDifficulties[] = {{{205, 255, 212}, {74, 204, 91}},
                                        {{199, 255, 249}, {49, 163, 211}},
                                        {{255, 219, 255}, {216, 72, 255}},
                                        {{255, 255, 219}, {244, 210, 37}},
                                        {{255, 219, 219}, {245, 35, 35}}};
  if (difficulty >= 1 && difficulty <= 5) setGradient(label, kDifficulties[difficulty - 1]);
}

EquipSkillDescStyle getEquipSkillDescStyle(float fontSize, std::string_view color1, std::string_view color2) {
  return {DEFAULT_TTF_FONT, fontSize, std::string(color1), std::string(color2)};
}

Ref<Node> createEquipSkillDescPanel(std::string_view text, float width) {
  EquipSkillDescStyle style = getEquipSkillDescStyle();
  Ref<RichText> label = createRichText(text, width, style.fontSize, stringToColor(style.fontColor1));
  auto panel = make<Node>();
  // The panel takes its height from the finished label, so the label has to be made first.
  panel->setContentSize({width, label->getHeight()});
  label->setAnchorPoint({0.5f, 0.5f});
  label->setPosition(width / 2, label->getHeight() / 2);
  panel->addChild(label);
  return panel;
}

bool applyTextStyle(Node& text, std::string_view style) {
  for (const NamedStyle& named : kStyles) {
    if (named.name != style) continue;
    // `notAdjustPos` stops "newButton" from centring, and `autoSize` stays false for the rest, so
    // no look moves a text from its place.
    named.apply(&text, {.notAdjustPos = true});
    // Means that the name is known, even if the node holds no label and nothing has changed.
    return true;
  }
  return false;
}

std::vector<std::string_view> getTextStyles() {
  std::vector<std::string_view> names;
  for (const NamedStyle& style : kStyles) names.push_back(style.name);
  return names;
}

}  // namespace GameStyle
