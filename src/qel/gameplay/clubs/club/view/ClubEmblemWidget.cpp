#include "qel/gameplay/clubs/club/view/ClubEmblemWidget.h"

#include "engine/nodes/Image.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"

ClubEmblemWidget::ClubEmblemWidget(Node* node, const Options& options)
    : BaseWidget(node), _frame(make<Image>("img_icon_chosen.png")) {
  const Value& icons = ConfigReader::getConfigValue("Club_Emblems");
  const size_t columns = (icons.size() + 1) / 2;
  const float step = node->getWidth() / static_cast<float>(columns);
  for (size_t i = 0; i < icons.size(); ++i) {
    const std::string icon = icons[i].asText();
    const auto place = make<Node>();
    place->setName(icon);
    place->setContentSize({step * 0.8f, step * 0.8f});
    place->setAnchorPoint({0.5f, 0.5f});
    place->setPosition((static_cast<float>(i % columns) + 0.5f) * step,
                       node->getHeight() * (i < columns ? 0.75f : 0.25f));
    ClubLook::showEmblem(place.get(), icon);
    ClubLook::onTap(place.get(), whileAlive([this, icon] { choose(icon); }));
    node->addChild(place);
  }
  _frame->setScale(step / _frame->getWidth());
  node->addChild(_frame);
  choose(options.chosen.empty() ? icons[0].asText() : options.chosen);
}

void ClubEmblemWidget::choose(const std::string& icon) {
  _chosen = icon;
  if (const Node* place = getView()->getChildByName(icon)) _frame->setPosition(place->getPosition());
}
