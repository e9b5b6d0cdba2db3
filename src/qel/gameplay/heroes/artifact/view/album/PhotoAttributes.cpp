#include "qel/gameplay/heroes/artifact/view/album/PhotoAttributes.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"

void showPhotoAttributes(Node* place, std::string_view recordId, bool isUnlocked) {
  constexpr Color kWhite{255, 255, 255}, kGreen{121, 240, 80}, kGrey{88, 92, 112};
  place->removeAllChildren();
  const Value byRange = ArtifactSystem::getPhotoSkillEffect(recordId);
  for (const auto& [range, attributes] : byRange.entries())
    for (const auto& [type, number] : attributes.entries()) {
      const Ref<Node> row = Layouts::load("asset/ui/artifact/photo_attribute.csb");
      const auto fill = [&](std::string_view path, const std::string& text, Color color) {
        row->setText(path, text);
        row->child<Text>(path)->setTextColor(isUnlocked ? color : kGrey);
      };
      const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow(type, number.asNumber(), true);
      fill("txt_range", ArtifactParts::getRangeText(range), kWhite);
      fill("txt_name", name, kWhite);
      fill("txt_value", "+" + value, kGreen);
      GameStyle::autoArrangeWidgetsHorizontally(row.get(), 10);
      GameStyle::autoRightJustified(row.get());
      const size_t rows = place->getChildren().size() + 1;
      row->setName("row" + std::to_string(rows));
      row->setPosition(place->getWidth() - row->getWidth(),
                       place->getHeight() - row->getHeight() * static_cast<float>(rows));
      place->addChild(row);
    }
}
