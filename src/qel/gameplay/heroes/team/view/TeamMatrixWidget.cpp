/*
 * Lays out the places of one board, either as a leaning field with figures or as a grid of slots
 * with heads, and moves the heroes' pieces between them. `userInject` builds the tiles once and
 * records them in `_spots`, which the other methods then search. `show` compares a line-up with
 * the pieces on the spots, reuses those of heroes who moved, and creates or removes the rest.
 * Touches are passed on with their place; the line-up itself belongs to the caller, who calls
 * `show` again after a change.
 */
#include "qel/gameplay/heroes/team/view/TeamMatrixWidget.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/style/PictureNames.h"

namespace {

constexpr const char* kBoardParts = "asset/ui/embattle/board_parts";
constexpr int kPlacesInRow = 3;
constexpr Vec2 kTileStep{132, 96};
// In points: how far places further back stand to the right, as the tiles lean; the gap before the substitutes' seats;
// the room above the tiles for the heroes who stand furthest back.
constexpr float kTileLean = 24, kSeatGap = 26, kHeadroom = 110;
constexpr float kSlotStep = 96, kSlotTitleWidth = 120;
// Tiles have a z-order of minus their y and pieces of this number minus their y. This keeps pieces
// above the tiles, and nearer pieces in front of those further back.
constexpr int kPieceZOrder = 1000;

void addHealthBar(Node& piece, const EmbattleHero& hero, float height) {
  // A share of 0 still gets a bar, an empty one; only a hero without a share has none.
  if (!hero.healthShare) return;
  Ref<Node> bar = Layouts::load(kBoardParts)->child("health")->clone();
  bar->child<Bar>("bar")->setPercent(*hero.healthShare * 100);
  bar->setPosition(0, height);
  piece.addChild(bar);
}

// Each figure takes some milliseconds when it is first drawn, so new ones hop in one after another.
Ref<Node> withEntrance(const Ref<Node>& piece, int turn) {
  // The first newcomer, turn 0, stands there at once. The third, turn 2, appears after 0.08
  // seconds.
  constexpr float kSecondsApart = 0.04f, kDrop = 18;
  auto holder = make<Node>();
  holder->addChild(piece);
  if (turn == 0) return holder;
  piece->setVisible(false);
  piece->setPosition(0, kDrop);
  // The entrance runs on the inner piece. `standOn` moves the holder and stops the holder's
  // actions, so it doesn't cut the entrance short.
  piece->runAction(act::sequence({act::delay(kSecondsApart * float(turn)), act::show(), act::moveTo(0.1f, {})}));
  return holder;
}

}  // namespace

TeamMatrixWidget::TeamMatrixWidget(Node* node, Options options)
    : BaseWidget(node), _options(std::move(options)), _parts(Layouts::load(kBoardParts)) {}

void TeamMatrixWidget::userInject() {
  // The title comes last, as it is placed by the view size that the layout sets.
  isField() ? layOutField() : layOutSlots();
  addTitle();
}

void TeamMatrixWidget::layOutField() {
  const BoardRules& rules = _options.rules;
  // Rounds up, so 7 positions take 3 rows.
  const int rows = (rules.battleField + kPlacesInRow - 1) / kPlacesInRow;
  const int benches = (rules.maxStoolNum + kPlacesInRow - 1) / kPlacesInRow;
  const float width = kTileStep.x * float(rows + benches) + 2 * kTileLean + (benches > 0 ? kSeatGap : 0);
  getView()->setContentSize({width, kTileStep.y * kPlacesInRow + kHeadroom});
  // Numbers run from the back of a column to the front. With 9 positions and no seats the width is
  // 444: number 1 has column 2 and depth 2, so it lies at x 378, y 240, and number 3 at x 330, y
  // 48. Mirrored, number 1 moves to x 66.
  const auto locate = [&](int column, int number, float shift) {
    const auto depth = float(kPlacesInRow - 1 - (number - 1) % kPlacesInRow);
    const float x = kTileStep.x * (float(column) + 0.5f) + kTileLean * depth + shift;
    return Vec2{_options.look.isMirrored ? width - x : x, kTileStep.y * (depth + 0.5f)};
  };
  for (int number = 1; number <= rules.battleField; ++number)
    addSpot({_options.board, kHardTeamTouchArea::kFloor, number},
            locate(rows - 1 - (number - 1) / kPlacesInRow, number, 0));
  // The seats' columns continue to the right of the front row, or to its left when mirrored, moved
  // on by the gap.
  for (int number = 1; number <= rules.maxStoolNum; ++number)
    addSpot({_options.board, kHardTeamTouchArea::kStool, number},
            locate(rows + (number - 1) / kPlacesInRow, number, kSeatGap));
}

void TeamMatrixWidget::layOutSlots() {
  const BoardRules& rules = _options.rules;
  // `slotColumns` isn't 0 here, since that value selects the field. With 5 columns, 9 slots take 2
  // rows.
  const int columns = _options.look.slotColumns, rows = (rules.battleField + columns - 1) / columns;
  const float left = _options.look.title.empty() ? 12 : kSlotTitleWidth;
  const float seatsLeft = left + kSlotStep * float(columns) + (rules.maxStoolNum > 0 ? kSeatGap : 0);
  const Size size{seatsLeft + kSlotStep * float(rules.maxStoolNum) + 12, kSlotStep * float(rows) + 16};
  getView()->setContentSize(size);
  auto ground = make<Image>("bg_glass.png");
  ground->setContentSize(size);
  ground->setAnchorPoint({0, 0});
  getView()->addChild(ground, -kPieceZOrder);
  // Rows go down from here: with 5 columns, slot 6 has index 5, so it starts the second row, 96
  // points lower. The seats stay in one line beside the top row.
  const float top = size.height - 8 - kSlotStep / 2;
  for (int i = 0; i < rules.battleField; ++i)
    addSpot({_options.board, kHardTeamTouchArea::kFloor, i + 1},
            {left + kSlotStep * (float(i % columns) + 0.5f), top - kSlotStep * float(i / columns)});
  for (int i = 0; i < rules.maxStoolNum; ++i)
    addSpot({_options.board, kHardTeamTouchArea::kStool, i + 1}, {seatsLeft + kSlotStep * (float(i) + 0.5f), top});
}

void TeamMatrixWidget::addSpot(TeamPlace place, Vec2 position) {
  Ref<Node> tile = _parts->child(isField() ? "tile" : "slot")->clone();
  tile->setName((place.isSeat() ? "seat_" : "pos_") + std::to_string(place.number));
  tile->setPosition(position);
  tile->child("ground")->setVisible(!place.isSeat());
  tile->child("bench")->setVisible(place.isSeat());
  tile->child("lock")->setVisible(!place.isSeat() && _options.rules.lockedPositions.contains(place.number));
  if (!place.isSeat()) tile->setText("empty", std::to_string(place.number));
  if (_options.look.isMirrored)
    for (const char* picture : {"ground", "bench", "hover"}) tile->child<Image>(picture)->setFlipped(true, false);
  // The ground and the figure's own touch area share one listener, and differ only in `isFix`.
  // Without an `onTouch` both are switched off, so the empty callback isn't reached by touch.
  for (Node* handle : {tile.get(), tile->child("fix")}) {
    handle->setTouchEnabled(bool(_options.onTouch));
    handle->addTouchEventListener(
        whileAlive([this, place, isFix = handle != tile.get()](Node* sender, TouchEventType type) {
          _options.onTouch(place, sender, type, isFix);
        }));
  }
  getView()->addChild(tile, -int(position.y));
  // The pointer stays good because the view holds the tile as its child.
  _spots.push_back({place, tile.get()});
}

void TeamMatrixWidget::addTitle() {
  if (_options.look.title.empty()) return;
  Ref<Node> title = _parts->child(isField() ? "title" : "slot_title")->clone();
  title->setText("txt", _options.look.title);
  const Size size = getView()->getContentSize();
  title->setPosition(isField() ? Vec2{size.width / 2, size.height - 22} : Vec2{kSlotTitleWidth / 2, size.height / 2});
  getView()->addChild(title);
}

// Works in two passes, so that heroes can swap. If H001 and H002 trade places, the first pass
// takes both pieces off their spots, and the second finds each of them in `leaving` and lets it
// glide over. In a single pass the first spot would miss the piece that still stands on the second
// and create another.
void TeamMatrixWidget::show(const LineUp& lineUp, std::optional<TeamPlace> lifted) {
  // A multimap, so that two pieces with the same hero id are both kept and none is forgotten on
  // the board.
  std::multimap<std::string, Ref<Node>> leaving;
  int newcomers = 0;
  for (Spot& spot : _spots)
    if (spot.piece && spot.heroId != lineUp.getHeroId(spot.place)) leaving.emplace(spot.heroId, std::move(spot.piece));
  for (Spot& spot : _spots) {
    spot.heroId = lineUp.getHeroId(spot.place);
    const EmbattleHero* hero = _options.findHero(spot.heroId);
    if (hero && !spot.piece) {
      // Taking the piece out of `leaving` also saves it from the removal at the end.
      auto known = leaving.extract(spot.heroId);
      standOn(spot, known ? known.mapped() : withEntrance(createPiece(*hero), newcomers++));
    }
    // Set after `standOn`, which needs to know whether the piece was visible until now.
    if (spot.piece) spot.piece->setVisible(spot.place != lifted);
    spot.tile->child("empty")->setVisible(!hero || spot.place == lifted);
    spot.tile->child("fix")->setVisible(hero != nullptr);
  }
  for (const auto& [heroId, piece] : leaving) piece->removeFromParent();
}

// A piece already in sight glides. A new one, or one hidden during a drag, is put down at once, as
// a glide from its old place would look wrong after the player has carried it elsewhere. Earlier
// actions stop first, so that two moves don't compete.
void TeamMatrixWidget::standOn(Spot& spot, Ref<Node> piece) {
  const Vec2 position = spot.tile->getPosition();
  piece->stopAllActions();
  if (piece->getParent() && piece->isVisible()) {
    piece->runAction(act::easeSineOut(act::moveTo(0.12f, position)));
  } else {
    piece->setPosition(position);
    if (!piece->getParent()) getView()->addChild(piece);
  }
  piece->setZOrder(kPieceZOrder - int(position.y));
  spot.piece = std::move(piece);
}

Ref<Node> TeamMatrixWidget::createPiece(const EmbattleHero& hero) const {
  if (isField()) return createFighter(hero, _options.look.isMirrored);
  auto piece = make<Node>();
  Ref<IconWidget> head = IconFactory::createHeroIcon(hero.icon);
  head->setScale(0.84f);
  head->setGray(!hero.refusal.empty());
  piece->addChild(head);
  addHealthBar(*piece, hero, -44);
  return piece;
}

Ref<Node> TeamMatrixWidget::createFighter(const EmbattleHero& hero, bool isMirrored) {
  auto fighter = make<Node>();
  const Value& config = hero.getConfig();
  if (Ref<Clip> ring = GameStyle::createHeroCircleAnim(config["Type"].text(), {}, isMirrored)) {
    ring->setScale(0.48f);
    if (Node* mark = ring->getSlot("mark")) mark->setVisible(false);
    fighter->addChild(ring);
  }
  // Without a figure for the model, the ring and the badge still show where the hero stands.
  if (Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(hero.getModelId())) {
    figure->setScale(isMirrored ? -0.62f : 0.62f, 0.62f);
    figure->setGray(!hero.refusal.empty());
    fighter->addChild(figure);
  }
  Ref<Node> badge = Layouts::load(kBoardParts)->child("badge")->clone();
  badge->child<Image>("type")->setPicture(GameStyle::getHeroTypePicName(config["Type"].text()));
  badge->setText("txt_level", hero.icon["level"].asText());
  fighter->addChild(badge);
  addHealthBar(*fighter, hero, -36);
  return fighter;
}

void TeamMatrixWidget::markPlace(std::optional<TeamPlace> hovered) {
  // Passing `std::nullopt` clears the mark, since no place equals it.
  for (const Spot& spot : _spots) spot.tile->child("hover")->setVisible(spot.place == hovered);
}

std::optional<TeamPlace> TeamMatrixWidget::checkCollision(Vec2 worldPoint) const {
  // Tests the tiles, not the figures. Where tiles overlap, the one added first wins, so positions
  // come before seats.
  const auto found = std::ranges::find_if(_spots, [&](const Spot& spot) { return spot.tile->hitTest(worldPoint); });
  return found == _spots.end() ? std::nullopt : std::optional(found->place);
}
