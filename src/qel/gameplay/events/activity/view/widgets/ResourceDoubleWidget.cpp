/*
 * Puts a badge with a drop factor on a node and keeps it up to date. A caller makes a
 * `ResourceDoubleIcon` with one of the two create functions and hands it to `addTo` with a
 * callback that returns the config. Each `refresh` of the widget calls that callback anew, then
 * hides the badge or passes the config on to the icon, which rewrites its label.
 */
#include "qel/gameplay/events/activity/view/widgets/ResourceDoubleWidget.h"

#include <stdexcept>

#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/text/Strings.h"

namespace {

constexpr Size kBadgeSize{139, 52};
constexpr Vec2 kBadgeMiddle{kBadgeSize.width / 2, kBadgeSize.height / 2};

// Both picture names are plain strings, so their order matters: yellow first, then red.
Ref<ResourceDoubleIcon> createBadge(const Value& info, ResourceDoubleIconType type, const char* yellow,
                                    const char* red) {
  Ref<ResourceDoubleIcon> icon = make<ResourceDoubleIcon>(type == ResourceDoubleIconType::kRed ? red : yellow, type);
  icon->refresh(info);
  return icon;
}

}  // namespace

ResourceDoubleIcon::ResourceDoubleIcon(std::string_view picture, ResourceDoubleIconType type) : _type(type) {
  setName("double_badge");
  setContentSize(kBadgeSize);
  setAnchorPoint({0.5f, 0.5f});
  const Ref<Node> label = make<RichText>();
  label->setName("label");
  for (const Ref<Node>& part : {Ref<Node>(make<Image>(picture)), label}) {
    part->setAnchorPoint({0.5f, 0.5f});
    part->setPosition(kBadgeMiddle);
    addChild(part);
  }
}

void ResourceDoubleIcon::refresh(const Value& info) {
  const char* key = _type == ResourceDoubleIconType::kRed ? "Activity_Xianshi_Hong_1" : "Activity_Xianshi_Huang_1";
  auto* label = child<RichText>("label");
  // Without a `rate` the factor is 1, as for a badge made with the default `info`.
  label->setString(Strings::get(key, {{"fontName", DEFAULT_TTF_FONT}, {"factor", info["rate"].asNumber(1)}}));
  label->renderContent();
}

Ref<ResourceDoubleIcon> ResourceDoubleWidget::createTitleIcon(const Value& info, ResourceDoubleIconType type) {
  return createBadge(info, type, "img_ExtraDrop_cishu_bt.png", "img_ExtraDrop_jiangli_bt.png");
}

Ref<ResourceDoubleIcon> ResourceDoubleWidget::createTipTitleIcon(const Value& info, ResourceDoubleIconType type) {
  return createBadge(info, type, "img_ExtraDrop_cishu_qipao.png", "img_ExtraDrop_jiangli_qipao.png");
}

ResourceDoubleWidget::ResourceDoubleWidget(const Ref<ResourceDoubleIcon>& view, Callback<Value()> getConfig)
    : BaseWidget(view.get()), _getConfig(std::move(getConfig)) {}

ResourceDoubleWidget* ResourceDoubleWidget::addTo(const Ref<ResourceDoubleIcon>& view, Node* parent,
                                                  Callback<Value()> getConfig, Refresh refresh) {
  // Both checks come before any change, so a failed call leaves `parent` as it was.
  if (!parent) throw std::invalid_argument("`parent` must NOT be nil");
  if (!getConfig) throw std::invalid_argument("`getConfigFunc` must NOT be nil");
  const auto& others = parent->getChildren();
  view->setPosition(parent->getWidth(), parent->getHeight());
  // The z-order is read before the badge joins the children: if the last child has 3, the badge
  // gets 4.
  parent->addChild(view, others.empty() ? 0 : others.back()->getZOrder() + 1);

  // The parent keeps the widget, which keeps its view. So both are deleted with the parent, even if it never reaches
  // the stage.
  const Ref<ResourceDoubleWidget> widget = make<ResourceDoubleWidget>(view, std::move(getConfig));
  // The list is extended, not replaced, so a second badge on the same parent doesn't push out the
  // first.
  parent->setUserValue("doubleBadges", Value(parent->getUserValue("doubleBadges")).add(widget));
  // The handler holds a plain pointer, since a `Ref` would let the widget and its view keep each
  // other alive.
  view->addStageHandler(Node::StageEvent::kExit, widget->whileAlive([self = widget.get()] { self->dispose(); }));
  widget->refresh();
  // Without a manager, `kAuto` acts like `kByHand`.
  if (RedPointManager* manager = RedPointManager::getInstance(); manager && refresh == Refresh::kAuto)
    manager->registerObject(widget.get());
  return widget.get();
}

void ResourceDoubleWidget::refresh() {
  const Value config = _getConfig();
  // The global switch hides the badge even when its config is on.
  const bool isShown = config.isOn() && !GameConfigs::isOn("closeResourceDoubleActivity");
  setVisible(isShown);
  if (isShown) static_cast<ResourceDoubleIcon*>(getView())->refresh(config);
}
