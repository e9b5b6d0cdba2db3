/*
 * Draws a lesson's operations as numbered tiles and compares the player's orders with them.
 * `displayOpSequence` fills `_row` and `_steps` together and `hideOpSequence` clears both, so a
 * step in the list always has a tile in the row. `expectOperation` moves the glow, and
 * `completeOperation` and `missOperation` mark the tile with the given id. `matchOperation`
 * changes nothing; it returns an id that the caller can pass on to them.
 */
#include "qel/battle/view/training/BattleTrainingLayer.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleTexts.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/cards/BattleOpLayer.h"
#include "qel/battle/view/field/BattleGroundLayer.h"

namespace {

constexpr Size kTile{216, 66};
// The row is below the combo's number and over the fighters' heads, and the words are under the row.
constexpr float kGap = 12, kRowHeight = 452, kWordsHeight = 398;
constexpr int kGlowTag = 1, kMarkTag = 2;

std::string heroName(const Value& hero) { return hero.text().empty() ? "" : Strings::get(hero.asText() + "_Name"); }

// Puts a ground under the words, since they stand in front of the fighters and their bars.
void layOnStrip(Text& words) {
  auto strip = make<Panel>(Size{words.getWidth() + 140, words.getHeight() + 6});
  strip->setPicture("bg_strip.png");
  strip->setAnchorPoint({0.5f, 0.5f});
  strip->setPosition(words.getWidth() / 2, words.getHeight() / 2);
  strip->setTouchEnabled(false);
  // The strip is a child of the words with a negative order, so it moves and disappears with them
  // but is drawn behind them.
  words.addChild(strip, -1);
}

}  // namespace

Ref<Node> BattleTrainingLayer::createTile(const Value& operation, int number) const {
  const Value& op = operation["op"];
  auto tile = make<Panel>(kTile);
  tile->setPicture("bg_light.png");
  tile->setAnchorPoint({0.5f, 0.5f});
  tile->setCascade(true);
  auto place = make<Text>(StringFormat("{}", number), 26);
  place->setFont("primary");
  place->setTextColor(Color::hex(0x4e506d));
  place->setPosition(22, kTile.height / 2);
  tile->addChild(place);
  if (!op["hero"].text().empty()) {
    Ref<Node> icon = make<Image>(StringFormat("tx_portraitpic_Model_{}.png", op["hero"].text()));
    icon->setScale(0.5f);
    icon->setPosition(62, kTile.height / 2);
    tile->addChild(icon);
  }
  // The op's name selects the text, so "UseCard" reads "Training_UseCard", with the hero's name
  // and the cost filled in.
  const std::string words =
      Strings::get("Training_" + op["op"].asText(), {{"hero", heroName(op["hero"])}, {"cost", op["cost"]}});
  auto text = make<Text>(words, 17);
  text->setTextColor(Color::hex(0x232e3f));
  text->setTextArea({112, 60});
  text->setAlign(TextAlign::kLeft, TextVerticalAlign::kMiddle);
  text->setAnchorPoint({0, 0.5f});
  text->setPosition(94, kTile.height / 2);
  tile->addChild(text);
  return tile;
}

void BattleTrainingLayer::displayOpSequence(const Value& operations, const std::string& description) {
  // Clearing first also empties `_steps`, whose size numbers the new tiles from 1.
  hideOpSequence();
  _row = make<Node>();
  _row->setName("row");
  getView()->addChild(_row);
  const float step = kTile.width + kGap, middle = getView()->getWidth() / 2;
  // Centres the row: with three tiles and a step of 228, they stand at `middle - 228`, `middle`
  // and `middle + 228`. With no operations, the loop below adds nothing.
  float x = middle - step * (static_cast<float>(operations.size()) - 1) / 2;
  for (const Value& operation : operations.items()) {
    Ref<Node> tile = createTile(operation, static_cast<int>(_steps.size()) + 1);
    tile->setName(operation["id"].text());
    tile->setPosition(x, kRowHeight);
    tile->setScale(0.5f);
    tile->runAction(act::easeBackOut(act::scaleTo(0.25f, 1)));
    _row->addChild(tile);
    _steps.push_back({operation, tile});
    x += step;
  }
  if (description.empty()) return;
  // The description may be a key of the string table or the finished text itself.
  Ref<Text> text = BattleTexts::createWord(Strings::has(description) ? Strings::get(description) : description, 22);
  text->setName("txt_words");
  text->setPosition(middle, kWordsHeight);
  layOnStrip(*text);
  _row->addChild(text);
}

void BattleTrainingLayer::hideOpSequence() {
  if (_row) std::exchange(_row, nullptr)->removeFromParent();
  _steps.clear();
  // Without this, `matchOperation` would still recognise the expected operation of a row that is
  // gone.
  _expected = {};
}

// The pointer leads into `_steps`, so it is valid only until that list changes. An unknown id
// gives null, and the callers then leave the row as it is.
BattleTrainingLayer::Step* BattleTrainingLayer::findStep(const std::string& id) {
  const auto found = std::ranges::find_if(_steps, [&](const Step& step) { return step.operation["id"].text() == id; });
  return found == _steps.end() ? nullptr : &*found;
}

void BattleTrainingLayer::expectOperation(const Value& operation) {
  // Stored before the tile is looked up, so that `matchOperation` knows the operation even if it
  // has no tile.
  _expected = operation;
  const std::string id = operation["id"].asText();
  for (Step& step : _steps) {
    // The loop takes the glow off whichever tile had it and dims the tiles that aren't expected,
    // so at most one tile stands out.
    if (Node* glow = step.tile->getChildByTag(kGlowTag)) glow->removeFromParent();
    step.tile->setColorTransform({1, 1, 1, step.operation["id"].text() == id ? 1 : 0.8f});
  }
  Step* step = findStep(id);
  if (!step) return;
  auto glow = make<Panel>(Size{kTile.width + 8, kTile.height + 8});
  glow->setPicture("lesson_frame.png");
  glow->setAnchorPoint({0.5f, 0.5f});
  glow->setTag(kGlowTag);
  glow->setPosition(kTile.width / 2, kTile.height / 2);
  glow->runAction(act::repeatForever(act::sequence({act::fadeTo(0.5f, 90), act::fadeTo(0.5f, 255)})));
  step->tile->addChild(glow, 3);
  const auto seconds = static_cast<float>(operation["timeout"].asNumber() / 1000);
  if (seconds <= 0) return;
  auto time = make<Panel>(Size{kTile.width, 5});
  time->setName("time");
  time->setBackgroundColor(Color::hex(0xffd23a));
  time->setPosition(4, -4);
  // The bar shrinks from full width to nothing as `part` goes from 0 to 1. A `timeout` of 5000
  // takes 5 seconds at the normal pace.
  time->runAction(_context->pace(act::tween(seconds, [](Node& bar, float part) { bar.setScale(1 - part, 1); })));
  // As a child of the glow, the bar goes away with it when the operation is completed or another
  // one is expected.
  glow->addChild(time);
}

// Marks the tile but leaves `_expected` alone; that changes with the next `expectOperation` or
// `hideOpSequence`.
void BattleTrainingLayer::completeOperation(const std::string& id) {
  Step* step = findStep(id);
  if (!step) return;
  if (Node* glow = step->tile->getChildByTag(kGlowTag)) glow->removeFromParent();
  auto tick = make<Image>("checkbox_on.png");
  tick->setTag(kMarkTag);
  tick->setPosition(kTile.width - 14, kTile.height - 10);
  tick->setScale(0.1f);
  tick->runAction(act::easeBackOut(act::scaleTo(0.25f, 0.9f)));
  step->tile->addChild(tick, 4);
}

void BattleTrainingLayer::missOperation(const std::string& id, std::string_view reason) {
  Step* step = findStep(id);
  if (!step) return;
  const float x = step->tile->getPosition().x;
  std::vector<Ref<Action>> shake;
  // The offsets are measured from the position at the start, and the last one is 0, so the tile
  // ends where it began.
  for (float offset : {-12.f, 12.f, -8.f, 8.f, 0.f}) shake.push_back(act::moveTo(0.06f, {x + offset, kRowHeight}));
  step->tile->runAction(act::sequence(shake));
  step->tile->setColor(Color::hex(0xffb9ae));
  // The reason takes the place of the description or of an earlier reason, since they share a name
  // and a position.
  if (Node* words = _row->child("txt_words")) words->removeFromParent();
  Ref<Text> why =
      BattleTexts::createWord(Strings::get("Training_Miss_" + std::string(reason)), 22, Color::hex(0xff9b8a));
  why->setName("txt_words");
  why->setPosition(getView()->getWidth() / 2, kWordsHeight);
  layOnStrip(*why);
  _row->addChild(why, 5);
}

// Goes from the cheap checks to those that need the view: first the name and the cell, then the
// hero and the cost. A condition missing from `wanted` doesn't restrict the order.
bool BattleTrainingLayer::isMatched(const Value& wanted, Name operation, const OperationArgs& args) const {
  if (wanted["op"].text() != operation.text()) return false;
  if (wanted.has("cell") && wanted["cell"].asInt() != args.cellNo) return false;
  if (!wanted.has("hero") && !wanted.has("cost")) return true;

  if (operation == "SpawnUnit") {
    // A unit that is yet to be spawned has no role on the field, so the hero is read from the card
    // at the order's index.
    const HeroCardWidget* card = _context->get<BattleOpLayer>()->getCardAtIndex(args.idx);
    return card && card->getProtoId() == wanted["hero"].text();
  }
  const std::string actor(args.actor.text());
  const BattleRole* role = _context->get<BattleGroundLayer>()->getRoleObject(actor);
  if (!role) return false;
  if (wanted.has("hero") && role->getModel().getProtoId() != wanted["hero"].text()) return false;
  if (!wanted.has("cost")) return true;
  // The cost is that of the card at `args.idx` in the acting hero's own widget. If the widget or
  // the card is missing, the order doesn't match.
  const RolePlusWidget* widget = _context->get<BattleOpLayer>()->getRoleList()->getRoleWidget(actor);
  const SkillCardWidget* card = widget ? widget->getCard(args.idx) : nullptr;
  return card && card->getRawCost() == wanted["cost"].asNumber();
}

std::string BattleTrainingLayer::matchOperation(Name operation, const OperationArgs& args) const {
  // The order matters when two steps want the same thing: if steps "a" and "b" are alike and "b"
  // is expected, the loop alone would return "a".
  if (_expected && isMatched(_expected["op"], operation, args)) return _expected["id"].asText();
  for (const Step& step : _steps)
    if (isMatched(step.operation["op"], operation, args)) return step.operation["id"].asText();
  return "";
}
