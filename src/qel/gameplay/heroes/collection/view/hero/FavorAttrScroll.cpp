/*
 * Lists a hero's and its team's attributes on a clip of a scroll and animates what has changed. A
 * plain `refresh` puts the scroll straight into its final state. An animated one writes the new
 * lines, sets changed numbers back to their old text and leaves the scroll as it is; `playChanges`
 * then unrolls new areas and starts the numbers. The two calls share `_had`, `_has` and
 * `_numberChanges`, so `playChanges` belongs after an animated `refresh`.
 */
#include "qel/gameplay/heroes/collection/view/hero/FavorAttrScroll.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/collection/view/hero/FavorParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/utils/qelAudio.h"

namespace {

namespace ScrollFrame {
// Frames of the scroll's clip. The hero's area unrolls from 36 to 65 and the team's from 105 to
// the end. At 105 the hero's area is open and the team's is still shut, so a hero without team
// attributes rests there.
constexpr int kClosed = 35, kHeroBegins = 36, kHeroEnds = 65, kTeamBegins = 105;
}

std::string getAttrIcon(std::string type) {
  // The letters are taken as `unsigned char` because `std::tolower` is undefined for negative
  // values.
  std::ranges::transform(type, type.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return "icon_equipment_attribute_" + type + ".png";
}

}  // namespace

FavorAttrScroll::FavorAttrScroll(Node* node, const Options&) : BaseWidget(node) {
  const Ref<Clip> scroll = Clip::create("favor_juanzhoutexiao");
  _scroll = scroll.get();
  _areas = child("areas");
  _heroArea = child("areas.hero");
  _teamArea = child("areas.team");
  scroll->setName("scroll");
  child("unlock_area")->addChild(scroll);
  // The areas move from the widget into the clip, so they are masked by it. They were looked up
  // before the move and are used through the stored pointers from then on.
  scroll->putInSlot("desc", Ref<Node>(_areas));
  scroll->setSpeed(1.5f);
  scroll->stop();
  const auto rest = whileAlive([this] {
    _scroll->stop();
    showLockTip();
  });
  // Unrolling the hero's area must halt here, or the clip would run on into the team's. Unrolling
  // the team's starts beyond this frame and stops through the end callback.
  scroll->addFrameCallback(ScrollFrame::kHeroEnds, rest);
  scroll->addEndCallback(rest);
}

void FavorAttrScroll::refresh(const std::string& heroId, bool isAnimated) {
  const CollectHero& record = *_collectionSystem->getHeroRecord(heroId);
  const Value teamAttrs = _collectionSystem->getHeroTeamAttrMap(heroId);
  _checksAreas = isAnimated;
  // Keeps the previous state, so that `playChanges` can see which areas are new.
  _had = std::exchange(_has, {!record.getAttrList().empty(), !teamAttrs.empty()});
  // Changes that were prepared but never played belong to lines that are about to be replaced.
  _numberChanges.clear();
  _areas->setText("txt_hero", Strings::get("Collection_OwnAttrs", {{"name", HeroArt::getHeroName(heroId).name}}));
  _areas->setText("txt_team", Strings::get("Collection_TeamAttrs", {{"teamName", record.getTeamName()}}));
  if (_has.hero) showHeroAttrs(heroId, isAnimated);
  if (_has.team) showTeamAttrs(teamAttrs);
  if (isAnimated) return;
  if (_has.team)
    FavorParts::showLastFrame(_scroll);
  else
    _scroll->stopAt(_has.hero ? ScrollFrame::kTeamBegins : ScrollFrame::kClosed);
  showLockTip();
}

void FavorAttrScroll::showHeroAttrs(const std::string& heroId, bool isAnimated) {
  _heroArea->removeAllChildren();
  const double energy = _collectionSystem->getHeroEnergyEffect(heroId);
  if (energy > 0) {
    Node* line = addLine(_heroArea, Strings::get("Collection_Energy"), Value(energy).asText());
    line->child<Image>("icon")->setPicture("icon_energy.png");
    // The test for `_lastEnergy` asks whether a value was shown before, not whether it is above 0.
    // A rise from 0 to 5 therefore ticks, while the first value ever shown doesn't.
    if (isAnimated && _lastEnergy && _lastEnergy != energy) tickFrom(line, Value(*_lastEnergy).asText());
  }
  _lastEnergy = energy;

  const CollectHero& record = *_collectionSystem->getHeroRecord(heroId);
  const Value attributes = record.getAttrMap();
  for (const std::string& type : record.getAttrList()) {
    const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow(type, attributes[type].asNumber());
    Node* line = addLine(_heroArea, name, value);
    line->child<Image>("icon")->setPicture(getAttrIcon(type));
    // The texts are compared as shown, so a change too small to alter the text doesn't tick. An
    // attribute that wasn't shown before has an empty entry and starts with its new value.
    const std::string last = std::exchange(_lastValues[type], value);
    if (isAnimated && !last.empty() && last != value) tickFrom(line, last);
  }
}

void FavorAttrScroll::showTeamAttrs(const Value& attributes) {
  _teamArea->removeAllChildren();
  for (const auto& [type, sum] : attributes.entries()) {
    const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow(type, sum.asNumber());
    addLine(_teamArea, name, value);
  }
}

// Adds a line to an area, which has two lines side by side and fills up from the top.
Node* FavorAttrScroll::addLine(Node* area, std::string_view name, const std::string& value) {
  const size_t slot = area->getChildren().size();
  const Ref<Node> line = ui::copyOf(child("clone_line"), "line_" + std::to_string(slot + 1));
  // Slot 3, the fourth line, goes to the right column (3 % 2 = 1), with its position two line
  // heights below the top (3 / 2 + 1 = 2).
  line->setPosition(line->getWidth() * static_cast<float>(slot % 2),
                    area->getHeight() - line->getHeight() * static_cast<float>(slot / 2 + 1));
  line->setText("txt_name", name);
  line->setText("txt_value", "+" + value);
  area->addChild(line);
  return line.get();
}

// Expects the label to hold the new text already. The callback copies that text before the label
// is set back to the old one, so the order of these lines matters. The clip waits on its first
// frame until `playChanges` starts it.
void FavorAttrScroll::tickFrom(Node* line, const std::string& oldValue) {
  constexpr int kNumberSwitches = 7;
  auto* label = line->child<Text>("txt_value");
  const Ref<Clip> clip = Clip::create("attrup_kaceshuxing");
  clip->addFrameCallback(kNumberSwitches, [label, newText = label->getString()] { label->setString(newText); });
  clip->removeAtEnd();
  clip->stopAt(1);
  label->setString("+" + oldValue);
  line->child("change")->addChild(clip);
  _numberChanges.push_back(clip);
}

void FavorAttrScroll::playChanges() {
  const bool isHeroNew = _has.hero && !_had.hero, isTeamNew = _has.team && !_had.team;
  // The flag is cleared even if no area is new, so a second call can't unroll the scroll again. If
  // both areas are new, it starts at the team's, with the hero's already open.
  if (std::exchange(_checksAreas, false) && (isHeroNew || isTeamNew)) {
    _scroll->playFrom(isTeamNew ? ScrollFrame::kTeamBegins : ScrollFrame::kHeroBegins);
    qelAudio::play("Se_Effect_Scroll");
  }
  // These clips put the new numbers in place of the old ones. An area that has just been unrolled needs them, too,
  // since its lines may still show the numbers of another hero.
  for (const Ref<Clip>& clip : std::exchange(_numberChanges, {})) clip->play();
}

// Called when the scroll comes to rest, so the tip stays while the team's area is still unrolling.
void FavorAttrScroll::showLockTip() { child("lock_tip")->setVisible(!_has.team); }
