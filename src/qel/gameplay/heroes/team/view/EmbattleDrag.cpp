/*
 * Follows one touch at a time, kept in `_touch` from its beginning until `finish`. A touch on the
 * list must first prove to be a drag, while one on a board lifts the hero at once. During a drag,
 * `follow` moves the figure and `preview` tries the move on a copy of the line-up. The real
 * line-up changes only when the finger lifts, or later if `confirmPut` waits for the player.
 */
#include "qel/gameplay/heroes/team/view/EmbattleDrag.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/team/view/TeamHeroListWidget.h"
#include "qel/utils/SmallTexts.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

// Beyond 5 points a touch is no longer a tap, and beyond 10 its kind is decided. A free hero let
// go after 7 points is thus neither tapped nor dragged, and nothing happens.
constexpr float kMovedBeyond = 5, kDecidedBeyond = 10;

// Measures each axis by itself, not the distance: a way of (4, 4) isn't beyond 5, though it is
// about 5.7 long.
bool isBeyond(Vec2 way, float points) { return std::abs(way.x) > points || std::abs(way.y) > points; }

}  // namespace

kTouchType EmbattleDrag::checkTouchType(Vec2 way, double steepestScrollDegrees) {
  if (!isBeyond(way, kDecidedBeyond)) return kTouchType::kUnKnow;
  // The angle to the horizontal, from 0 to 90 whatever the direction. With a limit of 18, a way of
  // (30, 10) has 18.4 degrees and drags, while (40, 10) has 14 and scrolls.
  const double degrees = std::atan2(std::abs(way.y), std::abs(way.x)) * 180 / std::numbers::pi;
  return degrees > steepestScrollDegrees + 1e-4 ? kTouchType::kDrag : kTouchType::kScroll;
}

void EmbattleDrag::setBoards(std::vector<TeamMatrixWidget*> boards) {
  _boards = std::move(boards);
  // A touch still under way is dropped here, and its later events do nothing because `_touch` is
  // empty. The list, frozen when the touch began, can scroll again.
  _touch.reset();
  _options.list->setTableViewEnable(true);
  getView()->removeAllChildren();
  _figure = nullptr;
}

void EmbattleDrag::onListTouch(const std::string& heroId, Node* sender, TouchEventType type) {
  if (type == TouchEventType::kBegan) {
    const EmbattleHero* hero = _options.findHero(heroId);
    if (!hero) return;
    // A blocked hero still gets a touch, since it may yet become a scroll or a tap, or tell the
    // player why the hero can't be placed.
    _touch = Touch{.heroId = heroId, .isBlocked = !hero->refusal.empty() || isOnBoardInSight(heroId)};
    _options.list->setTableViewEnable(false);
  } else if (_touch && type == TouchEventType::kMoved) {
    moveFromList(sender);
  } else if (_touch) {
    endFromList(sender->getTouchEndPosition());
    finish();
  }
}

bool EmbattleDrag::isOnBoardInSight(const std::string& heroId) const {
  // Where a hero may stand on several boards, being on one of them doesn't block another drag from
  // the list.
  if (_options.lineUp->getBoardsPerHero() > 1) return false;
  return std::ranges::any_of(_options.lineUp->findHero(heroId), [this](TeamPlace place) {
    return std::ranges::count(_boards, place.board, &TeamMatrixWidget::getTeamIndex) > 0;
  });
}

void EmbattleDrag::moveFromList(Node* sender) {
  const Vec2 point = sender->getTouchMovePosition(), way = point - sender->getTouchBeganPosition();
  // Stays true once set, so a finger that wanders off and comes back isn't taken for a tap.
  _touch->hasMoved |= isBeyond(way, kMovedBeyond);
  // The kind is decided once. A scroll that turns steep later stays a scroll.
  if (_touch->kind == kTouchType::kUnKnow) {
    // In a wide window a drag to the board is as flat as a scroll. If there is nothing to scroll, it counts as a drag.
    _touch->kind = checkTouchType(way, _options.list->isLongerThanItsPlace() ? _options.steepestScrollDegrees : 0);
    if (_touch->kind == kTouchType::kScroll) _options.list->setTableViewEnable(true);
    if (_touch->kind == kTouchType::kDrag && !_touch->isBlocked) createMovingFighter(point);
  }
  if (_figure) follow(point);
}

void EmbattleDrag::endFromList(Vec2 point) {
  // A copy, because a callback below may lead to `setBoards`, which resets `_touch`.
  const Touch touch = *_touch;
  const EmbattleHero* hero = _options.findHero(touch.heroId);
  if (!hero || touch.kind == kTouchType::kScroll) return;
  // The order matters: a refusal is told even after a mere tap, and a fielded hero gets the tip
  // only for a drag. Without such a text, that drag counts as a tap.
  if (!hero->refusal.empty()) {
    dispatch(ShowTipEvent(hero->refusal));
  } else if (touch.isBlocked && touch.kind == kTouchType::kDrag && _options.words->fielded) {
    dispatch(ShowTipEvent(Strings::get(_options.words->fielded)));
  } else if (touch.isBlocked || !touch.hasMoved) {
    _options.onTapHero(touch.heroId);
  } else if (touch.kind == kTouchType::kDrag) {
    playPutDown();
    const std::optional<TeamPlace> place = checkCollision(point);
    if (!place) return void(dispatch(ShowTipEvent(Strings::get("Team_TEXT_6"))));
    // May run after the touch is over, so it has its own copies of id and place and calls
    // `onEnded` itself.
    const Callback<void()> put = whileAlive([this, heroId = touch.heroId, place = *place] {
      tell(_options.lineUp->put(heroId, place));
      _options.onEnded();
    });
    // Tries the move on a copy first. If it would fail, `put` runs at once and tells the reason,
    // and the player isn't asked about a move that can't happen.
    const bool isWelcome = LineUp(*_options.lineUp).put(touch.heroId, *place) == MoveProblem::kNone;
    _options.confirmPut&& isWelcome ? _options.confirmPut(touch.heroId, put) : put();
  }
}

void EmbattleDrag::onPlaceTouch(TeamPlace place, Node* sender, TouchEventType type, bool isFix) {
  if (type == TouchEventType::kBegan) {
    const std::string heroId = _options.lineUp->getHeroId(place);
    if (!_options.findHero(heroId)) return;
    // Moving the hero to their own place, in a copy, shows whether the place is locked. If so, no
    // drag starts.
    if (LineUp(*_options.lineUp).move(place, place) == MoveProblem::kLocked) return tell(MoveProblem::kLocked);
    const Vec2 point = sender->getTouchBeganPosition();
    // `begin` marks the touch as one from a board. `hovered` must be set too, since `preview`
    // reads it right away.
    _touch = Touch{.heroId = heroId, .begin = place, .hovered = place};
    // Keeps the figure where the tile is instead of letting it jump to the finger. With the tile
    // at (300, 200) and the finger at (310, 230), the offset is (-10, -30), and a finger at (400,
    // 300) puts the figure at (390, 270).
    if (const Node* tile = sender->getParent(); isFix)
      _touch->offset = tile->getParent()->convertToWorldSpace(tile->getPosition()) - point;
    createMovingFighter(point);
    preview();
  } else if (_touch && type == TouchEventType::kMoved) {
    follow(sender->getTouchMovePosition());
  } else if (_touch) {
    dropFromPlace(sender->getTouchEndPosition());
    finish();
  }
}

void EmbattleDrag::dropFromPlace(Vec2 point) {
  playPutDown();
  const std::optional<TeamPlace> place = checkCollision(point);
  if (!place && _options.leavesOnlyToList && !_options.list->getView()->getWorldBox().contains(point + _touch->offset))
    return void(dispatch(ShowTipEvent(Strings::get("Team_TEXT_6"))));
  // A drop on a place moves the hero, and one beside the boards removes them. Either may be
  // refused, which `tell` reports.
  tell(place ? _options.lineUp->move(*_touch->begin, *place) : _options.lineUp->remove(*_touch->begin));
}

void EmbattleDrag::createMovingFighter(Vec2 point) {
  const EmbattleHero* hero = _options.findHero(_touch->heroId);
  if (!hero) return;
  _figure = TeamMatrixWidget::createFighter(*hero);
  getView()->addChild(_figure);
  GameStyle::checkQueenMusic(hero->icon["id"].text(), "Se_Click_Pickup", "Se_Click_Pickup_Queen");
  follow(point);
}

// Moves the figure with the finger and marks the place below it. While the figure is over no place, the last one stays
// marked.
void EmbattleDrag::follow(Vec2 point) {
  if (_figure) _figure->setPosition(getView()->convertToNodeSpace(point + _touch->offset));
  const std::optional<TeamPlace> place = checkCollision(point);
  // Goes on only when the place changes, so the boards aren't redrawn for each small move of the
  // finger.
  if (!place || place == _touch->hovered) return;
  _touch->hovered = place;
  preview();
  if (!_touch->begin) _options.onHover(_touch->heroId, _options.lineUp->getHeroId(*place));
}

// Marks the place below the figure. If the dragged hero comes from a board, the boards show the heroes as they would
// stand after the drop.
void EmbattleDrag::preview() {
  LineUp tried = *_options.lineUp;
  std::optional<TeamPlace> lifted = _touch->begin;
  // If the move works, the lifted hero counts as standing on the hovered place; if it is refused,
  // they stay at the place they came from.
  if (lifted && tried.move(*lifted, *_touch->hovered) == MoveProblem::kNone) lifted = _touch->hovered;
  for (TeamMatrixWidget* board : _boards) {
    board->show(tried, lifted);
    board->markPlace(_touch->hovered);
  }
}

std::optional<TeamPlace> EmbattleDrag::checkCollision(Vec2 point) const {
  // Tests the figure's feet, not the finger. The first board that is hit wins.
  for (const TeamMatrixWidget* board : _boards)
    if (const auto place = board->checkCollision(point + _touch->offset)) return place;
  return {};
}

void EmbattleDrag::playPutDown() const {
  if (const EmbattleHero* hero = _options.findHero(_touch->heroId))
    GameStyle::checkQueenMusic(hero->icon["id"].text(), "Se_Click_Putdown", "Se_Click_Putdown_Queen");
}

void EmbattleDrag::tell(MoveProblem problem) const {
  const std::map<MoveProblem, const char*> texts = {{MoveProblem::kFull, "Team_TEXT_2"},
                                                    {MoveProblem::kLastHero, _options.words->lastHero},
                                                    {MoveProblem::kLocked, "Team_PlaceLocked"},
                                                    {MoveProblem::kUsedUp, "Team_HeroUsedUp"},
                                                    {MoveProblem::kMustStay, "Team_TEXT_6"}};
  // `at` throws for a problem without a text, so a new one needs an entry above.
  if (problem != MoveProblem::kNone) dispatch(ShowTipEvent(Strings::get(texts.at(problem))));
}

void EmbattleDrag::finish() {
  // Passes a copy of the same boards just to end the touch and remove the figure. `onEnded` comes
  // last, so that its owner can draw the real line-up over the preview.
  setBoards(_boards);
  for (TeamMatrixWidget* board : _boards) board->markPlace({});
  _options.onEnded();
}
