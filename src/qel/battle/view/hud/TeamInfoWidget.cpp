/*
 * Fills one side's panel at the top of the battle screen and keeps it up to date. A health event
 * from the view context leads to a new sum over the side's fighters, which goes to the layered bar
 * as a share from 0 to 1. The bar stores this as a target, and `advance` then moves the drawn
 * health towards it. `setupView` creates the bar, so it has to run before health is refreshed or
 * time is advanced, and refreshing also needs the view context. Name, badge and school icons share
 * one line, which is laid out again when one of them is set.
 */
#include "qel/battle/view/hud/TeamInfoWidget.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/Painter.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleTexts.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/BattleViewEvents.h"
#include "qel/battle/view/cards/EnergyBar.h"
#include "qel/battle/view/field/BattleGroundLayer.h"

// A side's health in layers. The top layer empties first, and shows the colour of the next one below it.
class TeamHealthBar : public Node {
 public:
  explicit TeamHealthBar(bool isLeft) : _isLeft(isLeft) {}
  // A rise is shown at once, while a fall is left to `advance`. At least one layer is kept, so
  // that the drawing has a layer to fill.
  void set(float share, int tiers) {
    _tiers = std::max(1, tiers);
    _target = share;
    if (share > _shown) _shown = _pale = share;
    redraw();
  }
  // The coloured part falls by 1.5 bars a second and the pale part behind it by 0.25. After a drop
  // from 1 to 0.4, the colour arrives in 0.4 seconds and the pale strip in 2.4. Once both rest on
  // the target, nothing is redrawn.
  void advance(float seconds) {
    if (_shown == _target && _pale == _shown) return;
    _shown = std::max(_target, _shown - seconds * 1.5f);
    _pale = std::max(_shown, _pale - seconds * 0.25f);
    redraw();
  }

 protected:
  void draw(Painter& painter) override {
    static constexpr Color kMine[] = {Color::hex(0x2f8fe8), Color::hex(0x35c9b0), Color::hex(0x8a7bf0)};
    static constexpr Color kRival[] = {Color::hex(0xe8443a), Color::hex(0xf08a2a), Color::hex(0xc04ad0)};
    const Size size = getContentSize();
    painter.fillBox({-3, -3, size.width + 6, size.height + 6}, Color::hex(0x10182c));
    painter.fillBox({0, 0, size.width, size.height}, Color::hex(0x3a4560));
    const float layers = _shown * static_cast<float>(_tiers);
    // Index of the layer being emptied, from 0 at the bottom. With 3 tiers and a share of 0.5,
    // there are 1.5 layers, so layer 1 is half full over a full layer 0. Exactly 2 layers give a
    // full layer 1; the small subtraction keeps rounding errors from opening an empty layer 2.
    const int top = std::max(0, static_cast<int>(std::ceil(layers - 1e-4f)) - 1);
    const Color* colors = _isLeft ? kMine : kRival;
    auto fill = [&](float share, Color color, float from = 0, float height = 1) {
      const float width = size.width * std::clamp(share, 0.f, 1.f);
      painter.fillBox({_isLeft ? 0 : size.width - width, size.height * from, width, size.height * height}, color);
    };
    if (top > 0) fill(1, colors[(top - 1) % 3]);
    // Painted before the colour, so that just the strip of recently lost health stays visible. If
    // the pale share still lies in a higher layer, the width is clamped to the whole bar.
    fill(_pale * static_cast<float>(_tiers) - static_cast<float>(top), Color::hex(0xffe9c9));
    fill(layers - static_cast<float>(top), colors[top % 3]);
    fill(layers - static_cast<float>(top), Color::hex(0xffffff, 70), 0.55f, 0.45f);
  }

 private:
  bool _isLeft;
  int _tiers = 1;
  float _target = 1, _shown = 1, _pale = 1;
};

TeamInfoWidget::TeamInfoWidget(Node* node, bool isLeft) : BaseWidget(node), _isLeft(isLeft) {}

TeamInfoWidget::~TeamInfoWidget() = default;

void TeamInfoWidget::onDispose() {
  // The context may not have been set. If it was, the listener points to this widget and must go
  // before the widget does.
  if (_context) _context->removeEventListener(EVT_BATTLE_HP_CHANGED, {this, &TeamInfoWidget::onHealthChanged});
  BaseWidget::onDispose();
}

void TeamInfoWidget::setViewContext(BattleViewContext* context) {
  _context = context;
  context->addEventListener(EVT_BATTLE_HP_CHANGED, {this, &TeamInfoWidget::onHealthChanged});
}

void TeamInfoWidget::setupView() {
  _health = make<TeamHealthBar>(_isLeft);
  _health->setContentSize(child("health")->getContentSize());
  child("health")->addChild(_health);
}

void TeamInfoWidget::setupPlayerInfo(const PlayerInfo& info) {
  // Names of stage enemies are a "#" and the key of a text.
  auto* name = child<Text>("txt_name");
  name->setString((info.name.starts_with('#') ? Strings::get(info.name.substr(1)) : info.name) + info.nameExtra);
  showFirstHand(info.firstHand);
  // Comes after the name and the badge, since the layout depends on the width of one and the
  // presence of the other.
  arrangeTopLine();
  child("head")->removeAllChildren();
  std::string head = info.head;
  if (head.empty() && !info.heroGroup.empty()) head = info.heroGroup.front();
  Ref<Image> picture = RoleFactory::createSingleRolePic(head, RolePicType::kHead);
  // A head without a picture falls back to the first of the hero group. If that fails too, the
  // place stays empty.
  if (!picture && !info.heroGroup.empty())
    picture = RoleFactory::createSingleRolePic(info.heroGroup.front(), RolePicType::kHead);
  if (!picture) return;
  picture->setContentSize({64, 64});
  if (!_isLeft) picture->setFlipped(true, false);
  child("head")->addChild(picture);
}

void TeamInfoWidget::showFirstHand(double firstHand) {
  // Takes the old badge away first, so that a new value replaces it and a value below 1 leaves no
  // badge.
  if (_firstHand) std::exchange(_firstHand, nullptr)->removeFromParent();
  if (firstHand < 1) return;
  auto badge = make<Image>("zd_power_bg.png");
  badge->setContentSize({26, 26});
  Ref<Text> number = BattleTexts::createNumber("zd_nengliangshu", StringFormat("{}", std::floor(firstHand)), 16);
  number->setPosition(13, 13);
  badge->addChild(number);
  getView()->addChild(badge);
  _firstHand = badge;
}

void TeamInfoWidget::updateSchoolInfo(const Value& schools) {
  Node* row = child("schools");
  row->removeAllChildren();
  for (const Value& school : schools.items()) {
    auto icon = make<Image>(GameStyle::getAutoChessSectIconPic(school.text()));
    icon->setContentSize({20, 20});
    row->addChild(icon);
  }
  arrangeTopLine();
}

// The name, the badge and the schools share the line over the health bar, which ends at the clock. If the name is long,
// the schools move closer together first; then the name is made smaller.
void TeamInfoWidget::arrangeTopLine() {
  constexpr float kGap = 8, kHalfBadge = 13, kHalfSign = 10, kWidestStep = 23, kClosestStep = 14, kWidestRow = 140;
  Node *name = child("txt_name"), *row = child("schools");
  // The right panel mirrors the left one: distances are computed as positive numbers and
  // multiplied by the side.
  const float side = _isLeft ? 1.f : -1.f, begin = name->getPosition().x;
  const float room = std::abs(row->getPosition().x - begin) - kGap - (_firstHand ? 2 * kHalfBadge + kGap : 0);

  const float count = std::max(1.f, static_cast<float>(row->getChildren().size()));
  const float widest = std::min(kWidestStep, kWidestRow / count);
  // With room for 200, a name 150 wide and 4 schools, 12.5 would be left for each icon. The step
  // is raised to 14, the icons take 56, and the name is scaled to 144/150. Above 10 schools,
  // `widest` drops below 14, and the inner minimum keeps the clamp's bounds in order.
  const float step = std::clamp((room - name->getWidth()) / count, std::min(kClosestStep, widest), widest);
  float x = row->getChildren().empty() ? 0 : -step * count;
  name->setScale(std::min(1.f, (room + x) / std::max(1.f, name->getWidth())));
  for (const Ref<Node>& sign : row->getChildren()) {
    sign->setPosition(side * (x + kHalfSign), 0);
    x += step;
  }
  const float badgeAt = name->getWidth() * name->getScaleX() + kGap + kHalfBadge;
  if (_firstHand) _firstHand->setPosition(begin + side * badgeAt, name->getPosition().y);
}

void TeamInfoWidget::onWaveComing() {
  // Forgets the last wave's sum, which could otherwise be larger than the new one and make fresh
  // fighters look hurt.
  _whole = 0;
  refreshHealth();
}

void TeamInfoWidget::refreshHealth() {
  auto* ground = _context->get<BattleGroundLayer>();
  double left = 0, whole = 0;
  for (const auto& [id, role] : ground->getRoles()) {
    if (role->isMine() != _isLeft) continue;
    whole += static_cast<double>(role->getModel().getMaxHp());
    // Health below zero counts as zero, so that it doesn't reduce the sum of the others.
    left += static_cast<double>(std::max<int64_t>(0, role->getModel().getHp()));
  }
  // Fallen fighters still count towards the whole.
  _whole = std::max(_whole, whole);
  // A side without fighters so far gets a full bar instead of a division by zero.
  _health->set(_whole > 0 ? static_cast<float>(left / _whole) : 1, _tiers);
}

void TeamInfoWidget::onHealthChanged(const Event& event) {
  BattleRole* role = _context->get<BattleGroundLayer>()->getRoleObject(event.getData()["roleId"].asText());
  // The fighter may not be on the ground, and changes on the other side don't concern this panel.
  if (role && role->isMine() == _isLeft) refreshHealth();
}

EnergyBar* TeamInfoWidget::showEnergy() {
  _energy = make<EnergyBar>(Size{child("health")->getWidth(), 5}, false);
  _energy->setPosition(child("health")->getWidth() / 2, -9);
  child("health")->addChild(_energy);
  return _energy.get();
}

void TeamInfoWidget::advance(float seconds) { _health->advance(seconds); }
